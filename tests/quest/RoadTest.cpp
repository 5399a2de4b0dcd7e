#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/UserLib.h"
#include "quest/QuestAreaScene.h"
#include "quest/QuestCountryScene.h"
#include "quest/QuestEventStageScene.h"
#include "quest/QuestFriendScene.h"
#include "quest/QuestPartyScene.h"
#include "quest/QuestRankingScene.h"
#include "quest/QuestStageScene.h"
#include "quest/StageLists.h"
#include "records/chara/PartyLib.h"
#include "records/quest/QuestLib.h"
#include "tests/Game.h"

namespace {

// Stands for the screens to which quests lead.
class Elsewhere : public Layer {};

constexpr const char* Start = "All/Button/StartOn.png";
constexpr const char* FirstHelper = "All/Frame/ListButton.png";

class QuestRoad : public testing::Test {
protected:
    QuestRoad()
    {
        game.comeHome();
        Routes& all = routes();
        all.battle = [this](const QuestChoice& choice) {
            fought.push_back(choice);
            return elsewhere("battle");
        };
        all.actHeal = [this](Layer&, const QuestChoice& choice) {
            healed.push_back(choice);
            return elsewhere("heal");
        };
        all.eventExtraStages = [this](uint32_t area) { return elsewhere("extra " + std::to_string(area)); };
        all.eventRaidTimes = [this] { return elsewhere("raid"); };
        all.eventTowerStages = [this] { return elsewhere("tower"); };
        all.charaStoryMap = [this](uint32_t map, uint32_t story) {
            return elsewhere("story " + std::to_string(map) + " " + std::to_string(story));
        };
    }

    RefPtr<Scene> elsewhere(const std::string& name)
    {
        place = name;
        return Scene::with(make<Elsewhere>());
    }
    template <class Screen>
    Screen* show(RefPtr<Scene> scene)
    {
        Director::get().replaceAll(std::move(scene));
        return arrive<Screen>();
    }
    // Nothing hears the back key as soon as a screen has come.
    template <class Screen>
    Screen* arrive()
    {
        Screen* screen = game.until<Screen>();
        game.run(0.6);
        return screen;
    }
    void setStatus(const char* key, int value)
    {
        Dictionary status = writeRecord(UserLib::readStatusData());
        status.set(key, value);
        UserLib::writeStatusData(status);
    }
    // The third one stays empty.
    void fillSecondParty()
    {
        Dictionary parties;
        for (const _PartyData& party : PartyLib::readPartyAllData()) {
            Dictionary entry = writeRecord(party);
            if (party.party_id == 2)
                for (int i = 1; i <= 4; ++i) entry.set("chara_uid" + std::to_string(i), i + 4);
            parties.set(std::to_string(party.party_id), entry);
        }
        PartyLib::writePartyData(parties);
    }

    Game game;
    std::string place;
    std::vector<QuestChoice> fought, healed;
};

}  // namespace

TEST_F(QuestRoad, LeadsFromTheBottomMenuIntoABattleAndBackTheSameWay)
{
    game.tap("All/Footer/QuestButton.png");
    arrive<QuestAreaScene>();
    // The first area is all that a new player has reached. A drag opens nothing.
    EXPECT_TRUE(game.sees("img/area/1_list.png"));
    EXPECT_FALSE(game.sees("img/area/2_list.png"));
    game.drag({160, 400}, {160, 330});
    EXPECT_TRUE(game.screen<QuestAreaScene>());
    game.run(1);

    game.tap("img/area/1_list.png");
    arrive<QuestStageScene>();
    game.tap("img/stage/1.png");
    arrive<QuestFriendScene>();
    game.tap(FirstHelper);
    arrive<QuestPartyScene>();
    game.back();
    arrive<QuestFriendScene>();
    game.back();
    arrive<QuestStageScene>();
    game.back();
    arrive<QuestAreaScene>();
    game.back();
    game.until("MypageScene");
}

