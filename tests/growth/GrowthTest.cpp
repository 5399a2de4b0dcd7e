/*
 * Walks through powering up, awakening and selling as a player does, from the home screen to the
 * result and back. The tests compare three things: the screens, the request that was sent, and the
 * records on the phone before and after. Helpers such as letGrow() and putIntoSecondParty() change
 * those records directly, to reach states that would take long to play for. A scene opened later
 * reads them, so they have to be called before it is opened.
 */
#include <map>

#include "core/UserLib.h"
#include "engine/data/Json.h"
#include "growth/ArousalAnimScene.h"
#include "growth/ArousalScene.h"
#include "growth/CharaSaleScene.h"
#include "growth/PowerupAnimScene.h"
#include "growth/PowerupScene.h"
#include "growth/PowerupSelectScene.h"
#include "home/MypageScene.h"
#include "records/chara/ArousalLib.h"
#include "records/chara/PartyLib.h"
#include "records/home/MissionLib.h"
#include "tests/Game.h"
#include "tests/ui/Digits.h"

namespace {

class GrowthTest : public testing::Test {
protected:
    // With these things besides what everybody begins with.
    void begin(const std::string& things = "")
    {
        game.comeHome();
        if (!things.empty()) game.give(things);
    }
    template <class Screen>
    void open(const std::string& button)
    {
        game.tap("Mypage/PowerupButton.png");
        game.until<PowerupSelectScene>();
        game.run(1);
        game.tap(button);
        game.until<Screen>();
        game.run(1);
    }
    // By the number of the character.
    void pick(int chara_id) { game.tap(std::to_string(chara_id) + "_thum.png"); }
    // Past the show and its result.
    void seeResult(const std::string& text)
    {
        game.run(1);
        game.tap("160,300");
        game.run(0.5);
        game.tap("160,300");
        game.until(text);
        game.tap("Popup/Button/Close.png");
    }
    static void putIntoSecondParty(uint32_t u_id)
    {
        // The list is written back whole, so the other parties are kept and just the first place
        // of the second one changes.
        std::map<int32_t, _PartyData> parties;
        for (const _PartyData& party : PartyLib::readPartyAllData()) parties[party.party_id] = party;
        parties[2].chara_uid[0] = u_id;
        PartyLib::writePartyData(writeMap(parties));
    }
    // Tries the digits of the node itself and then goes down through its children, so it does not
    // matter how deep in the screen the number is drawn.
    static bool shows(const Node& node, int number)
    {
        return readDigits(node) == std::to_string(number) ||
               std::ranges::any_of(node.children(),
                                   [number](const auto& child) { return shows(*child, number); });
    }
    // As far as can be.
    static void letGrow(uint32_t u_id)
    {
        std::vector<_CharaData> charas = CharaLib::readAllData();
        for (_CharaData& chara : charas)
            if (chara.u_id == u_id) {
                // Both are needed: at the highest level with breaks left, a character can still be
                // the base of a powerup.
                chara.lv = chara.lv_max = 60;
                chara.lv_limit_num = define().DEF_CHARA_LV_LIMIT_NUM;
            }
        CharaLib::writeData(writeList(charas));
    }
    // Searches by the kind of character, not by its own number, and gives the first one found. If
    // there is none, u_id is 0, which the sale tests use to see that somebody is gone.
    static _CharaData owned(uint32_t chara_id)
    {
        for (const _CharaData& chara : CharaLib::readAllData())
            if (chara.chara_id == chara_id) return chara;
        return {};
    }

    Game game;
};

}  // namespace

