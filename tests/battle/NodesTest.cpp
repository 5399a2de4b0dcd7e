/*
 * Runs the nodes of the battle screen one by one on a stage, with the downloaded files in place,
 * and checks what they show, where they end up and which callbacks they call. Each test adds a
 * node, gives it an order, lets frames pass and then compares the log. The callbacks write their
 * words into that shared log, so a missing, doubled or misplaced call changes the text. The
 * fixture also fails a test after which files are noted as missing.
 */
#include <gtest/gtest.h>

#include "battle/rush/BattleRushCutinLib.h"
#include "battle/rush/BattleRushFrameLib.h"
#include "battle/stage/BattleActCutin.h"
#include "battle/stage/BattleCharaLib.h"
#include "battle/stage/BattleDirectionLib.h"
#include "battle/stage/BattleEnemyLib.h"
#include "battle/stage/BattleFieldEffectLib.h"
#include "battle/stage/BattleHeaderLib.h"
#include "battle/stage/BattleItemLib.h"
#include "battle/stage/BattleTreasureLib.h"
#include "core/DefineLib.h"
#include "engine/data/Files.h"
#include "engine/Missing.h"
#include "engine/nodes/Label.h"
#include "engine/PerRun.h"
#include "tests/engine/Finger.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/server/TheWorld.h"

namespace {

// A running screen for the nodes, on a phone where everything that the server has for download lies ready.
class NodesTest : public testing::Test {
protected:
    NodesTest()
    {
        Files::setAssetRoot(TESMIR_ASSETS);
        Files::addSearchFolder("Image");
        Files::addSearchFolder("Sound");
        Files::setWritableFolder(TESMIR_ASSETS "/Server");
        DefineLib::setData(readWorld().table("constants"));
        Missing::forget();
        auto layer = Layer::create();
        // Taken before the layer is moved into its scene, which owns it from then on; this pointer
        // only borrows it.
        screen = layer.get();
        stage.show(Scene::with(std::move(layer)));
    }
    ~NodesTest() override
    {
        // Turns each file that was looked for in vain into a failure, even if the test itself saw
        // nothing wrong.
        for (const std::string& what : Missing::all()) ADD_FAILURE() << "missing: " << what;
        Missing::forget();
        Animation::unloadAll();
        Run::end();
    }

    // The screen owns the node, and the pointer returned is good until the node is removed.
    template <class T>
    T* add(RefPtr<T> node)
    {
        return screen->addChild(std::move(node));
    }
    // The word is copied into the callback, but the log is reached through the fixture, so the
    // callback must not be called after the test.
    auto note(const std::string& word)
    {
        return [this, word] { log += word + " "; };
    }
    // Leaves the log empty, so each comparison sees only what came since the last one.
    std::string takeLog() { return std::exchange(log, {}); }

    Stage stage;
    Finger finger{stage};
    Layer* screen;
    std::string log;
};

// Whether a picture or an animation of this name is to be seen.
bool shows(const Node& node, const std::string& picture)
{
    // A hidden node hides its children as well, so the search does not go down into it.
    if (!node.isVisible()) return false;
    // The slash and the dot make the whole file name count: LifeBar alone does not match
    // LifeBarRed.
    if (node.description().find("/" + picture + ".") != std::string::npos) return true;
    return std::ranges::any_of(node.children(), [&](auto& child) { return shows(*child, picture); });
}

_BattleCharaData member()
{
    return {.chara_id = 1, .attr_id = 1, .hp = 100, .hp_max = 100, .motion_id = 1};
}

RefPtr<BattleCharaLib> makeMember()
{
    return BattleCharaLib::create(member(), {}, {.type = 1, .use_point = 10}, {});
}

}  // namespace

