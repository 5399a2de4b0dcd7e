#include "core/DefineLib.h"
#include "core/Routes.h"
#include "quest/CharaStoryListScene.h"
#include "quest/CharaStoryMapScene.h"
#include "quest/CharaStoryStageListScene.h"
#include "records/quest/QuestChoice.h"
#include "tests/Game.h"

namespace {

// The start of a map, and the stages to its right.
constexpr const char* Places[] = {"42,247", "152,247", "262,247"};

class Wanderer : public Game {
public:
    Wanderer()
    {
        comeHome();
        routes().helperChoice = [this](const QuestChoice& choice) {
            chosen = choice;
            return Scene::with(make<Layer>());
        };
    }
    void openMap(uint32_t map, uint32_t story)
    {
        Director::get().replace(routes().charaStoryMap(map, story));
        until<CharaStoryMapScene>();
        run(0.5);
    }
    // Long enough to walk to the next chip.
    void tapPlace(size_t place)
    {
        tap(Places[place]);
        run(1.1);
    }

    QuestChoice chosen;
};

}  // namespace

TEST(CharaStory, IsFoundByItsKindAndOpensItsMap)
{
    Wanderer game;
    Director::get().replace(routes().charaStories());
    game.until<CharaStoryListScene>("img/story/banner_1.png");
    EXPECT_FALSE(game.sees("img/story/banner_3.png"));
    game.tap("CharaStory/KindEvent.png");
    game.until("img/story/banner_4.png");
    game.tap("CharaStory/KindGroup.png");
    game.until("img/story/banner_3.png");

    game.drag({160, 380}, {160, 300});
    game.run(1);
    EXPECT_TRUE(game.screen<CharaStoryListScene>());
    game.tap("img/story/banner_3.png");
    game.until<CharaStoryStageListScene>("img/story/stage_4.png");
    game.run(1);
    game.tap("img/story/stage_4.png");
    game.until<CharaStoryMapScene>("img/story/title_4.png");
    game.run(1);
    game.back();
    game.until<CharaStoryStageListScene>("img/story/stage_4.png");
    game.run(1);
    game.back();
    game.until<CharaStoryListScene>();
}

TEST(CharaStory, IsWalkedFromStageToStage)
{
    Wanderer game;
    game.openMap(1, 1);
    // Nothing happens at the start, nor where no road leads at once.
    game.tapPlace(0);
    game.tapPlace(2);
    game.tapPlace(1);
    EXPECT_TRUE(game.screen<CharaStoryMapScene>());

    // The next one lies behind the stage underfoot.
    game.tapPlace(2);
    game.answer("Close", "先把眼前的關卡通關吧");
    game.until<CharaStoryMapScene>();
    game.tapPlace(1);
    game.until("三間麵包店");
    EXPECT_TRUE(game.sees("消耗行動値：3"));
    game.tap("Popup/Button/Start.png");
    game.run(3);
    EXPECT_EQ(game.chosen.area_id, 1u);
    EXPECT_EQ(game.chosen.stage_id, 5101u);
    EXPECT_EQ(game.chosen.story_id, 1u);
    EXPECT_EQ(game.chosen.kind, define().DEF_QUEST_KIND_CHARA_STORY);
    EXPECT_FALSE(game.chosen.partyLock);

    // It stands there still when the map opens again.
    game.openMap(1, 1);
    game.tapPlace(1);
    game.until("三間麵包店");
    game.tap("Popup/Button/Cancel.png");
    game.until<CharaStoryMapScene>();

    // Nor does it stand where no way leads back from, as when a story has begun anew.
    CharaStoryMapLib::writeSelectMapChipData(1, 2);
    game.openMap(1, 1);
    game.tapPlace(1);
    game.tapPlace(1);
    game.until("三間麵包店");
    game.tap("Popup/Button/Cancel.png");
    game.until<CharaStoryMapScene>();

    // A place that is not on the map counts for nothing.
    CharaStoryMapLib::writeSelectMapChipData(3, 29);
    game.openMap(3, 2);
    game.tapPlace(1);
    game.tapPlace(1);
    game.until("玩家等級3以上");
    EXPECT_TRUE(game.sees("Popup/Button/StartOff.png"));
    game.drag({224, 122}, {224, 122});
    game.run(1);
    EXPECT_TRUE(game.sees("玩家等級3以上"));
}
