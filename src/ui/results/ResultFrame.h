#pragma once

#include "engine/nodes/Sprite.h"
#include "ui/results/CharaExpWindow.h"
#include "ui/results/TreasureGrid.h"

// The panel on which results are told. Things go on it from the top down.
class ResultFrame final : public Sprite {
public:
    // The title may stand higher, and leaves more room then.
    static RefPtr<ResultFrame> create(float raised = 0,
                                      const std::string& picture = "All/Result/BaseFrame.png")
    {
        return make<ResultFrame>(raised, picture);
    }
    ResultFrame(float raised, const std::string& picture);

    // The guide says what she thinks of it.
    Sprite* addGuide(const std::string& text, float size = 12);
    // The characters as they were, and the experience that each of them gains.
    std::vector<CharaExpWindow*> addMembers(const std::vector<_CharaData>& members, int32_t gain,
                                            const CharaExpTable& table);
    void addMoney(int64_t money);
    // What was found, under the picture that says where.
    TreasureGrid* addChests(const std::string& label, const std::vector<TreasureGrid::Chest>& chests,
                            int places);

    // Where the room that is left begins.
    float top() const { return m_top; }
    // Leaves some of it free.
    void skip(float height) { m_top -= height; }

private:
    float m_top;
};