TEST_F(NodesTest, EveryEffectHasItsSectionsAndEnds)
{
    using enum BattleEffectLib::Kind;
    const std::pair<BattleEffectLib::Kind, std::vector<std::string>> effects[] = {
        {Sword, {"start"}},
        {Ax, {"start"}},
        {Spear, {"start"}},
        {Mace, {"start", "strong"}},
        {CharaDamage, {"start"}},
        {EnemyDamage,
         {"normal_midol_d", "normal_high_d", "normal_low_d", "normal_wep_d", "sp_midol_d", "sp_high_d",
          "sp_low_d", "sp_wep_d"}},
        {HealNum, {"start"}},
        {Regene, {"regene"}},
        {PasSkill, {"up"}},
        {ActSkill,
         {"heal", "up", "up_repeat", "down", "down_repeat", "clock", "fire", "splash", "tornado", "thunder"}},
        {SkillMax, {"start", "repeat"}},
        {DoubleTap, {"start"}},
        {AbnormalState, {"mahi", "doku"}},
        {Direction, {"next_battle", "boss", "boss2", "stage_clear", "stage_repeat"}},
        {BattleStart, {"battle_start"}},
        {GameOver, {"gameover", "gameover_repeat"}},
        {Treasure, {"start", "repeat", "close"}},
        {ItemTreasure, {"start", "repeat"}},
        {ItemEffect,
         {"start", "start_l", "start_rush", "start_rush_l", "repeat_rush", "repeat_rush_l", "close_rush",
          "close_rush_l"}},
        {RushCutin,
         {"cutin", "rush_start", "rush_repeat", "rush_end_open", "rush_end_close", "rush_end_white",
          "black_out", "black_in"}},
        {RushFace, {"stop", "swing", "tap"}},
        {RushGaugeMax, {"max", "swing"}},
        {RushPercent, {"start"}}};
    for (const auto& [kind, sections] : effects)
        for (const std::string& section : sections) {
            auto* effect = add(BattleEffectLib::create(kind));
            EXPECT_FALSE(effect->isVisible());
            effect->start(section, note("ended"));
            EXPECT_TRUE(effect->isVisible());
            // Sections meant for repeating have to end within these 300 frames too when they are
            // started alone. The log then holds the word exactly once.
            stage.tick(300);
            EXPECT_EQ(takeLog(), "ended ") << section;
            EXPECT_FALSE(effect->isVisible());
            screen->removeChild(effect);
        }
}

TEST_F(NodesTest, ASkillWithoutALookEndsToo)
{
    auto* effect = add(BattleCharaActSkillLib::create());
    // There is nothing to show for 9, yet the end must still be told, or whoever waits for it
    // would wait forever.
    effect->start(9, 0, note("ended"));
    EXPECT_FALSE(effect->isVisible());
    stage.tick(2);
    EXPECT_EQ(takeLog(), "ended ");
    // A new start drops the callback of the one before, so "replaced" is not heard.
    effect->start(1, 0, note("replaced"));
    effect->start(3, 0, note("healed"));
    stage.tick(300);
    EXPECT_EQ(takeLog(), "healed ");

    // Who falls stops it, and the battle may wait for its end.
    auto* one = add(makeMember());
    one->startActSkillAnim(3, 0, note("healed"));
    // Unlike a new start, a fall calls the callback of the skill that it cuts short.
    one->act(Pose::Fallen);
    stage.tick(2);
    EXPECT_EQ(takeLog(), "healed ");
}

TEST_F(NodesTest, TheBarOfAMemberTellsHowBadlyItIsHurt)
{
    auto* one = add(makeMember());
    // The limits are a full bar and a quarter: 25 of 100 is still yellow, while 24 is red on
    // white. More than the maximum counts as full.
    const struct {
        int32_t hp;
        std::string bars;
    } cases[] = {{100, "Green "},    {99, "Yellow "},   {25, "Yellow "},
                 {24, "White Red "}, {0, "White Red "}, {120, "Green "}};
    for (const auto& [hp, bars] : cases) {
        one->updateLife(hp, 100);
        std::string seen;
        for (const char* bar : {"White", "Red", "Yellow", "Green"})
            if (shows(*one, std::string("LifeBar") + bar)) seen += std::string(bar) + " ";
        EXPECT_EQ(seen, bars) << hp;
    }
}

TEST_F(NodesTest, AMemberIsTouchedAroundItsFeetAndBody)
{
    auto* one = add(makeMember());
    one->setPosition(100, 200);
    const Size size = one->contentSize();
    // Shares of the member's size, measured from its position. The area reaches half a width
    // beyond either side and three quarters of the height up, and each limit is tried just inside
    // or just outside.
    const std::pair<Point, bool> places[] = {{{-0.49f, 0.1f}, true},  {{1.49f, 0.74f}, true},
                                             {{-0.51f, 0.1f}, false}, {{1.51f, 0.1f}, false},
                                             {{0.5f, 0.76f}, false},  {{0.5f, -0.01f}, false}};
    for (const auto& [place, isHit] : places) {
        // The flag keeps the last tap, so without this a hit would also be counted for the next
        // place.
        one->initTapFlg();
        finger.tap(Point{100, 200} + Point{place.x * size.width, place.y * size.height});
        EXPECT_EQ(one->getTapFlg() != TapLayerColor::Tap::None, isHit) << place.x << ' ' << place.y;
        stage.tick(60);
    }
}

