/*
 * Adds the number of a party and a row of its totals to a panel that the caller has made. Each
 * call adds new nodes and removes none, so a change needs a fresh panel.
 */
#include "ui/party/PartyPanel.h"

#include "engine/data/Fill.h"
#include "records/battle/SkillLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

void PartyLib::addNumber(Node& panel, int32_t party_id)
{
    auto label = Sprite::create("Edit/PartyNumLabel.png");
    const Size size = label->contentSize();
    placeMiddle(*label, Sprite::create(fill("Edit/Number/%d.png", party_id)),
                {0.8f * size.width, size.height / 2});
    placeMiddle(panel, std::move(label), {panel.width() / 2, panel.height() - size.height / 2 - 7});
}

void PartyLib::addTotals(Node& panel, const std::vector<_DetailData>& members, float y, bool withBonus)
{
    int64_t hitPoints = 0;
    std::array<int64_t, 4> attack{};
    for (const _DetailData& member : members) {
        const bool hasBonus = withBonus && SkillLib::isWeaponEclsSkill(member.weapon, member.chara);
        // The key is an index into the four sums and has to lie within 0 to 3. The first argument
        // picks the value, 1 for attack and 2 for hit points.
        attack[getAttrKey(member.chara.attr_id)] += DetailLib::getViewStatusNum(1, member, hasBonus);
        hitPoints += DetailLib::getViewStatusNum(2, member, hasBonus);
    }
    // The first value is the right edge of a column: a number 30 wide that ends at 71 starts at
    // 41. Key 0, all other attributes, comes last.
    const std::pair<float, int64_t> columns[] = {
        {71, hitPoints}, {130, attack[1]}, {186.5f, attack[2]}, {242.5f, attack[3]}, {299, attack[0]}};
    for (const auto& [end, total] : columns) {
        auto number = NumberLib::makeSmallNum(total);
        const float x = end - number->width();
        placeCorner(panel, std::move(number), {x, y});
    }
}
