/*
 * Plays the whole tutorial from the title to the home screen, and checks the questions that choose
 * the companion. The first test kills the app after each part, so every return has to go through
 * the title and find the right step again. The battle is replaced by a layer that reports it as
 * won, while the other scenes are the game's own. The second test walks the script of the
 * questions without a screen, gathers the answers it can come to, and sends each of them to the
 * server.
 */
#include <algorithm>
#include <map>
#include <set>

#include "core/Connect.h"
#include "core/DefineLib.h"
#include "core/RequiredCheckLib.h"
#include "core/Routes.h"
#include "core/UserLib.h"
#include "home/MypageScene.h"
#include "quest/AdvScene.h"
#include "records/chara/PartyLib.h"
#include "records/quest/AdvScript.h"
#include "tests/Game.h"
#include "tutorial/TutorialBattleWaitScene.h"
#include "tutorial/TutorialEditScene.h"
#include "tutorial/TutorialGachaScene.h"
#include "tutorial/TutorialInterChangeDownload.h"
#include "tutorial/TutorialLib.h"
#include "tutorial/TutorialMypageScene.h"

namespace {

// A battle that is won at once.
class WonBattle final : public Layer {
public:
    WonBattle() { once(&WonBattle::leave); }

private:
    void leave()
    {
        using enum TutorialInterChangeDownload::Over;
        // Goes through the same report that ends a real battle, so the server learns of the
        // progress and the next story opens.
        Director::get().replace(Scene::with(make<TutorialInterChangeDownload>(Battle)));
    }
};

class TutorialTest : public testing::Test {
protected:
    TutorialTest()
    {
        game.server().setTutorial(true);
        winBattles();
    }
    static void winBattles()
    {
        routes().tutorialBattle = [] { return Scene::with(make<WonBattle>()); };
    }
    // The app is killed, and opened again.
    void comeBack()
    {
        game.restart();
        // The route is set again before the title is left, or the game started anew could open the
        // real battle.
        winBattles();
        game.leaveTitle();
    }

    void giveName()
    {
        game.until("◎玩家名稱");
        // The box comes first, because the decision button is not there to tap until the terms are
        // agreed to.
        game.tap("Agreement/CheckBoxLabel.png");
        game.tap("使用者名稱");
        game.type("新人");
        game.tap("Popup/Button/Decision.png");
        game.answer("Yes");
    }
    void skipStory()
    {
        game.until<AdvScene>("Adv/SkipButton.png");
        game.run(0.5);
        game.tap("Adv/SkipButton.png");
        game.run(0.1);
    }
    // Turns the pages of the questions, and gives the upper answer where none of these is offered.
    void answer(const std::vector<std::string>& answers = {})
    {
        // The picture of the disabled skip button tells the questions from a story that can be
        // skipped.
        game.until<AdvScene>("Adv/SkipDisable.png");
        // Ends when another scene takes the place of the questions, even if a further story opens
        // later.
        while (game.screen<AdvScene>()) {
            const auto wanted = std::ranges::find_if(answers, [this](auto& text) { return game.sees(text); });
            if (wanted != answers.end())
                game.tap(*wanted);
            else
                game.tap(game.sees("Adv/SelectFrame.png") ? "Adv/SelectFrame.png" : "160,60");
            game.run(0.6);
        }
    }
    // Reads what the guide says, and does what the hand shows.
    void follow(const std::string& what)
    {
        game.until("Tutorial/Skip.png");
        game.run(0.5);
        game.tap("Tutorial/Skip.png");
        game.run(0.1);
        game.tap(what);
    }
    static int8_t progress() { return UserLib::readStatusData().tuto_prog; }

    Game game;
};

}  // namespace

TEST_F(TutorialTest, LeadsANewPlayerHomeThoughTheAppIsKilledAfterEachPart)
{
    game.leaveTitle();
    giveName();
    game.until<TutorialBattleWaitScene>();
    // The name has been accepted by now, so the player must return to the battle and not to the
    // name screen.
    comeBack();
    game.until<TutorialBattleWaitScene>();
    game.until<AdvScene>("Adv/SkipButton.png");
    comeBack();
    skipStory();
    answer();
    game.until<AdvScene>("Adv/SkipButton.png");

    // The questions are asked again, and another answer brings another companion.
    comeBack();
    answer({"先請他進來坐", "先泡杯茶給他", "剛從田裡採的", "綠綠的"});
    skipStory();
    skipStory();
    game.until<TutorialGachaScene>();
    // In this order the companion stands first among the five; its u_id is looked for in the party
    // later on.
    const auto charas = CharaLib::sortCharaData(CharaLib::readAllData(), 1);
    ASSERT_EQ(charas.size(), 5u);
    const _CharaData companion = charas.front();
    EXPECT_EQ(companion.name, "抹茶熊");
    EXPECT_NE(companion.weapon_uid, 0u);

    comeBack();
    game.until<TutorialGachaScene>();
    follow("All/Icon/Lomix.png");
    game.answer("Yes", "0");
    game.until("New.sam");
    // Whoever still knocks at the crystal sees the companion all the same.
    game.drag({160, 300}, {160, 300}, 0.1);
    game.run(1);
    // One second after the drag the button must not be there yet; the tap after another second
    // brings it.
    EXPECT_FALSE(game.sees("Popup/Button/Next.png"));
    game.run(1);
    game.tap("160,300");
    game.until("Popup/Button/Next.png");
    follow("Popup/Button/Next.png");
    game.until<TutorialMypageScene>();

    comeBack();
    game.until<TutorialMypageScene>();
    follow("Mypage/EditButton.png");
    auto* edit = game.until<TutorialEditScene>();
    ASSERT_TRUE(edit);
    // Read before the change, so that the other places of the party can be compared afterwards.
    const _PartyData before = PartyLib::readMainPartyData();
    // The two taps together put the companion into the first place of the party; the other places
    // must stay as they were.
    follow("32,262");
    follow("60,448");
    game.run(1);
    game.tap("Tutorial/Skip.png");
    game.until<AdvScene>("Adv/SkipButton.png");
    _PartyData party = PartyLib::readMainPartyData();
    EXPECT_EQ(party.chara_uid[0], companion.u_id);
    EXPECT_TRUE(std::equal(party.chara_uid.begin() + 1, party.chara_uid.end(), before.chara_uid.begin() + 1));

    comeBack();
    // Clears what was logged before, so that the count below covers only the end of the tutorial.
    game.device().takeLog();
    skipStory();
    game.until<MypageScene>();
    EXPECT_EQ(std::ranges::count(game.device().takeLog(), "sendTutorialCompleted"), 1);
    EXPECT_EQ(UserLib::readStatusData().tuto_prog, define().DEF_TUTORIAL_PROG_END);
    // Neither the draw nor the many restarts may have added a character to the five.
    EXPECT_EQ(CharaLib::readAllData().size(), 5u);
}

