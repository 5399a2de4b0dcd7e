#pragma once

#include "battle/BattlePaths.h"
#include "battle/model/BattleView.h"
#include "battle/stage/BattleCharaActSkillLib.h"
#include "battle/stage/BattleEnemyDamageLib.h"

// An enemy on the field, with its life and the blows it takes. It stands by its middle. One animation serves
// all enemies of its motion number, one after another; big ones are put together from parts, and play a list
// of sections for whatever they do.
class BattleEnemyLib final : public Animation, public AnimationListener {
public:
    using Ended = BattleEffectLib::Ended;
    // What may take several sections.
    enum class Deed : uint8_t { Entry, Attack, Range, Down, Hurt, Strong, None };

    // The party's weapons are those that will strike it.
    static RefPtr<BattleEnemyLib> create(int motion_id, const std::vector<_BattleWeaponData>& party = {},
                                         _BattleMotionFrameData sections = {},
                                         const BattlePaths& paths = BattlePaths::Downloaded)
    {
        return make<BattleEnemyLib>(motion_id, party, std::move(sections), paths);
    }
    BattleEnemyLib(int motion_id, const std::vector<_BattleWeaponData>& party,
                   _BattleMotionFrameData sections, const BattlePaths& paths);

    // What an enemy is put together from, for those who load it ahead.
    static std::vector<std::string> pictures(const _BattleEnemyData& enemy, const BattlePaths& paths);

    // Becomes this enemy. A normal one is seen at once, a big one when it enters.
    void nextEnemy(const _BattleEnemyData& enemy);
    void entryBigEnemy(Ended ended);
    // What trembles under the steps and blows of a big one.
    void setGround(Node* ground) { m_ground = ground; }

    // Attack, Strong, Range, Hurt and Fallen end, unless another pose comes before; a blow lands on the way.
    // Hurt and Fallen wait for the blows that strike it. Who has fallen is gone.
    void act(Pose pose, Ended ended = {}, Ended hits = {});
    void stopAnim();

    // Where a big one stands.
    Point getBigPosition() const;
    float getForwardPosX() const;
    float getBackPosX() const;
    void setForward() { setPosition(getForwardPosX(), position().y); }
    void setBack() { setPosition(getBackPosX(), position().y); }

    // Without the damage of blows that have yet to land.
    void updateLife(int32_t hp, int32_t hp_max);
    // The blow of a member. It lands in a moment, and the enemy shrinks back from its place.
    void strike(int member, int32_t damage, BattleLib::DamageType type, Point place);
    void startDamageAnim(int member, int32_t damage, BattleLib::DamageType type, bool isSkill = false)
    {
        m_damages[member]->start(damage, type, isSkill);
    }
    void startActSkillAnim(int32_t type, int8_t attribute = 0, Ended ended = {});
    void repeatActSkillAtDownAnim() { m_actSkill->remain(false); }
    void stopActSkillAnim() { m_actSkill->stop(); }

    void animationEnded(int id, const std::string& section) override;

private:
    void replace(uint32_t img_id, int8_t attr_id, int8_t type);
    void placeLife();
    void actNow(Pose pose, Ended ended, Ended hits);
    void begin(Deed deed, const char* section, Ended ended, Ended hits = {});
    // Those that follow the first.
    const std::vector<std::string>& sections() const;
    void feel(int32_t damage);
    // False for one that does not belong to the deed.
    bool perform(const std::string& section);

    std::string (*m_pictures)(uint32_t img_id, int8_t type);
    int m_motion;
    _BattleMotionFrameData m_sections;
    bool m_isBig = false;
    WeakPtr<Node> m_ground;

    Deed m_deed = Deed::None;
    size_t m_next = 0;
    Ended m_ended, m_hits;
    // The blows on their way, and their damage.
    int m_blowsComing = 0;
    int32_t m_coming = 0;
    // What it does once so many of them have landed.
    std::function<void()> m_struck;
    int m_blowsUntilStruck = 0;

    Sprite *m_frame, *m_red, *m_tribe;
    // One for each member.
    std::vector<BattleEffectLib*> m_blows;
    std::vector<BattleEnemyDamageLib*> m_damages;
    BattleCharaActSkillLib* m_actSkill;
};
