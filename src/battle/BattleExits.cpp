/*
 * Finds the screen that follows a battle in a table with a row for each special kind and a column
 * for each way to end. The rows hold pointers to members, so routes and constants are read when a
 * battle ends and not when the table is built. A late battle, or one whose event is over, leads to
 * the login whatever its row says.
 */
#include "battle/BattleExits.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "records/event/EventLib.h"

namespace {

using Way = Routes::Screen Routes::*;
struct Exits {
    int8_t _Define::*kind;
    Way givenUp, lost, won;
    // To which it belongs, if any.
    int16_t _Define::*event = nullptr;
};
// A tower battle leads to eventTower when given up, to quests when lost and to eventTowerStages
// when won. A row without an event, such as the first, is never held to be over.
constexpr Exits AllExits[] = {
    {&_Define::DEF_QUEST_KIND_EVENT_QUEST, &Routes::eventQuests, &Routes::quests, &Routes::eventQuests},
    {&_Define::DEF_QUEST_KIND_EVENT_EXTRA, &Routes::eventExtra, &Routes::quests, &Routes::eventExtra,
     &_Define::DEF_EVENT_KIND_EXTRA},
    {&_Define::DEF_QUEST_KIND_EVENT_RAID, &Routes::eventRaid, &Routes::eventRaid, &Routes::eventRaid,
     &_Define::DEF_EVENT_KIND_RAID},
    {&_Define::DEF_QUEST_KIND_EVENT_TOWER, &Routes::eventTower, &Routes::quests, &Routes::eventTowerStages,
     &_Define::DEF_EVENT_KIND_TOWER},
    {&_Define::DEF_QUEST_KIND_CHARA_STORY, &Routes::charaStories, &Routes::charaStories,
     &Routes::charaStories},
};

constexpr Exits Normal{&_Define::DEF_QUEST_KIND_NORMAL, &Routes::quests, &Routes::quests, &Routes::quests};

const Exits& exitsOf(int8_t kind)
{
    const auto found =
        std::ranges::find_if(AllExits, [kind](const Exits& exits) { return define().*exits.kind == kind; });
    // A kind that has no row is no error: it is treated as a normal quest, which belongs to no
    // event.
    return found == std::end(AllExits) ? Normal : *found;
}

// What the phone knows of an event that has begun since then may come from the battle's own end: the login
// tells anew, and leads home.
Routes::Screen exit(const BattleData& battle, Way Exits::*way)
{
    return battle.isLate || !isEventOn(battle.kind) ? routes().login : routes().*(exitsOf(battle.kind).*way);
}

}  // namespace

bool isEventOn(int8_t kind)
{
    const auto event = exitsOf(kind).event;
    return !event || EventLib::isPlayed(define().*event);
}

Routes::Screen givenUpBattle(const BattleData& battle)
{
    return exit(battle, &Exits::givenUp);
}

Routes::Screen lostBattle(const BattleData& battle)
{
    return exit(battle, &Exits::lost);
}

Routes::Screen wonBattle(const BattleData& battle)
{
    return exit(battle, &Exits::won);
}
