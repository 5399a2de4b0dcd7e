/*
 * Plays the draw screens and checks what the player sees, what the server was told and what the
 * phone has stored afterwards. The helpers follow one draw: enter() opens the screen with a chosen
 * stock, a button and its question send the request, watch() taps through the film to the list,
 * and said() gives the request in short. Some tests put GachaAnimScene up with results made by
 * hand, so that order and rarity are known. The last two do without a Game and call single
 * functions.
 */
#include "core/DefineLib.h"
#include "core/File.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "gacha/DrawAdvert.h"
#include "gacha/DrawTabs.h"
#include "gacha/FateScene.h"
#include "gacha/GachaAnimScene.h"
#include "gacha/GachaDetailScene.h"
#include "gacha/GachaPresentBonusScene.h"
#include "gacha/GachaScene.h"
#include "records/home/PresentBoxLib.h"
#include "tests/Game.h"

namespace {

constexpr const char *Draw = "gacha/set_chara.php", *Next = "Popup/Button/Next.png";

class GachaTest : public testing::Test {
protected:
    // The things are given before the button is tapped, so the draw screen opens with them in
    // stock. The last number of a triple is the amount, and a negative one takes away.
    void enter(const std::string& things = "")
    {
        game.comeHome();
        if (!things.empty()) game.give(things);
        game.tap("All/Footer/GachaButton.png");
        game.until<GachaScene>();
        game.run(1);
    }
    // A finger anywhere, whether somebody listens or not.
    void poke()
    {
        Director::get().touchDown({160, 60});
        game.tick(2);
        Director::get().touchUp({160, 60});
        game.tick(2);
    }
    // Taps on until all that was drawn lies in the frame.
    void watch()
    {
        game.until<GachaAnimScene>();
        game.run(1);
        // It also ends when another scene takes over, as the bonuses do. After 60 taps it gives
        // up, so that a stuck film cannot hold the test here.
        for (int taps = 0;
             game.screen<GachaAnimScene>() && game.screen<GachaAnimScene>() && !game.sees(Next) && taps < 60;
             ++taps) {
            poke();
            game.run(0.3);
        }
    }
    // Puts four fields of the draw request into one line, in the order of the keys: "3 3 0 1" is
    // gacha_id 3, num_flg 3, ticket_id 0 and confirmed_flg 1.
    std::string said()
    {
        const Dictionary request = game.said(Draw);
        std::string text;
        for (const char* key : {"gacha_id", "num_flg", "ticket_id", "confirmed_flg"})
            text += (text.empty() ? "" : " ") + request.text(key);
        return text;
    }
    static size_t owned() { return CharaLib::readAllData().size(); }

    Game game;
};

}  // namespace

TEST_F(GachaTest, TheLoginHasFetchedWhatTheDrawsShow)
{
    game.comeHome();
    // Taken and dropped, so that the loop below meets only what opening the draw screen asks for.
    game.server().requests();
    game.tap("All/Footer/GachaButton.png");
    game.until<GachaScene>();
    game.run(1);
    for (const auto& asked : game.server().requests())
        EXPECT_FALSE(asked.path.starts_with("img/")) << asked.path;
}