TEST_F(NodesTest, AMemberEndsWhatItDoesUnlessItIsInterrupted)
{
    auto* one = add(makeMember());
    one->act(Pose::Attack, note("struck"));
    stage.tick(5);
    // The new pose replaces the attack, whose callback is dropped: only "winced" arrives.
    one->act(Pose::Hurt, note("winced"));
    stage.tick(300);
    EXPECT_EQ(takeLog(), "winced ");
    one->act(Pose::Win, note("won"));
    stage.tick(600);
    EXPECT_EQ(takeLog(), "won ");

    one->startBackNg();
    EXPECT_TRUE(shows(*one, "Cross"));
    stage.tick(40);
    // Told again after 40 frames, the cross must nevertheless be gone 25 frames later.
    one->startBackNg();
    stage.tick(25);
    EXPECT_FALSE(shows(*one, "Cross"));
}

// What lasts is told in every frame, and goes on as if it were told once.
TEST_F(NodesTest, WhatLastsDoesNotStartAnew)
{
    auto* one = add(makeMember());
    one->act(Pose::Attack, note("struck"));
    one->startActSkillAnim(4, 0, note("stronger"));
    for (int i = 0; i < 300; ++i) {
        // Asking for the lasting effect in each frame must hold up neither the attack nor the
        // skill that was started, so both callbacks still arrive. Afterwards the lasting effect is
        // what remains to be seen.
        one->repeatActSkillAtUpAnim();
        stage.tick();
    }
    EXPECT_EQ(takeLog(), "struck stronger ");
    EXPECT_TRUE(shows(*one, "ActSkill"));
}

TEST_F(NodesTest, ProtectionsAreShownByTurns)
{
    auto* icon = add(BattleAnnulIconLib::create());
    icon->update({{8, 100}, {9, 100}, {3, 100}});
    std::string seen;
    for (int i = 0; i < 130; ++i) {
        // Whatever is visible and is not the poison picture counts as 8, and a hidden icon as a
        // dash. A sign is added only when it changes, so the text tells the order of the turns and
        // not their length.
        const std::string now = !icon->isVisible()                            ? "-"
                                : icon->description().ends_with("Poison.png") ? "9"
                                                                              : "8";
        if (!seen.ends_with(now)) seen += now;
        stage.tick();
    }
    EXPECT_EQ(seen, "8-9-8");
    // With 0 as its second value a protection is over, and the icon hides at once.
    icon->update({{8, 0}});
    EXPECT_FALSE(icon->isVisible());
}

// Big enemies play lists of sections; those of another deed, or of none, are passed over.
TEST_F(NodesTest, ABigEnemyPlaysItsListsToTheEnd)
{
    TemporaryFolder folder;
    Files::setWritableFolder(folder.path());
    std::string film = "stage 40 40 30\n";
    int frame = 0;
    for (const char* section :
         {"wait", "entry", "attack_simple", "attack_simple_hit", "attack_all", "attack_all_hit", "damage",
          "damage_sound_golem", "down", "down_sound_golem", "s_shake1", "s_shake5"}) {
        // Each section gets two frames of its own: wait has 0 and 1, entry has 2 and 3.
        film += "section " + std::string(section) + " " + std::to_string(frame) + " " +
                std::to_string(frame + 1) + "\n";
        frame += 2;
    }
    Files::write(folder.path() + "motion/40/40.sam", film);
    auto* ground = add(Node::create());

    // The film has no section called dance, and the attack must reach its end all the same.
    auto* golem =
        add(BattleEnemyLib::create(40, {},
                                   {.entry = {"s_shake1"},
                                    .attack_simple = {"s_shake1", "attack_simple_hit", "s_shake5", "dance"},
                                    .damage = {""}}));
    golem->setGround(ground);
    golem->nextEnemy({.img_id = 0, .type = define().DEF_ENEMY_TYPE_GOLEM, .hp = 5, .hp_max = 5});
    EXPECT_FALSE(golem->isVisible());
    golem->entryBigEnemy(note("entered"));
    bool hasTrembled = false;
    for (int i = 0; i < 60; ++i) {
        stage.tick();
        // The shaking moves the ground and not the enemy, and it may be back at 0 by the last
        // frame, so each frame is looked at.
        hasTrembled = hasTrembled || ground->position().y != 0;
    }
    EXPECT_TRUE(hasTrembled && golem->isVisible());

    golem->act(Pose::Attack, note("struck"), note("hits"));
    stage.tick(60);
    golem->act(Pose::Attack, note("struck"), note("hits"));
    // Follows the second attack without a frame between them, so that attack neither hits nor
    // ends. This is why the log has "hits struck" just once.
    golem->act(Pose::Hurt, note("winced"));
    stage.tick(60);
    golem->act(Pose::Fallen, note("fell"));
    stage.tick(60);
    EXPECT_EQ(takeLog(), "entered hits struck winced fell ");
    EXPECT_FALSE(golem->isVisible());

    auto* small = add(BattleEnemyLib::create(40));
    small->nextEnemy({.img_id = 0, .type = define().DEF_ENEMY_TYPE_NORMAL, .hp = 5, .hp_max = 5});
    // A small enemy is there at once, while the big one stayed hidden until its entry.
    EXPECT_TRUE(small->isVisible());
    small->act(Pose::Range, note("struck"), note("hits"));
    stage.tick(60);
    EXPECT_EQ(takeLog(), "hits struck ");
}