TEST_F(GrowthTest, APowerupLeadsFromThePicksToTheResultAndBack)
{
    begin();
    open<PowerupScene>("Powerup/CharaPowerUp.png");
    // Copies from before the powerup: the material is gone afterwards, and the leader's old level
    // is needed to see that it has risen.
    const _CharaData leader = owned(1), bear = owned(32);
    const size_t count = CharaLib::readAllData().size();
    pick(1);
    EXPECT_TRUE(game.sees("請選擇素材角色"));
    EXPECT_TRUE(game.sees("Powerup/StartButtonOff.png"));
    pick(32);
    game.tap("Powerup/StartButtonOn.png");
    game.answer("Powerup");
    game.until<PowerupAnimScene>();
    // The request has ten places for materials whatever was picked, and an empty one is sent as
    // "0".
    EXPECT_EQ(Json::write(game.said("powerup/set_chara.php")),
              "{\"chara_uid\":\"" + std::to_string(leader.u_id) + "\",\"chara_uid_arr1\":\"" +
                  std::to_string(bear.u_id) +
                  "\",\"chara_uid_arr2\":\"0\",\"chara_uid_arr3\":\"0\",\"chara_uid_arr4\":\"0\","
                  "\"chara_uid_arr5\":\"0\",\"chara_uid_arr6\":\"0\",\"chara_uid_arr7\":\"0\","
                  "\"chara_uid_arr8\":\"0\",\"chara_uid_arr9\":\"0\",\"chara_uid_arr10\":\"0\"}");
    EXPECT_EQ(CharaLib::readAllData().size(), count - 1);
    EXPECT_GT(owned(1).lv, leader.lv);
    const auto missions = MissionLib::readAllMissionData();
    EXPECT_EQ(std::ranges::find(missions, "強化夥伴", &_MissionData::title)->cnt, 1);

    seeResult("Powerup/Result/CharaFrame.png");
    game.until<PowerupScene>("請選擇素材角色");
    // The back key takes the base back, and then leaves.
    game.run(1);
    game.back();
    game.run(0.5);
    EXPECT_FALSE(game.sees("請選擇素材角色"));
    game.back();
    game.until<PowerupSelectScene>();

    // Who has grown as far as can be is no base any more.
    letGrow(leader.u_id);
    // A base stored like this would be chosen when the screen opens. Here it must be passed over,
    // so the screen does not ask for materials.
    PowerupLib::writeBaseCharaUid(leader.u_id);
    game.run(1);
    game.tap("Powerup/CharaPowerUp.png");
    game.until<PowerupScene>();
    game.run(1);
    EXPECT_FALSE(game.sees("請選擇素材角色"));
}

TEST_F(GrowthTest, WhoHasGrownCanAwaken)
{
    // Experience, and what makes an awakening of the leader as likely as can be.
    begin("1:34:5,5:0:100000,1:33:4");
    // The order is stored beforehand because the materials are tapped by their place in the list
    // further down, not by their number.
    DrumrollLib::writeRows(SortList::PowerupBase, {.where = 2, .sort = 3});
    const char* awakening = "Mypage/AwakeningIcon/AwakeningIcon.sam";
    EXPECT_FALSE(game.sees(awakening));
    open<PowerupScene>("Powerup/CharaPowerUp.png");
    pick(1);
    game.run(1);
    for (const char* place : {"32,340", "96,340", "160,340", "224,340"}) game.tap(place);
    game.tap("Powerup/StartButtonOn.png");
    game.answer("Powerup");
    // A second question comes after the first because there are rare ones among the materials.
    game.answer("Yes", "稀有以上的");
    game.until<PowerupAnimScene>();
    seeResult("Powerup/Result/CharaFrame.png");
    game.until<PowerupScene>();
    game.run(1);
    game.tap("All/Footer/MypageButton.png");
    game.until<MypageScene>(awakening);

    // Whoever can is offered, and then those that help.
    game.run(1);
    open<ArousalScene>("Powerup/Arousal.png");
    EXPECT_TRUE(game.sees("All/Thum/LvShort.png"));
    pick(1);
    game.run(1);
    EXPECT_FALSE(game.sees("All/Sort/SortButton.png"));
    for (const char* place : {"32,340", "96,340"}) game.tap(place);
    game.tap("Powerup/Arousal/StartButtonOn.png");
    game.answer("Arousal");
    game.until<ArousalAnimScene>();
    const Dictionary request = game.said("arousal/set_chara.php");
    EXPECT_EQ(request.size(), 6u);
    EXPECT_EQ(request.number("chara_uid"), 1);
}

TEST_F(GrowthTest, AnAwakeningTellsTheAbilityOrLetsThePlayerTryAgain)
{
    begin();
    std::vector<_CharaData> charas = CharaLib::readAllData();
    charas.resize(2);
    letGrow(charas[0].u_id);
    for (const bool hasSucceeded : {true, false}) {
        // Stored anew in each round, because a success leaves no base behind for the next one.
        ArousalLib::writeBaseCharaUid(charas[0].u_id);
        Director::get().replace(Scene::with(make<ArousalAnimScene>(charas, hasSucceeded, "蓄勢")));
        game.run(1);
        if (hasSucceeded) {
            seeResult("『蓄勢』");
        } else {
            EXPECT_FALSE(game.sees("RushSign.sam"));
            game.tap("160,300");
            game.run(0.5);
            EXPECT_TRUE(game.sees("RushSign.sam"));
            game.tap("160,300");
        }
        // After a success the screen begins again with the choice of a base. After a failure the
        // base is still chosen, and it goes straight on to the materials.
        game.until<ArousalScene>(hasSucceeded ? "長按角色可以確認其狀態" : "請選擇素材角色");
    }
}

