/*
 * Shows the members of a party as buttons that answer a tap or a held finger with the index of the
 * place, and opens the details from such a list. Each button carries its index as its tag, which
 * is how watchFinger() knows the place under the finger.
 */
#include "ui/party/PartyPlaces.h"

#include "core/Routes.h"
#include "records/battle/SkillLib.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/Thumbnail.h"

PartyPlaces::PartyPlaces(const std::vector<_DetailData>& members, int8_t view, int chosen, Answer tapped,
                         Answer held)
    : m_held(std::move(held))
{
    for (size_t i = 0; i < members.size(); ++i) {
        const int place = static_cast<int>(i);
        auto thumbnail = makeThumbnail(members[i], view);
        if (place == chosen) Thumbnail::cover(*thumbnail, CharaLib::makeThumTarget(0));
        addChild(MenuItem::create(std::move(thumbnail), [tapped, place](MenuItem*) { tapped(place); }), 0,
                 place);
    }
    everyFrame(&PartyPlaces::watchFinger);
}

RefPtr<Node> PartyPlaces::makeThumbnail(const _DetailData& pair, int8_t view, bool isLocked)
{
    const bool isExclusive = SkillLib::isWeaponEclsSkill(pair.weapon, pair.chara);
    return CharaLib::makeThumStatus(pair.chara, view, DetailLib::getViewStatusNum(view, pair, isExclusive),
                                    isLocked);
}

void PartyPlaces::watchFinger()
{
    // None is passed on as well when nothing is pressed, so that m_hold learns of a lifted finger.
    int pressed = FingerHold::None;
    for (auto& item : children())
        if (static_cast<MenuItem&>(*item).isPressed()) pressed = item->tag();
    if (const int held = m_hold.held(pressed); held != FingerHold::None) m_held(held);
}

RefPtr<Scene> makeDetailsOf(const std::vector<_DetailData>& pairs, size_t index, bool isViewOnly)
{
    std::vector<_DetailData> charas;
    size_t first = 0;
    for (size_t i = 0; i < pairs.size(); ++i) {
        // Empty places are left out, so the index is counted anew: with a character, an empty
        // place and another character, index 2 becomes 1.
        if (i == index) first = charas.size();
        if (pairs[i].chara.chara_id) charas.push_back(pairs[i]);
    }
    return routes().charaDetail(first, charas, isViewOnly);
}
