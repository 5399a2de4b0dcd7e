#include "battle/BattleExits.h"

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

Routes::Screen find(int8_t kind, Way Exits::*exit)
{
    for (const Exits& exits : AllExits) {
        if (define().*exits.kind != kind) continue;
        // A battle that was interrupted may outlast its event.
        if (exits.event && !EventLib::isOn(define().*exits.event)) return routes().home;
        return routes().*(exits.*exit);
    }
    return routes().quests;
}

}  // namespace

Routes::Screen givenUpBattle(int8_t kind)
{
    return find(kind, &Exits::givenUp);
}

Routes::Screen lostBattle(int8_t kind)
{
    return find(kind, &Exits::lost);
}

Routes::Screen wonBattle(int8_t kind)
{
    return find(kind, &Exits::won);
}
