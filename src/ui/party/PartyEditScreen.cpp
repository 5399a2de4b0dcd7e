/*
 * Keeps the panel of a party and the list of characters in step through one PartyEdit, which the
 * derived class supplies. Taps on a place or a character change that state, and changed() then
 * draws both anew, since each marks what is chosen. Whenever the list gathers its characters, a
 * choice that no longer holds is dropped.
 */
#include "ui/party/PartyEditScreen.h"

#include <algorithm>

#include "core/Routes.h"
#include "core/Sound.h"
#include "records/Selection.h"
#include "ui/popups/Popup.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/Thumbnail.h"
#include "ui/thumbnails/ThumLabelLib.h"

// edit() and drawParty() belong to the derived class, which does not exist yet while this runs;
// they may be used only inside the callbacks.
PartyEditScreen::PartyEditScreen(ViewChangeLib::Kind view, SortList order, Finger held) : m_held(held)
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "EditLabel.png", Align::Left);
    addView(view, [this] { reload(); });
    // A new order drops the chosen character even if it stays in the list, while a new view keeps
    // it.
    addOrder(order, [this] {
        edit().chooseNobody();
        reload();
    });
}

void PartyEditScreen::addCharas()
{
    addHint("按住角色可確認其能力值");
    auto makeThumbnail = [this](const _DetailData& one) {
        auto thumbnail = PartyPlaces::makeThumbnail(one, view(), one.chara.lock_flg);
        // The cover and isOff below ask for the same standing, so what looks barred is also what
        // cannot be tapped.
        ThumLabelLib::cover(*thumbnail, edit().standing(one.chara));
        if (edit().chara() == one.chara.u_id) Thumbnail::cover(*thumbnail, CharaLib::makeThumTarget(0));
        return thumbnail;
    };
    ListOf<_DetailData> list{
        .collect =
            [this] {
                std::vector<_DetailData> charas = ownedCharas();
                // Has to happen before the thumbnails are made, because they mark who is chosen.
                forgetUnlessIn(charas);
                return charas;
            },
        .make = makeThumbnail,
        .tapped = [this](const _DetailData& one) { choose(one); },
        .isOff = [this](const _DetailData& one) { return edit().standing(one.chara).isOff(); }};
    if (m_held == Finger::ShowsDetails)
        list.details = [](size_t index, auto& charas) { return routes().charaDetail(index, charas, false); };
    addGrid(std::move(list));
}

void PartyEditScreen::choose(const _DetailData& one)
{
    // Holds a copy of the character, as the answer to the popup comes after this call has
    // returned.
    auto take = [this, chara = one.chara] {
        edit().chooseChara(chara);
        changed();
    };
    // A second tap on the chosen character is never questioned. For others an empty question means
    // that they are taken at once.
    const bool isChosen = edit().chara() == one.chara.u_id;
    const std::string question = isChosen ? std::string() : edit().question(one.chara);
    if (question.empty()) return take();
    showPopup(*this, {.lines = {CharaLib::makeThum(one.chara), question}, .yes = [take](Popup& popup) {
                          popup.close();
                          take();
                      }});
}

void PartyEditScreen::forgetUnlessIn(const std::vector<_DetailData>& charas)
{
    const auto chosen = std::ranges::find(charas, edit().chara(), idOf<_DetailData>);
    // The search comes first: without a match there is no character whose standing could be asked.
    if (chosen == charas.end() || edit().standing(chosen->chara).isOff()) edit().chooseNobody();
}

void PartyEditScreen::changed()
{
    drawParty();
    redraw();
}

void PartyEditScreen::collected()
{
    // The members are read anew before the panel is drawn from them.
    edit().readOwned();
    drawParty();
}

RefPtr<PartyPlaces> PartyEditScreen::makePlaces()
{
    auto tapped = bind(this, [this](int place) {
        Sound::playEffect("SE/All/ContentSelect.wav");
        edit().choosePlace(place);
        changed();
    });
    auto held = bind(this, [this](int place) {
        if (m_held == Finger::ShowsDetails) openDetails(edit().members(), static_cast<size_t>(place));
    });
    return PartyPlaces::create(edit().members(), view(), edit().place(), std::move(tapped), std::move(held));
}

void PartyEditScreen::openDetails(const std::vector<_DetailData>& pairs, size_t index)
{
    // An empty place has a chara_id of 0. It opens nothing and makes no sound.
    if (index >= pairs.size() || !pairs[index].chara.chara_id) return;
    Sound::playEffect("SE/All/ContentSelect.wav");
    open(makeDetailsOf(pairs, index));
}