TEST_F(QuestRoad, BringsTheSameChoiceIntoEachKindOfBattle)
{
    const _Define& d = define();
    const struct {
        int8_t kind;
        uint32_t area_id, stage_id;
        int8_t time_id;
        const char* list;
    } Kinds[] = {
        {d.DEF_QUEST_KIND_NORMAL, 1, 1, 0, ""},
        {d.DEF_QUEST_KIND_EVENT_QUEST, 3, 1007, 0, ""},
        {d.DEF_QUEST_KIND_EVENT_EXTRA, 4, 5, 0, "extra 4"},
        {d.DEF_QUEST_KIND_EVENT_RAID, 4, 5, 2, "raid"},
        {d.DEF_QUEST_KIND_EVENT_TOWER, 4, 5, 0, "tower"},
        {d.DEF_QUEST_KIND_CHARA_STORY, 4, 5, 0, "story 4 7"},
    };
    for (const auto& [kind, area_id, stage_id, time_id, list] : Kinds) {
        SCOPED_TRACE(int(kind));
        const bool isStory = kind == d.DEF_QUEST_KIND_CHARA_STORY;
        const QuestChoice choice{.origin = 1,
                                 .area_id = area_id,
                                 .stage_id = stage_id,
                                 .story_id = isStory ? 7u : 0u,
                                 .kind = kind,
                                 .time_id = time_id,
                                 .partyLock = isStory};
        show<QuestFriendScene>(routes().helperChoice(choice));
        game.tap(FirstHelper);
        arrive<QuestPartyScene>();
        game.back();
        arrive<QuestFriendScene>();
        game.tap(FirstHelper);
        arrive<QuestPartyScene>();
        game.tap(Start);
        arrive<Elsewhere>();
        ASSERT_EQ(fought.size(), 1u);
        const QuestChoice& last = fought.back();
        EXPECT_EQ(last.stage_id, stage_id);
        EXPECT_EQ(last.kind, kind);
        EXPECT_EQ(last.helper_id, 900001u);
        EXPECT_EQ(last.party_id, 1);
        EXPECT_EQ(last.time_id, time_id);
        EXPECT_EQ(last.partyLock, isStory);

        place.clear();
        show<QuestPartyScene>(routes().partyChoice(last));
        game.back();
        arrive<QuestFriendScene>();
        game.back();
        if (kind == d.DEF_QUEST_KIND_NORMAL)
            arrive<QuestStageScene>();
        else if (kind == d.DEF_QUEST_KIND_EVENT_QUEST)
            arrive<QuestEventStageScene>();
        else
            arrive<Elsewhere>();
        EXPECT_EQ(place, list);
        fought.clear();
    }
}

TEST_F(QuestRoad, TakesThePartyAtTheTapAndNothingElseUntilTheBattle)
{
    // Just enough for the stage.
    setStatus("act", 3);
    fillSecondParty();
    QuestChoice choice{.area_id = 1, .stage_id = 1, .helper_id = 900001};
    show<QuestPartyScene>(routes().partyChoice(choice));
    game.drag({250, 330}, {150, 330}, 0.1);
    game.run(0.5);
    // The third party is empty.
    game.drag({250, 330}, {150, 330}, 0.1);
    game.run(0.5);
    game.tap("160,195");
    game.run(0.5);
    EXPECT_TRUE(fought.empty());
    game.drag({150, 330}, {250, 330}, 0.1);
    game.run(0.5);
    game.tap(Start);
    game.drag({250, 330}, {150, 330}, 0.05);
    game.tap("239,27");
    arrive<Elsewhere>();
    EXPECT_EQ(place, "battle");
    ASSERT_EQ(fought.size(), 1u);
    EXPECT_EQ(fought[0].party_id, 2);

    // With a lock the main party stays.
    choice.partyLock = true;
    show<QuestPartyScene>(routes().partyChoice(choice));
    game.drag({250, 330}, {150, 330}, 0.1);
    game.run(0.5);
    game.tap(Start);
    arrive<Elsewhere>();
    EXPECT_EQ(fought.back().party_id, 1);
}

// A change of the parties had no answer.
TEST_F(QuestRoad, NobodyFightsWhoIsNotShown)
{
    fillSecondParty();
    _PartyData party = PartyLib::readPartyAllData()[1];
    std::swap(party.chara_uid[0], party.chara_uid[1]);
    ASSERT_TRUE(PartyLib::writeTempData(party));
    show<QuestPartyScene>(routes().partyChoice({.area_id = 1, .stage_id = 1, .helper_id = 900001}));
    game.drag({250, 330}, {150, 330}, 0.1);
    game.run(0.5);
    game.tap(Start);
    game.run(2);
    EXPECT_TRUE(fought.empty());
    EXPECT_EQ(PartyLib::readPartyAllData()[1].chara_uid, party.chara_uid);
    game.tap(Start);
    arrive<Elsewhere>();
    ASSERT_EQ(fought.size(), 1u);
    EXPECT_EQ(fought[0].party_id, 2);
}