TEST_F(GachaTest, ADrawIsPaidOnceWhateverIsLostOnTheWay)
{
    enter("6:0:4000");
    const int32_t before = UserLib::readStatusData().lomix;
    const size_t charas = owned();
    game.tap("Gacha/Top/ConfirmUR_on.png");
    game.until("確定要使用鑽石抽選 10 次嗎？");
    // The answer is lost, and then the pictures of those who have come.
    game.server().fail(Draw, "cut");
    // Without their files the pictures have to be fetched again, and the server refuses each of
    // the 48 once. So there is something to retry even after the draw itself has gone through.
    for (int id = 1; id <= 48; ++id) {
        const std::string pictures = "img/chara/" + std::to_string(id) + ".zip";
        File::dropFile(pictures);
        game.server().failOnce(pictures);
    }
    game.answer("Yes");
    int failures = 0;
    while (!game.screen<GachaAnimScene>() && failures < 20) {
        game.run(0.5);
        if (!game.sees("Popup/Button/Retry.png")) continue;
        game.answer("Retry");
        ++failures;
    }
    // One failure is the lost answer, so at least one more has to come from the pictures.
    EXPECT_GT(failures, 1);
    // The draw had been carried out before its answer was lost, so asking again must neither draw
    // nor charge a second time: 3000 are gone, not 6000.
    EXPECT_EQ(game.server().changes(Draw), 1);
    EXPECT_EQ(said(), "3 3 0 1");
    EXPECT_EQ(UserLib::readStatusData().lomix, before - 3000);
    EXPECT_EQ(owned(), charas + 10);
    // One of them is of the highest rarity, about which a lucky player may want to say something.
    EXPECT_TRUE(share().reeviewFlg);

    watch();
    // The bonuses stand between the film and the list: a tap on the first brings the second, and a
    // tap on that leads back to the animation scene with its button.
    game.until<GachaPresentBonusScene>("×2已獲得！");
    EXPECT_TRUE(game.sees("RushSign.sam"));
    game.run(0.5);
    game.tap("160,60");
    game.until("命運點數×10已獲得！");
    game.run(0.5);
    game.tap("160,60");
    game.until<GachaAnimScene>(Next);
    game.tap(Next);
    // The same tab, where this can be had only once.
    game.until<GachaScene>("Gacha/Top/ConfirmUR_off.png");
}

TEST_F(GachaTest, WhatIsRareIsToldEarly)
{
    game.comeHome();
    // Ten, the best of them in the fifth place.
    std::vector<_GachaResultData> results(10);
    for (size_t i = 0; i < results.size(); ++i) {
        results[i].data.chara = CharaLib::readAllData()[i];
        results[i].data.chara.rare_id = i == 4 ? 5 : 3;
    }
    // Each name ends with a space because the loop below adds one. The first list stops after the
    // sixth of the ten draws, enough to see the flags come for the fifth and the plain way return.
    const struct {
        int8_t type;
        const char* sections;
    } Cases[] = {
        {define().DEF_GACHA_TYPE_REAL,
         "start skippoint result_R result_R_repeat "
         "skippoint result_R result_R_repeat skippoint result_R result_R_repeat "
         "skippoint result_R result_R_repeat "
         "skippoint flag_UR flag2_UR flag3_UR result_UR result_UR_repeat "
         "skippoint result_R result_R_repeat "},
        // For glory points it is the other way round.
        {define().DEF_GACHA_TYPE_GAME, "start skippoint flag_R flag2_R flag3_R result_R result_R_repeat "},
    };
    for (const auto& [type, expected] : Cases) {
        Director::get().replace(
            Scene::with(make<GachaAnimScene>(2, type, results, std::vector<_GachaPresentBonusData>())));
        game.tick(1);
        const auto* film = game.screen<GachaAnimScene>()->child<Animation>(1);
        std::string sections, last;
        while (sections.size() < std::string_view(expected).size()) {
            game.tick(1);
            if (film->section() == last) continue;
            last = film->section();
            if (!last.empty()) sections += last + " ";
            // It waits there for a tap.
            if (!last.ends_with("_repeat") && !last.starts_with("flag2")) continue;
            game.run(0.5);
            game.tap("160,60");
            game.tick(1);
            // With nothing remembered, the next pass writes down whatever section the tap has led
            // to.
            last = "";
        }
        EXPECT_EQ(sections, expected);
    }
    // Whoever hurries on still sees the banner, and what was drawn lies there in its order.
    Director::get().replace(
        Scene::with(make<GachaAnimScene>(2, define().DEF_GACHA_TYPE_REAL, std::vector{results[4], results[0]},
                                         std::vector<_GachaPresentBonusData>())));
    game.run(0.5);
    for (int i = 0; i < 3; ++i) poke();
    // The prefix fits flag_UR, flag2_UR and flag3_UR, so it does not matter how far into the
    // banner the three taps have come.
    EXPECT_TRUE(game.screen<GachaAnimScene>()->child<Animation>(1)->section().starts_with("flag"));
    watch();
    game.run(1);
    game.tap(results[0].data.chara.name);
    game.until("CharaDetailScene");
}