TEST_F(NodesTest, AnEnemySuffersWhenTheBlowLands)
{
    auto* wolf = add(BattleEnemyLib::create(11, {{.weapon_id = 1}, {.weapon_id = 2}}));
    wolf->nextEnemy({.img_id = 4, .motion_id = 11, .attr_id = 1, .tribe_id = 1, .hp = 100, .hp_max = 100});
    wolf->strike(0, 60, BattleLib::DamageType::Even, {200, 300});
    stage.tick(10);
    // The second blow is the last.
    wolf->strike(1, 60, BattleLib::DamageType::Even, {200, 300});
    wolf->act(Pose::Fallen, note("fell"));
    std::string seen;
    for (int i = 0; i < 30; ++i) {
        // The life is already below 0 and the fall already ordered, but the bar and the pose must
        // wait for the last blow. For the first 15 frames the enemy still has to look alive, and
        // by the 30th it has to be falling.
        wolf->updateLife(-20, 100);
        const std::string now = shows(*wolf, "LifeBarRed") ? "lives " : wolf->section() + " ";
        if (!seen.ends_with(now)) seen += now;
        ASSERT_TRUE(i >= 15 || seen == "lives ");
        stage.tick();
    }
    EXPECT_EQ(seen, "lives down ");
    // Told once more, it doesn't fall anew.
    wolf->act(Pose::Fallen, note("gone"));
    stage.tick(300);
    EXPECT_EQ(takeLog(), "gone ");
}

TEST_F(NodesTest, AnEnemyFlinchesThoughMoreBlowsAreComing)
{
    auto* wolf = add(BattleEnemyLib::create(11, {{.weapon_id = 1}, {.weapon_id = 2}}));
    wolf->nextEnemy({.img_id = 4, .motion_id = 11, .attr_id = 1, .tribe_id = 1, .hp = 100, .hp_max = 100});
    wolf->strike(0, 10, BattleLib::DamageType::Even, {200, 300});
    wolf->act(Pose::Hurt);
    stage.tick(12);
    wolf->strike(1, 10, BattleLib::DamageType::Even, {200, 300});
    // After 12 frames the wince is still held back. It has to show within the next 12, although a
    // second blow was announced in the meantime; a fall would wait for that one.
    EXPECT_EQ(wolf->section(), "wait");
    stage.tick(12);
    EXPECT_EQ(wolf->section(), "damage");
}

TEST_F(NodesTest, ChestsAndRushItemsFlyToTheirPlaces)
{
    auto* chest = add(BattleTreasureLib::create());
    // The chest is started with 4 and reports 3 on its arrival, one less.
    chest->start({200, 200}, 4, note("left"),
                 [this](int kind) { log += "arrived" + std::to_string(kind) + " "; });
    stage.tick(300);
    EXPECT_EQ(takeLog(), "left arrived3 ");
    EXPECT_EQ(chest->position(), (Point{25, Director::get().winSize().height - 6}));
    EXPECT_FALSE(chest->isVisible());

    const _Define& d = define();
    auto* item = add(BattleItemEffectLib::create());
    // A harmful item stays where it was picked up, while a helpful one flies to 45, 53. The same
    // node serves both cases, so a second start must begin from the place it is given.
    const std::pair<bool, Point> cases[] = {{false, {45, 53}}, {true, {200, 200}}};
    for (const auto& [isHarmful, place] : cases) {
        item->start({200, 200}, d.DEF_BATTLE_ITEM_DROP_KIND_GAMBLING, d.DEF_BATTLE_ITEM_KIND_RUSH, isHarmful,
                    note("used"));
        stage.tick(300);
        EXPECT_EQ(takeLog(), "used ");
        EXPECT_EQ(item->position(), place);
    }
}

