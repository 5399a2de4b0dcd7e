/*
 * Lays out small pieces with made-up data: treasure chests, ability icons, hint and notice icons,
 * and experience gauges. Chests and gauges are animated, so their buttons start them again: the
 * chests are kept and told to play another section, while the gauges are thrown away and built
 * anew. The made-up values are picked so that different looks stand side by side.
 */
#include "app/GalleryPages.h"
#include "core/DefineLib.h"
#include "home/InductionIconLib.h"
#include "ui/AbilityIconLib.h"
#include "ui/NoticeIconLib.h"
#include "ui/Place.h"
#include "ui/results/GaugeExpResultLib.h"
#include "ui/results/TreasureAnimLib.h"

namespace {

// One tag for the node that holds all the gauges, so that a single removal clears them.
constexpr int GaugesTag = 1;

}  // namespace

void GalleryPages::treasures(Node& page, Gallery&)
{
    // The kinds of reward are constants read at run time, so the table below cannot be constexpr.
    const _Define& constants = define();
    const RewardData rewards[] = {{constants.DEF_REWARD_KIND_CHARA, 3, 1, 3, 2, 5},
                                  {constants.DEF_REWARD_KIND_WEAPON, 2, 1, 1, 1, 3},
                                  {constants.DEF_REWARD_KIND_MATERIAL, 4, 1, -1, 1, 1},
                                  {constants.DEF_REWARD_KIND_ITEM, 2, 1, -1, 1, 1}};
    std::vector<Animation*> chests;
    for (auto& reward : rewards) {
        // Taken before the push, so it is the place of this chest, from 0 to 3. The first two
        // chests get true for index < 2, the others false.
        auto index = static_cast<float>(chests.size());
        chests.push_back(page.addChild(TreasureAnimLib::create(reward, index < 2, 0, nullptr)));
        chests.back()->setPosition(fromTop(page, 44 + 77 * index, 100));
    }
    constexpr struct {
        const char* caption;
        const char* section;
    } Sections[] = {
        {"出現", TreasureAnimLib::Start}, {"打開", TreasureAnimLib::Open}, {"停著", TreasureAnimLib::Stop}};
    float x = 58;
    for (auto& [caption, section] : Sections) {
        // chests is copied into the callback, as the vector itself ends with this function.
        addButton(page, caption, fromTop(page, x, 210), [chests, section](MenuItem*) {
            // Only the section Stop is played with true as the second argument.
            for (auto* chest : chests) chest->play(section, section == TreasureAnimLib::Stop);
        });
        x += 102;
    }
    for (auto* chest : chests) chest->play(TreasureAnimLib::Open);
}

void GalleryPages::icons(Node& page, Gallery& gallery)
{
    _CharaData chara;
    chara.lv = 30;
    chara.ability_id = {1, 0, 0};
    // The two lists complete each other: the first ability stands in ability_id, the second and
    // third here, with 0 in the places that the other list fills.
    chara.non_rel_ability_id = {0, 2, 3};
    // At level 30 the first two levels, 10 and 20, are reached and 60 is not.
    chara.arousal_lv = {10, 20, 60};
    chara.abi_type = {1, 4, 7};
    chara.abi_detail = {"攻擊力上升10%", "戰鬥開始時技能量表上升", "受到的傷害減少"};
    page.addChild(AbilityIconLib::create(chara))->setPosition(fromTop(page, 280, 40));
    addText(page, "按住能力圖示", 11, fromTop(page, 270, 130));
    page.addChild(AbilityIconLib::makeDetailFrame(chara.abi_detail[0], "可以覺醒"))
        ->setPosition(fromTop(page, 110, 60));

    using InductionIconLib::Kind;
    float x = 60;
    for (Kind kind : {Kind::LimitBreak, Kind::Awakening}) {
        auto say = [&gallery](MenuItem*) { gallery.say("按了引導圖示"); };
        placeButton(page, MenuItem::create(InductionIconLib::create(kind), say), fromTop(page, x, 170));
        x += 100;
    }
    x = 40;
    // Numbers of one, two and four digits, to see how the icon copes with its text.
    for (int count : {1, 25, 1000}) {
        page.addChild(NoticeIconLib::create(count, NoticeIconLib::Look::Pink, true))
            ->setPosition(fromTop(page, x, 230));
        page.addChild(NoticeIconLib::create(count, NoticeIconLib::Look::Green))
            ->setPosition(fromTop(page, x, 260));
        x += 40;
    }

    using GaugeCharaExpResultLib::Look;
    // Run once now and again at each tap. The old gauges go first, so they never pile up; on the
    // first run there are none under the tag.
    auto start = [&page] {
        page.removeChild(GaugesTag);
        Node* gauges = page.addChild(Node::create(), 0, GaugesTag);
        Point place = fromTop(page, 40, 320);
        gauges->addChild(GaugeExpResultLib::create(80, 130, 4))->setPosition(place);
        for (Look look : {Look::Purple, Look::Aqua, Look::PurpleAfterAqua}) {
            // Each gauge stands 20 below the one before: the first at 320 from the top, the others
            // at 340, 360 and 380.
            place.y -= 20;
            gauges->addChild(GaugeCharaExpResultLib::create(40, 250, {74, 5}, look, 4))->setPosition(place);
        }
    };
    addButton(page, "經驗值", fromTop(page, 200, 360), [start](MenuItem*) { start(); });
    start();
}