TEST_F(GachaTest, ADrawOfNothingComesToItsEmptyList)
{
    enter();
    Director::get().replace(
        Scene::with(make<GachaAnimScene>(2, define().DEF_GACHA_TYPE_REAL, std::vector<_GachaResultData>(),
                                         std::vector<_GachaPresentBonusData>())));
    // No tap is made here: with nothing to show, the button has to come by itself.
    game.until<GachaAnimScene>(Next);
    game.run(0.5);
    game.tap(Next);
    game.until<GachaScene>();
}

TEST_F(GachaTest, WhatIsAskedForIsWhatTheButtonSays)
{
    // Tickets are left from the start: five of silver and one of gold.
    enter("7:0:1000,4:6:1");
    // The request is in the order of said(). Its third number is the ticket: 3 for silver, 4 for
    // gold and 0 when diamonds pay.
    const struct {
        const char* button;
        const char* question;
        const char* request;
    } Cases[] = {
        {"All/Icon/SilverTicket.png", "確定要使用銀之召喚券抽選 1 次嗎？", "3 1 3 0"},
        {"All/Icon/GoldTicket.png", "確定要使用金之召喚券抽選 1 次嗎？", "3 1 4 0"},
        {"All/Icon/Lomix.png", "確定要使用鑽石抽選", "3 1 0 0"},
    };
    for (const auto& [button, question, request] : Cases) {
        game.tap(button);
        game.until(question);
        game.answer("Yes");
        watch();
        EXPECT_EQ(said(), request);
        game.run(1);
        game.tap(Next);
        game.until<GachaScene>();
        game.run(0.5);
    }
}

// Whoever has tickets is offered nothing else.
TEST_F(GachaTest, OnlyTheFirstDrawIsCheapAndEachCostsWhatItsQuestionSays)
{
    // Takes away the five silver tickets and the gold one, so that paying with diamonds is
    // offered.
    enter("4:3:-5,4:4:-1");
    Director::get().replace(Scene::with(make<GachaScene>(2)));
    game.until<GachaScene>();
    for (const int price : {150, 300, 300}) {
        SCOPED_TRACE(price);
        game.run(0.5);
        EXPECT_EQ(game.sees("Gacha/Top/Campaign/2.png"), price == 150);
        const int32_t before = UserLib::readStatusData().lomix;
        game.tap("All/Icon/Lomix.png");
        game.until("需要使用的鑽石：");
        EXPECT_TRUE(game.sees(std::to_string(price)));
        game.answer("Yes");
        watch();
        EXPECT_EQ(UserLib::readStatusData().lomix, before - price);
        game.run(1);
        game.tap(Next);
        game.until<GachaScene>();
    }
}

TEST_F(GachaTest, FateBringsSomeoneIntoTheGiftBox)
{
    enter("8:0:250");
    const size_t gifts = PresentBoxLib::readAllData().size();
    Director::get().replace(Scene::with(make<FateScene>(2)));
    game.until<FateScene>();
    game.run(0.5);
    game.tap("Gacha/FateStar/ChangeLabel.png");
    game.until("兌換稀有角色");
    // The exchange goes through but its answer is lost; after the retry there must still be one
    // change and one gift.
    game.server().fail("gacha/set_fate.php", "cut");
    game.answer("Yes");
    game.answer("Retry");
    game.answer("Close", "已送至禮物盒");
    game.until<FateScene>();
    EXPECT_EQ(game.server().changes("gacha/set_fate.php"), 1);
    EXPECT_EQ(UserLib::readStatusData().fate, 0);
    EXPECT_EQ(PresentBoxLib::readAllData().size(), gifts + 1);
    game.run(0.5);
    EXPECT_FALSE(game.sees("Gacha/FateStar/ChangeLabel.png"));
    game.back();
    game.until<GachaScene>("2_name.png");
}

