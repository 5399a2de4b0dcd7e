#pragma once

#include <functional>

#include "battle/BattlePaths.h"
#include "records/battle/BattleData.h"

namespace SkillLib {

// A smaller one: a picture of the character and the skill's name. It plays "start".
RefPtr<Animation> makeActCutinAnim(uint32_t chara_id, uint32_t act_skill_id, int id = 0,
                                   AnimationListener* listener = nullptr);

}  // namespace SkillLib

// A member shows itself before its skill: its large picture among falling stars, or the body it fights with.
// The skill's name stands over it.
class BattleActCutinLib final : public Node, public AnimationListener {
public:
    static RefPtr<BattleActCutinLib> create(uint32_t chara_id, uint32_t act_skill_id,
                                            std::function<void()> ended,
                                            const BattlePaths& paths = BattlePaths::Downloaded)
    {
        return make<BattleActCutinLib>(chara_id, act_skill_id, std::move(ended), paths);
    }
    BattleActCutinLib(uint32_t chara_id, uint32_t act_skill_id, std::function<void()> ended,
                      const BattlePaths& paths);

    // What it shows, for those who load it ahead.
    static std::vector<std::string> pictures(const _BattleCharaData& member, const BattlePaths& paths);

    void start();

    void animationEnded(int id, const std::string& section) override;

private:
    void buildBustUp(const std::string& picture, const std::string& name);
    void buildBody(const std::string& parts, const std::string& name);

    std::vector<Animation*> m_animations;
    std::function<void()> m_ended;
};
