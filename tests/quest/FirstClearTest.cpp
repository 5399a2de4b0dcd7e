#include "core/UserLib.h"
#include "quest/CharaStoryMapScene.h"
#include "quest/QuestEventAreaScene.h"
#include "quest/QuestEventStageScene.h"
#include "quest/StageLists.h"
#include "records/home/PresentBoxLib.h"
#include "tests/event/EventGame.h"

namespace {

constexpr const char* Cleared = "Quest/Label/Clear.png";

class FirstClear : public EventGame {
protected:
    template <class Screen>
    void show(RefPtr<Scene> scene)
    {
        Director::get().replaceAll(std::move(scene));
        game.until<Screen>();
        game.run(0.6);
    }
    // From its start to the end of its result.
    void winQuest()
    {
        win(*fightThrough());
        leaveResult();
    }
    static bool hasGift(int8_t kind, uint32_t id, int32_t num)
    {
        return std::ranges::any_of(PresentBoxLib::readAllData(), [&](const _PresentData& gift) {
            return gift.kind == kind && gift.pri_id == id && gift.num == num;
        });
    }
};

}  // namespace

TEST_F(FirstClear, OfADailyQuestIsMarkedAndPaid)
{
    // A Tuesday's.
    const QuestChoice area{.area_id = 3, .kind = int8_t(define().DEF_QUEST_KIND_EVENT_QUEST)};
    show<QuestEventStageScene>(stageListOf(area));
    EXPECT_FALSE(game.sees(Cleared));
    game.tap("img/event_stage/1007.png");
    winQuest();
    EXPECT_TRUE(hasGift(define().DEF_REWARD_KIND_MATERIAL, 10, 1));
    // As many points for the event's draw as it has cost action points.
    EXPECT_EQ(UserLib::readStatusData().event, 5);
    show<QuestEventStageScene>(stageListOf(area));
    EXPECT_TRUE(game.sees(Cleared));
}

// One that can be won once a day.
TEST_F(FirstClear, AQuestOfADayOpensAgainForWhoeverKeepsTheGameOpen)
{
    constexpr const char* Quest = "img/event_stage/1023.png";
    const QuestChoice area{.area_id = 8, .kind = int8_t(define().DEF_QUEST_KIND_EVENT_QUEST)};
    show<QuestEventStageScene>(stageListOf(area));
    game.tap(Quest);
    winQuest();
    show<QuestEventStageScene>(stageListOf(area));
    EXPECT_FALSE(game.sees(Quest));
    show<QuestEventAreaScene>(routes().eventQuests());
    Clock::shift(24 * 3600);
    game.run(2);
    show<QuestEventStageScene>(stageListOf(area));
    EXPECT_TRUE(game.sees(Quest));
}

TEST_F(FirstClear, OfACharactersStoryIsMarkedAndPaid)
{
    const auto openStage = [&] {
        show<CharaStoryMapScene>(routes().charaStoryMap(1, 1));
        // The hero walks there first.
        for (int taps = 0; taps < 2 && !game.sees("三間麵包店"); ++taps) {
            game.tap("152,247");
            game.run(1.1);
        }
    };
    openStage();
    EXPECT_FALSE(game.sees(Cleared));
    game.tap("Popup/Button/Start.png");
    winQuest();
    EXPECT_TRUE(hasGift(define().DEF_REWARD_KIND_GOLD, 0, 500));
    openStage();
    EXPECT_TRUE(game.sees(Cleared));
}
