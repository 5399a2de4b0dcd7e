/*
 * Builds the panels about one character. Both status frames begin with makePanel(), which sets the
 * thumbnail and the two skills, and then add their rows: one works with character and weapon
 * together, the other with the character's own numbers. The profile is laid out by hand, with
 * lines of text on the left and a box with the description on the right.
 */
#include "chara/CharaDetailFrameLib.h"

#include "ui/LayoutLib.h"
#include "ui/lists/DetailPanel.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/StatusPanel.h"
#include "ui/Text.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/WeaponThum.h"

namespace {

using namespace NumberLib;

// On a band with its kind, and what it does below.
void addSkill(DetailPanel& panel, const char* icon, const std::string& name, const std::string& detail,
              float below)
{
    constexpr Pixels Band = LayoutLib::BrownLong;
    auto band = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{Band.width * 1.05f, Band.height / 2});
    auto kind = Sprite::create(icon);
    // Measured before the icon is moved into the band. The icon begins 4 from the left, so one
    // that is 20 wide ends at 24, and the name follows at 32.
    const float middle = band->height() / 2, nameX = kind->width() + 12;
    kind->setPosition(4 + kind->width() / 2, middle);
    band->addChild(std::move(kind));
    auto title = makeText(name, 10, Black);
    title->setAnchor(0, 0.5f);
    title->setPosition(nameX, middle);
    band->addChild(std::move(title));
    auto text = makeText(detail, 10, Black);
    // Held by its upper left corner just under the band's lower edge, so that a longer text grows
    // downwards and away from the band.
    text->setAnchor(0, 1);
    text->setPosition(6, -2);
    band->addChild(std::move(text));
    // The distance is meant for the band's upper edge, hence the half height taken off as well:
    // with the text top at 100, a distance of 5 and a band 20 high, the middle lies at 85 and the
    // upper edge at 95.
    const Point place{panel.width() / 2, panel.textTop() - below - middle};
    placeMiddle(panel, std::move(band), place);
}

// The level goes to the thumbnail alone; the row that shows it is added by the caller.
RefPtr<DetailPanel> makePanel(const _CharaData& chara, int32_t level)
{
    auto panel = DetailPanel::create(
        CharaLib::makeThum({chara.chara_id, chara.tribe_id, chara.attr_id, chara.rare_id, level}));
    addSkill(*panel, "All/Icon/LeaderSkill.png", chara.pas_skill_name, chara.pas_skill_detail, 5);
    // Starts 40 below the first band, which leaves room between them for the first skill's text.
    addSkill(*panel, "All/Icon/OriginalSkill.png", chara.act_skill_name, chara.act_skill_detail, 45);
    return panel;
}

}  // namespace

namespace CharaDetailFrameLib {

RefPtr<Node> makeStatusFrame(const _DetailData& pair, MenuItem::Callback changeWeapon)
{
    const auto& [chara, weapon] = pair;
    auto panel = makePanel(chara, chara.lv);
    panel->addRow(0, "All/Label/Lv.png",
                  makeRow({makeSmallNum(chara.lv), makeSmallSign(Sign::Slash), makeSmallNum(chara.lv_max)}));
    // The number picks the value: 1 for the attack row, 2 for the hit points.
    panel->addRow(1, "All/Label/At.png", CharaLib::makeStrength(pair, 1));
    panel->addRow(2, "All/Label/Hp.png", CharaLib::makeStrength(pair, 2));
    if (changeWeapon) panel->addButton(WeaponLib::makeThum(weapon, chara), true, std::move(changeWeapon));
    return panel;
}

RefPtr<Node> makeStatusFrameBook(const _CharaData& chara)
{
    auto panel = makePanel(chara, 0);
    panel->addRow(0, "All/Label/Lv.png", makeSmallNum(chara.lv));
    panel->addRow(1, "All/Label/At.png", makeSmallNum(chara.at));
    panel->addRow(2, "All/Label/Hp.png", makeSmallNum(chara.hp));
    return panel;
}

RefPtr<Node> makeProfileFrame(const _CharaData& chara)
{
    constexpr float TextX = 52, LineHeight = 19;
    auto panel = Sprite::create("Chara/Detail2.png");
    float y = panel->height() - DetailPanel::Edge;
    // Each line hangs from its upper edge, 19 below the one before, so the seventh begins 114
    // below the first. An empty text still takes up its line, and those after it keep their
    // places.
    for (const std::string& text :
         {chara.job, chara.sex, chara.tribe, chara.age, chara.birthday, chara.likes, chara.dislike}) {
        auto label = makeText(text, 10, Black);
        label->setAnchor(0, 1);
        label->setPosition(TextX, y);
        panel->addChild(std::move(label));
        y -= LineHeight;
    }
    auto box = Sprite::create("Chara/StoryBox.png");
    // The text gets less room than the box, to leave a margin: 185 by 81 in a box of 200 by 100.
    placeMiddle(*box, makeText(chara.detail, 11, Black, {box->width() - 15, box->height() - 19}, Align::Left),
                box->contentSize().middle());
    // Worked out before the box is moved into the panel. It ends as far from the right side as the
    // lines begin from the top.
    const Point middle{panel->width() - DetailPanel::Edge - box->width() / 2, panel->height() / 2};
    placeMiddle(*panel, std::move(box), middle);
    return panel;
}

}  // namespace CharaDetailFrameLib