TEST_F(QuestRoad, WithoutAPartyThereIsNoStart)
{
    PartyLib::writePartyData(Dictionary());
    show<QuestPartyScene>(routes().partyChoice({.area_id = 1, .stage_id = 1, .helper_id = 7}));
    EXPECT_TRUE(game.sees("All/Button/StartOff.png"));
    game.drag({250, 330}, {150, 330}, 0.1);
    game.back();
    arrive<QuestFriendScene>();
}

TEST_F(QuestRoad, AnEventQuestTellsMoreOnItsPage)
{
    Dictionary area = writeRecord(QuestLib::readEventAreaData(7));
    area.set("detail_id", 1);
    QuestLib::writeEventAreaData({{"1", Dictionary{{"7", area}}}});
    show<QuestEventStageScene>(
        stageListOf({.area_id = 7, .kind = static_cast<int8_t>(define().DEF_QUEST_KIND_EVENT_QUEST)}));
    game.tap("Quest/EventDetailButton.png");
    game.until("流浪馬戲團");
    game.run(1);
    game.back();
    arrive<QuestEventStageScene>();
}

TEST_F(QuestRoad, ActionPointsThatLackNowAreOfferedAndThoseThatLackForeverAreTold)
{
    setStatus("act", 1);
    show<QuestStageScene>(stageListOf({.area_id = 1}));
    game.tap("img/stage/1.png");
    arrive<QuestFriendScene>();
    game.tap(FirstHelper);
    arrive<QuestPartyScene>();
    game.tap(Start);
    arrive<Elsewhere>();
    ASSERT_EQ(healed.size(), 1u);
    EXPECT_EQ(healed[0].party_id, 1);
    Director::get().pop();
    arrive<QuestPartyScene>();
    game.tap(Start);
    arrive<Elsewhere>();
    EXPECT_EQ(healed.size(), 2u);

    setStatus("act_max", 2);
    show<QuestStageScene>(stageListOf({.area_id = 1}));
    game.tap("img/stage/1.png");
    game.answer("Close", "行動值上限不足。");
    arrive<QuestStageScene>();
    EXPECT_TRUE(fought.empty());
}

TEST_F(QuestRoad, TheRankingTellsTheFastestFirstAndLeadsBack)
{
    show<QuestPartyScene>(routes().partyChoice({.area_id = 1, .stage_id = 1, .helper_id = 900001}));
    game.server().fail("quest/ranking/download.php");
    game.tap("Battle/Value/Ranking.png");
    game.until("Popup/Button/Retry.png");
    game.tap("Popup/Button/Retry.png");
    arrive<QuestRankingScene>();
    EXPECT_TRUE(game.sees("第七個夢"));
    EXPECT_FALSE(game.sees("饅頭"));
    game.back();
    arrive<QuestPartyScene>();
    game.tap(Start);
    arrive<Elsewhere>();
    EXPECT_EQ(fought.back().helper_id, 900001u);
}

TEST_F(QuestRoad, CountriesNotReachedAreLockedAndANewStageElsewhereIsTold)
{
    setStatus("country_id", 2);
    show<QuestCountryScene>(Scene::with(make<QuestCountryScene>()));
    EXPECT_TRUE(game.sees("All/Icon/Lock.png"));
    // From the top: the third country, the second, the first.
    game.tap("160,481");
    game.run(1);
    EXPECT_TRUE(game.screen<QuestCountryScene>());
    game.tap("160,407");
    arrive<QuestAreaScene>();
    EXPECT_EQ(QuestLib::readSelectCountryData(), 2);
    EXPECT_TRUE(game.sees("沒有可以選擇的任務"));
    EXPECT_FALSE(game.sees("All/New/New.sam"));
    QuestLib::writeSelectCountryData(1);
    show<QuestAreaScene>(routes().quests());
    EXPECT_TRUE(game.sees("All/New/New.sam"));
}
