#pragma once

#include <functional>
#include <vector>

#include "engine/nodes/Menu.h"
#include "records/quest/CharaStoryLib.h"
#include "records/quest/CharaStoryMapLib.h"
#include "ui/animations/CharaAnimLib.h"

// What the server tells of a map: the map itself, how the player stands with each of its chips, and the story
// points that the player holds.
struct CharaStoryMap {
    _CharaStoryMapData data;
    std::vector<_UserConditionsData> conditions;
    std::vector<_UserCharaStoryPointData> points;

    // Nothing is asked for on a chip of which the server says nothing.
    _UserConditionsData stateOf(size_t chip) const;
};

// The chips of a map and the roads between them, on which a character walks, one road at a tap. A stage that
// was not cleared bars the way past it.
class CharaStoryBoard final : public Layer {
public:
    struct Answers {
        // A tap on the stage where the character stands.
        std::function<void(size_t chip)> chosen;
        // A tap on a stage that lies behind another one.
        std::function<void()> barred;
    };
    CharaStoryBoard(const CharaStoryMap& map, Answers answers);

    const _CharaStoryMapChipData& chip(size_t index) const { return m_chips[index]; }

private:
    bool isCleared(size_t chip) const { return m_map.stateOf(chip).clear_cnt > 0; }
    // Nothing bars the way past it.
    bool isFree(size_t chip) const { return chip == m_start || isCleared(chip); }
    bool canStandOn(size_t chip) const;
    // Those to which a road leads.
    std::vector<size_t> neighbours(size_t chip) const;
    // The lower-left corner of a chip, and the middle of a character on it.
    Point placeOf(size_t index) const;
    Point standingAt(size_t index) const;
    RefPtr<MenuItem> makeChip(size_t index);
    void addRoads(size_t index);
    void tap(size_t index);
    void walk(size_t index);
    void arrive();

    CharaStoryMap m_map;
    std::vector<_CharaStoryMapChipData> m_chips;
    Answers m_answers;
    Size m_chipSize;
    size_t m_start = 0;
    // Where the character stands, or walks to.
    size_t m_here = 0;
    CharaAnimLib* m_walker;
};
