/*
 * Checks who may be picked for a sale, as a base or as a material, and which labels say why not.
 * The rules look at the picks, the base and the places where characters are in use, so each test
 * sets these and asks again. No screen is needed.
 */
#include "growth/PickRules.h"

#include <gtest/gtest.h>

#include "core/DefineLib.h"

namespace {

using Label = ThumLabelLib::Label;

// Everybody is of the fourth rarity and could awaken at level 30, unless told otherwise.
constexpr uint32_t Main = 1, Other = 2, Away = 3, Idle = 4, Free = 5;
_CharaData chara(uint32_t u_id, uint32_t chara_id = 7)
{
    _CharaData chara;
    chara.u_id = u_id;
    chara.chara_id = chara_id;
    chara.rare_id = 4;
    chara.lv = 20;
    chara.lv_max = 60;
    // Only the second place holds an ability, so the second level counts: 29 is too low and 30 is
    // enough, while the 10 in the first place has no effect.
    chara.non_rel_ability_id = {0, 5, 0};
    chara.arousal_lv = {10, 30, 30};
    return chara;
}

class PickRulesTest : public testing::Test {
protected:
    PickRulesTest()
    {
        DefineLib::setData({{"DEF_CHARA_LV_LIMIT_NUM", 4}, {"DEF_CHARA_KIND_LIMIT_OVER", 1}});
        // The second number makes a party the main one: Main is in such a party and is kept back,
        // while Other is in a second one and just gets a label. Likewise the expedition with an
        // explore_id is under way, and the other is not.
        rules.where.parties = {{1, 1, {Main}}, {2, 0, {Other}}};
        rules.where.expeditions.resize(2);
        rules.where.expeditions[0].explore_id = 3;
        rules.where.expeditions[0].chara_uid = {Away};
        rules.where.expeditions[1].chara_uid = {Idle};
    }
    ~PickRulesTest() override { DefineLib::setData({}); }

    // Has to stand before rules, which is built from it and sees what is added to it later. The
    // base takes one of the three places.
    Selection picks{{.most = 3, .firstMark = 0}};
    PickRules rules{picks, {}, {}, 0};
};

using Labels = std::vector<Label>;

}  // namespace

TEST_F(PickRulesTest, NobodyWhoIsNeededGoesForGood)
{
    // The second number is 1 for one that is locked.
    const struct {
        uint32_t u_id;
        int8_t lock_flg;
        Labels labels;
        bool isOff;
    } Cases[] = {
        {Free, 0, {}, false},
        {Free, 1, {Label::Dimmed}, true},
        {Main, 1, {Label::Dimmed}, true},
        {Main, 0, {Label::MainParty}, true},
        {Away, 0, {Label::NowExplore}, true},
        {Other, 0, {Label::SubParty}, false},
        {Idle, 0, {Label::AllExplore}, false},
    };
    for (const auto& [u_id, lock_flg, labels, isOff] : Cases) {
        _CharaData one = chara(u_id);
        one.lock_flg = lock_flg;
        for (auto rule :
             {&PickRules::forSale, &PickRules::asPowerupMaterial, &PickRules::asArousalMaterial}) {
            // A sale has no base. The other two get one with a number that is not among the cases,
            // so nobody is compared with itself.
            rules.base = rule == &PickRules::forSale ? _CharaData() : chara(9);
            const Standing standing = (rules.*rule)(one);
            EXPECT_EQ(standing.labels, labels) << u_id << " " << int(lock_flg);
            EXPECT_EQ(standing.isOff(), isOff) << u_id << " " << int(lock_flg);
        }
    }
}

TEST_F(PickRulesTest, ABaseIsAnybodyWhoCanStillGrow)
{
    _CharaData one = chara(Main);
    one.lock_flg = 1;
    EXPECT_FALSE(rules.asPowerupBase(one).isOff());
    one.lv = one.lv_max;
    // At the highest level three breaks of four still leave room to grow; the fourth ends it.
    one.lv_limit_num = 3;
    EXPECT_FALSE(rules.asPowerupBase(one).isOff());
    one.lv_limit_num = 4;
    EXPECT_EQ(rules.asPowerupBase(one).labels, Labels{Label::LvMax});

    one.lv = 29;
    EXPECT_EQ(rules.asArousalBase(one).labels, Labels{Label::LvShort});
    one.lv = 30;
    EXPECT_FALSE(rules.asArousalBase(one).isOff());

    // Chosen, it still says that it is in the main party, but not that it is locked.
    rules.base = one;
    EXPECT_EQ(rules.asPowerupMaterial(one).labels, Labels{Label::MainParty});
}

TEST_F(PickRulesTest, ABaseAtItsLastLevelOnlyTakesWhatBreaksIt)
{
    rules.base = chara(9);
    picks.add(9);
    const _CharaData same = chara(Free), other = chara(Free, 8);
    _CharaData made = other, madeForOthers = other;
    made.kind = madeForOthers.kind = 1;
    madeForOthers.rare_id = 3;
    const auto areOff = [&] {
        std::vector<bool> off;
        for (const auto& one : {same, made, madeForOthers, other})
            off.push_back(rules.asPowerupMaterial(one).isOff());
        return off;
    };
    EXPECT_EQ(areOff(), (std::vector{false, false, false, false}));
    rules.base.lv = rules.base.lv_max;
    // Now it takes the same character, or one of the breaking kind with the base's own rarity 4.
    // The one of rarity 3 is refused, like any other.
    EXPECT_EQ(areOff(), (std::vector{false, false, true, true}));
    EXPECT_EQ(rules.asPowerupMaterial(other).labels, Labels{Label::LvMax});
    rules.base.lv_limit_num = 4;
    EXPECT_EQ(areOff(), (std::vector{true, true, true, true}));

    // With all places taken that is what counts.
    picks.add(10);
    // With 9 and 10 this makes three, the most there can be, and Dimmed then takes the place of
    // LvMax.
    picks.add(11);
    EXPECT_EQ(rules.asPowerupMaterial(other).labels, Labels{Label::Dimmed});
}

TEST_F(PickRulesTest, NoMoreMaterialsOnceAnAwakeningIsCertain)
{
    rules.base = chara(9);
    picks.add(9);
    picks.add(Free);
    rules.successPer = 99;
    EXPECT_FALSE(rules.asArousalMaterial(chara(6)).isOff());
    rules.successPer = 100;
    EXPECT_EQ(rules.asArousalMaterial(chara(6)).labels, Labels{Label::Dimmed});
    // This one is already picked, so it stays without a label even at 100. Two of three places are
    // taken, so the dimming above comes from the chance alone.
    EXPECT_TRUE(rules.asArousalMaterial(chara(Free)).labels.empty());
}