TEST_F(GrowthTest, TheSecondWayOfSellingLeadsBackToTheListAfterANo)
{
    begin();
    Director::get().replace(Scene::with(make<CharaSaleScene>(CharaSaleScene::Second)));
    game.run(1);
    pick(13);
    // The character is picked once, before the loop: the No must leave it picked, or the start
    // button would not be there in the second round. Of the two rounds, just the Yes reaches the
    // server.
    for (const char* answer : {"No", "Yes"}) {
        game.tap("Sale/StartButtonOn.png");
        game.answer("Sale");
        game.answer(answer, "出售角色中包含");
        game.until<CharaSaleScene>();
        game.run(1);
    }
    EXPECT_TRUE(game.sees("Sale/StartButtonOff.png"));
    EXPECT_EQ(game.server().changes("sale/set_chara.php"), 1);
    EXPECT_EQ(owned(13).u_id, 0u);
}

TEST_F(GrowthTest, OnlyMaterialsAreAskedToLeaveTheirParty)
{
    begin();
    const char* question = "已設定在隊伍中！";
    putIntoSecondParty(owned(32).u_id);
    open<PowerupScene>("Powerup/CharaPowerUp.png");
    pick(32);
    game.run(1);
    // As a base it may stay in its party, so nothing is asked. The same character is asked about
    // below, once it is picked as a material.
    EXPECT_FALSE(game.sees(question));
    EXPECT_TRUE(game.sees("請選擇素材角色"));
    game.back();
    game.run(1);
    pick(1);
    game.run(1);
    pick(32);
    game.answer("Yes", question);
    game.run(1);

    // The question shows the leader as strong as it fights.
    const _CharaData leader = owned(1);
    const _WeaponData weapon = WeaponLib::setData(WeaponLib::readData(), leader.weapon_uid);
    // With a weapon that adds nothing, the sum below would be the same as the bare value and would
    // prove nothing.
    ASSERT_GT(weapon.at, 0);
    game.tap("Powerup/StartButtonOn.png");
    game.until("Popup/BaseCharaLabel.png");
    EXPECT_TRUE(shows(*game.screen<Layer>(), leader.at + weapon.at));
    EXPECT_TRUE(shows(*game.screen<Layer>(), leader.hp + weapon.hp));
}

TEST_F(GrowthTest, ASaleAsksAboutPartiesAndAboutWhatIsRare)
{
    begin();
    const _CharaData bear = owned(32), rare = owned(13);
    putIntoSecondParty(bear.u_id);
    game.tap("Mypage/SaleButton.png");
    game.until<CharaSaleScene>();
    game.run(1);
    const int32_t money = UserLib::readStatusData().money;

    pick(1);
    EXPECT_FALSE(game.sees("All/Thum/Target/1.png"));
    // A No leaves it unmarked, and it can be picked again. The mark with the 1 comes with the Yes.
    pick(32);
    game.answer("No", "已設定在隊伍中！");
    game.run(1);
    EXPECT_FALSE(game.sees("All/Thum/Target/1.png"));
    pick(32);
    game.answer("Yes", "已設定在隊伍中！");
    game.run(1);
    EXPECT_TRUE(game.sees("All/Thum/Target/1.png"));
    pick(13);
    game.tap("Sale/StartButtonOn.png");
    game.answer("Sale");
    game.answer("Yes", "稀有(R)等級以上的");
    game.until<CharaSaleScene>("Sale/StartButtonOff.png");

    const Dictionary request = game.said("chara/set_sale.php");
    // Ten places are sent here too, filled in the order of picking: the bear first, then the rare
    // one, and "0" for the rest.
    EXPECT_EQ(request.size(), 10u);
    EXPECT_EQ(request.number("chara_uid1"), bear.u_id);
    EXPECT_EQ(request.number("chara_uid2"), rare.u_id);
    EXPECT_EQ(request.text("chara_uid10"), "0");
    // At level 1 each brings its price.
    EXPECT_EQ(UserLib::readStatusData().money, money + bear.sale + rare.sale);
    EXPECT_EQ(owned(32).u_id, 0u);
}
