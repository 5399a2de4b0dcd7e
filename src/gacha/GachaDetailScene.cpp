/*
 * Builds a page about one draw: a notice with its rates, a large window for each UR, and below
 * them the SR characters as small cells in pairs. The constructor reads the catalogue once and
 * sorts the characters by rarity on the way. describeRates() turns the catalogue's rate text into
 * what the notice shows, and can also be used from elsewhere.
 */
#include "gacha/GachaDetailScene.h"

#include "core/DefineLib.h"
#include "core/Str.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/ScrollView.h"
#include "gacha/CharaWindow.h"
#include "gacha/GachaScene.h"
#include "ui/Place.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

constexpr float Gap = 12;

RefPtr<Node> makeNotice(const _GachaData& draw)
{
    auto frame = Sprite::create("Gacha/Detail/AttentionFrame.png");
    auto lines = makeColumn({{fill("[%s]角色出現比率", draw.name), 13, White},
                             {describeRates(draw.rare_rate), 12, Color{20, 255, 59}},
                             {"※下列角色以外的角色也可能出現。", 9, White},
                             {"※最高攻擊力與最高體力為界限突破後的數值。", 9, White}},
                            4, Align::Left);
    const Point middle{4 + lines->width() / 2, frame->height() / 2};
    placeMiddle(*frame, std::move(lines), middle);
    return frame;
}

RefPtr<Node> makeCell(const _GachaDetailData& chara)
{
    auto cell = Sprite::create("Gacha/Detail/SRFrame.png");
    auto thumbnail = CharaLib::makeThum({chara.chara_id, chara.tribe_id, chara.attr_id, chara.rare_id});
    // The right edge of the thumbnail, which begins 8 from the left. With a thumbnail 40 wide the
    // edge is 48, its middle 28, and the name begins at 52. Both values are taken before the
    // thumbnail is moved away.
    const float edge = 8 + thumbnail->width(), middle = cell->height() / 2;
    placeMiddle(*cell, std::move(thumbnail), {8 + (edge - 8) / 2, middle});
    auto name = makeText(chara.name, 10);
    const float x = edge + 4 + name->width() / 2;
    placeMiddle(*cell, std::move(name), {x, middle});
    return cell;
}

}  // namespace

// Keeps the order of the given text, and gives an empty text if no piece of it can be used.
std::string describeRates(const std::string& rare_rate)
{
    const _Define& d = define();
    std::string rates;
    for (const std::string& piece : Str::split(rare_rate, ",")) {
        const std::vector<int32_t> pair = Str::splitNumbers(piece, ":");
        // A piece without both a rarity and a rate is passed over, so that pair[1] below is there
        // to read.
        if (pair.size() < 2) continue;
        // A number that matches none of the four is named "N" as well.
        const char* name = pair[0] == d.DEF_RARE_UR   ? "UR"
                           : pair[0] == d.DEF_RARE_SR ? "SR"
                           : pair[0] == d.DEF_RARE_R  ? "R"
                           : pair[0] == d.DEF_RARE_HN ? "HN"
                                                      : "N";
        // Whole per cents only, with the rest cut off: 30 becomes 3, and 175 becomes 17.
        rates += fill("%s：%d％　", name, pair[1] / 10);
    }
    return rates;
}

GachaDetailScene::GachaDetailScene(uint32_t gacha_id) : Screen("All/BG/Library.png"), m_gacha_id(gacha_id)
{
    addHeader(HeaderGachaLib::create());
    addFooter();
    addBackBar(ReturnLib::Length::Long, "GachaLabel.png");

    // An id that is not in the catalogue yields an empty entry, and the notice then has neither
    // name nor rates.
    std::vector<Block> page{{makeNotice(GachaLib::readAllGachaDataEachGachaId()[gacha_id])}};
    std::vector<RefPtr<Node>> cells;
    // The characters are moved into a vector of their own, because the catalogue they come from is
    // a temporary that ends with this statement.
    const auto charas = std::move(GachaLib::readAllDetailData()[gacha_id]);
    for (const _GachaDetailData& chara : charas) {
        // UR windows go straight onto the page while SR cells are gathered, so all windows stand
        // above the cells whatever the order in the catalogue. Other rarities are left out, as the
        // notice says.
        if (chara.rare_id == define().DEF_RARE_UR)
            page.emplace_back(make<CharaWindow>(chara, Pixels{620, 361}, 16));
        if (chara.rare_id == define().DEF_RARE_SR) cells.push_back(makeCell(chara));
    }
    std::vector<Block> rows;
    // Five cells make rows of 2, 2 and 1. The minimum keeps the last row from reading past the end
    // when the number is odd.
    for (size_t index = 0; index < cells.size(); index += 2)
        rows.emplace_back(sideBySide({cells.begin() + std::ptrdiff_t(index),
                                      cells.begin() + std::ptrdiff_t(std::min(index + 2, cells.size()))},
                                     8));
    // Without any SR nothing is added, not even an empty block that would cost a gap.
    if (!rows.empty()) page.emplace_back(makeColumn(rows, Gap, Align::Left));
    addPage(page, Gap);
}

void GachaDetailScene::goBack()
{
    // Hands the id back, so that the same tab is open again.
    Director::get().replace(Scene::with(make<GachaScene>(m_gacha_id)));
}
