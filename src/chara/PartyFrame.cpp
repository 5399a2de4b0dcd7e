/*
 * Draws a party's number, totals and leader skill on its background, and tells the screen through
 * placeOf() where the thumbnails belong.
 */
#include "chara/PartyFrame.h"

#include "ui/party/PartyPanel.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

// The x of each thumbnail's middle, so placeOf() takes members 0 to 3.
constexpr float Places[] = {56, 131, 199, 267};
constexpr float TotalsY = 41.5f;

}  // namespace

PartyFrame::PartyFrame(const _PartyData& party, const std::vector<_DetailData>& members)
{
    setTexture(party.main_flg ? "Edit/PartyFrameMain.png" : "Edit/PartyFrameNormal.png");
    PartyLib::addNumber(*this, party.party_id);
    PartyLib::addTotals(*this, members, TotalsY, true);

    auto icon = Sprite::create("All/Icon/LeaderSkill.png");
    const float skillX = 56 + 8;
    const Point iconCorner{56 - icon->width(), 70};
    placeCorner(*this, std::move(icon), iconCorner);
    // The leader is the first entry, so members must not be empty.
    placeCorner(*this, makeText(members.front().chara.pas_skill_detail, 10, Black), {skillX, 74});
}

Point PartyFrame::placeOf(size_t member, Size thumbnail) const
{
    // A panel 150 high and a thumbnail 60 high give y = 100.
    return {Places[member], height() - thumbnail.height + 10};
}