namespace {

// Every way through the questions, by the answer it comes to.
void walk(const AdvScript& script, std::optional<size_t> shot, size_t answer, std::map<size_t, int>& ways)
{
    // The shots from 38 to 53 stand for the answers, and the number of the shot is itself the
    // answer that is sent. That makes 53 - 38 + 1 = 16 of them, as the test expects.
    constexpr size_t First = 38, Last = 53;
    // No further shot means the story is over, and this way is counted under the answer it met. A
    // way that met none would be counted under 0.
    if (!shot) {
        ++ways[answer];
        return;
    }
    if (*shot >= First && *shot <= Last) {
        // 0 means that no answer has been met yet, which is free for this because the answers
        // begin at 38.
        EXPECT_EQ(answer, 0u) << "a second answer";
        answer = *shot;
    }
    const AdvShot& now = script.shots[*shot];
    if (!now.hasChoice()) return walk(script, script.after(*shot), answer, ways);
    EXPECT_GT(*shot, 0u) << "a story cannot begin with a question";
    // Both choices are followed to the end, each with its own copy of the answer. The recursion
    // ends only because the script never leads back to an earlier shot.
    for (const AdvChoice* choice : {&now.top, &now.bottom}) walk(script, script.after(*choice), answer, ways);
}

}  // namespace

TEST_F(TutorialTest, EveryWayThroughTheQuestionsBringsACompanionAsRareAsAllOthers)
{
    std::map<size_t, int> ways;
    walk(parseAdvScript(TutorialLib::readAdvData(3), "新人"), 0, 0, ways);
    EXPECT_EQ(ways.size(), 16u);

    // The server needs a registered player with a name before it can be asked about companions.
    game.leaveTitle();
    giveName();
    game.until<TutorialBattleWaitScene>();
    std::set<uint32_t> companions;
    std::set<int> rarities;
    // Sends one value and ticks the game until the reply is there. A code other than 100 is
    // recorded as a failure, but the reply is still returned and the test goes on.
    const auto say = [this](const std::string& path, const char* key, size_t value) {
        Connect::get().init();
        Dictionary body = RequiredCheckLib::requiredCheck();
        body.set(key, value);
        Connect::get().connectPost(path, body);
        while (Connect::get().getStatus() == Connect::Waiting) game.tick(1);
        const Dictionary reply = Connect::get().getJsonDictionary();
        if (reply.number("code") != 100)
            ADD_FAILURE() << toText(reply.number("code")) << reply.text("errorMsg");
        return reply;
    };
    for (const auto& [answer, count] : ways) {
        // Exactly one way may lead to each answer.
        EXPECT_EQ(count, 1) << answer;
        // The same answer is sent twice: the second reply must replace the first one's characters
        // and weapons, leaving five of each and not more.
        for (int time = 0; time < 2; ++time) {
            const Dictionary reply = say("tutorial/set_chara.php", "select_idx", answer);
            const auto charas =
                CharaLib::sortCharaData(CharaLib::setAllData(reply.dictionary("user_chara")), 1);
            ASSERT_EQ(charas.size(), 5u);
            companions.insert(charas.front().chara_id);
            rarities.insert(charas.front().rare_id);
            EXPECT_EQ(reply.dictionary("user_weapon").size(), 5u);
        }
    }
    // Sixteen answers sent twice give 32 companions; they must be of more than ten kinds but share
    // one rarity.
    EXPECT_GT(companions.size(), 10u);
    EXPECT_EQ(rarities, std::set<int>{3});

    // What is over stays over.
    const auto chosen = size_t(define().DEF_TUTORIAL_PROG_CHARA_SELECT_END);
    const Dictionary reply =
        say("tutorial/inter_change_download.php", "tuto_prog", size_t(define().DEF_TUTORIAL_PROG_BATTLE_END));
    // Reporting the end of the battle once more, after a companion was chosen, must not set the
    // progress back.
    EXPECT_EQ(reply.dictionary("user_status").number("tuto_prog"), int64_t(chosen));
}