TEST_F(GachaTest, WhoIsShortIsToldOfWhat)
{
    enter();
    game.tap("Gacha/Top/ConfirmUR_on.png");
    // That draw costs 3000, so being 1500 short means that the player begins with 1500.
    game.until("1500鑽石不足。");
    game.answer("Yes");
    game.until("ShopLomixScene");
}

TEST_F(GachaTest, AnAdvertMayShowItsOwnPicturesAlone)
{
    enter();
    // One whose pictures are on the phone.
    const auto draws = GachaLib::readAllDetailData();
    // This copies the entry, so charas can be thinned out below without touching draws. The data
    // has to hold a draw with several characters and a picture.
    auto [id, charas] = *std::ranges::find_if(
        draws, [](auto& draw) { return draw.second.size() > 1 && DrawAdvert::makePicture(draw.first); });
    std::erase_if(charas, [](auto& chara) { return chara.rare_id != define().DEF_RARE_UR; });
    auto advert = make<DrawAdvert>(id, charas);
    const auto section = [&advert] {
        // Looks depth first for an Animation under the advert. It is a std::function because a
        // lambda declared with auto could not call itself by name.
        std::function<const Animation*(const Node&)> find = [&find](const Node& node) -> const Animation* {
            if (auto* film = dynamic_cast<const Animation*>(&node)) return film;
            for (auto& child : node.children())
                if (auto* film = find(*child)) return film;
            return nullptr;
        };
        return find(*advert)->section();
    };
    // The end of a section is reported by hand, so no time has to pass. After "free" comes
    // "introduction", until setFreeOnly() makes "free" follow itself.
    advert->animationEnded(1, "free");
    EXPECT_EQ(section(), "introduction");
    advert->changeGacha(id, charas);
    EXPECT_EQ(section(), "free");
    advert->setFreeOnly();
    advert->animationEnded(1, "free");
    EXPECT_EQ(section(), "free");
}

TEST(GachaDetailScene, RatesAreToldByRarity)
{
    DefineLib::setData({{"DEF_RARE_UR", 5}, {"DEF_RARE_SR", 4}, {"DEF_RARE_R", 3}, {"DEF_RARE_HN", 2}});
    // Rates are in thousandths and shown in whole percent: 170 becomes 17, and 5 is cut down to 0.
    // An entry without a rate, like the "5" in the last case, is left out.
    for (const auto& [rates, text] : {std::pair("5:30,4:170,3:800", "UR：3％　SR：17％　R：80％　"),
                                      {"5:5", "UR：0％　"},
                                      {"", ""},
                                      {"5,2:100", "HN：10％　"}})
        EXPECT_EQ(describeRates(rates), text);
    DefineLib::setData({});
}

TEST(DrawTabs, TheDrawThatWantsItMostIsSeenFirst)
{
    const auto draw = [](uint32_t id, uint8_t first_view) {
        return _GachaData{.gacha_id = id, .first_view = first_view};
    };
    EXPECT_EQ(DrawTabs::firstView({{1, draw(300, 0)}, {2, draw(200, 0)}}), 0u);
    // The highest first_view wins, here 5, and among equals the lowest gacha_id, so 150 comes
    // before 200 and 400. Where nobody asks for it, as above, the answer is 0.
    EXPECT_EQ(
        DrawTabs::firstView({{1, draw(300, 2)}, {2, draw(200, 5)}, {3, draw(150, 5)}, {4, draw(400, 5)}}),
        150u);
}