TEST_F(NodesTest, TheHeaderAsksForAPauseAndForAnotherSpeed)
{
    auto* header = add(BattleHeaderLib::create({1, 2, 3}, note("pause"),
                                               [this](bool isFast) { log += isFast ? "fast " : "normal "; }));
    const Size window = Director::get().winSize();
    header->setPosition(window.width / 2, window.height - header->height() / 2);
    stage.tick(60);
    const Point pause{296, window.height - 18}, speed{246, window.height - 18};
    finger.tap(speed);
    finger.tap(pause);
    EXPECT_TRUE(shows(*header, "HighSpeed"));
    finger.tap(speed);
    // The back key does the same as the pause button, and neither works once the header is
    // disabled. The log therefore has two pauses for four attempts.
    Director::get().backKey();
    stage.tick(60);
    header->setEnabled(false);
    finger.tap(pause);
    Director::get().backKey();
    stage.tick(2);
    EXPECT_EQ(takeLog(), "fast pause normal pause ");
}

TEST_F(NodesTest, AFullRushGaugeIsAButtonUnlessItIsSealed)
{
    auto* frame = add(BattleRushFrameLib::create(1, 199, 200, note("rush")));
    frame->setPosition(160, frame->height() / 2);
    const Point button{170, frame->height() / 2};
    // With 199 of 200 the gauge is one short of full, so this tap must do nothing; takeLog below
    // finds a single "rush" from the later tap.
    finger.tap(button);
    EXPECT_TRUE(shows(*frame, "RushGaugeNow"));
    frame->update(200);
    EXPECT_FALSE(shows(*frame, "RushGaugeNow"));
    finger.tap(button);
    EXPECT_EQ(takeLog(), "rush ");
    frame->setSealed(true);
    // Told while the gauge is sealed, this 0 must not cost the player the full gauge: once the
    // seal is gone, the button works again.
    frame->update(0);
    finger.tap(button);
    EXPECT_EQ(takeLog(), "");
    frame->setSealed(false);
    finger.tap(button);
    EXPECT_EQ(takeLog(), "rush ");
}

// Up to two rules are told by their names, more of them only by a title.
TEST_F(NodesTest, AFieldEffectIsAnnounced)
{
    // Gathers labels with a space after each, and the separate letters of a title without any,
    // which is why the title below is expected with no space at its end.
    const auto texts = [](const Node& banner) {
        std::string all;
        for (auto& window : banner.children())
            for (auto& part : window->children()) {
                if (dynamic_cast<Label*>(part.get())) all += part->description() + " ";
                for (auto& letter : part->children()) all += letter->description();
            }
        return all;
    };
    const std::vector<FieldEffectViewData> rules{{"火", false}, {"水", true}, {"風", false}};
    EXPECT_FALSE(BattleFieldEffect::makeActiveEfffectFrame({}));
    auto two = BattleFieldEffect::makeActiveEfffectFrame({rules[0], rules[1]});
    // The second rule is the first child and stands lower, since y grows upwards. It is also the
    // one marked true, which gives it the red board.
    EXPECT_EQ(texts(*two), "水 火 ");
    EXPECT_LT(two->children()[0]->position().y, two->children()[1]->position().y);
    EXPECT_TRUE(shows(*two->children()[0], "WoodRed60x60x1"));
    EXPECT_EQ(texts(*BattleFieldEffect::makeActiveEfffectFrame(rules)), "地形效果發動！");
}

TEST_F(NodesTest, TheCutinLeavesByItself)
{
    // 99 has nothing at all: the battle goes on all the same.
    for (uint32_t chara : {99u, 1u}) {
        // Clears what character 99 lacked, or the fixture would report it as failures. That
        // character has to come first for this; what character 1 lacks is still reported.
        Missing::forget();
        _BattleCharaData data = member();
        data.chara_id = chara;
        data.act_skill_id = 1;
        data.voice_id = 1;
        Director::get().push(Scene::with(make<BattleActCutin>(data, _BattleActSkillData{.type = 1})));
        stage.tick(2);
        // Another scene lies on top while the cutin runs, and 180 frames later it must have taken
        // itself away without a touch.
        EXPECT_NE(Director::get().scene()->layer(), screen);
        stage.tick(180);
        EXPECT_EQ(Director::get().scene()->layer(), screen);
    }
}
