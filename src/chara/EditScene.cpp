/*
 * Shows the parties as sliding panels and lets the player form them. m_parties holds the data and
 * which party is shown, and makePanel() draws from it. Automatic forming and the choice of the
 * main party go to the server through change(), after which showParties() reads the parties again
 * and redraws. Leaving sends the draft of the party first.
 */
#include "chara/EditScene.h"

#include <algorithm>

#include "chara/PartyFrame.h"
#include "core/Connect.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "records/Selection.h"
#include "ui/lists/DrumrollPopup.h"
#include "ui/party/PartyDrafts.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"

namespace {

// Flicks begin below what stands out at the top of a panel.
constexpr float FreeAtTop = 16;
constexpr float AbovePanel = 8;

}  // namespace

EditScene::EditScene(Finger held) : PartyEditScreen(ViewChangeLib::Kind::PartyEdit, SortList::PartyEdit, held)
{
    // Loaded only for its size: all pages are laid out by the main party's picture, whichever they
    // show.
    const Size panel = Sprite::create("Edit/PartyFrameMain.png")->contentSize();
    takeFromTop(AbovePanel + panel.height);
    m_panels = addChild(SlidingPages::create(panel.height, m_parties.where().parties.size(),
                                             m_parties.shown(), [this](size_t party) {
                                                 // makePanel() draws the party that m_parties shows,
                                                 // so that is switched first. Drawing the same page
                                                 // again leaves it alone.
                                                 if (party != m_parties.shown()) m_parties.show(party);
                                                 return makePanel();
                                             }));
    // area() has already lost the strip taken above, so its upper edge is the panel's lower one.
    // With a panel 150 high and that edge at 300, the middle is at 375 and 8 points stay free
    // above.
    m_panels->setPosition(width() / 2, area().y + area().height + panel.height / 2);
    m_panels->setFlickArea({0, 0, width(), panel.height - FreeAtTop});
    m_panels->setOnArrival(bind(this, &EditScene::reload));
    addCharas();
}

void EditScene::drawParty()
{
    m_panels->reload();
}

// The frame owns the places and m_places only points to them, so it is renewed with each panel.
// They are positioned before they are moved into the frame.
RefPtr<Node> EditScene::makePanel()
{
    auto frame = PartyFrame::create(m_parties.party(), m_parties.members());
    auto places = makePlaces();
    for (size_t i = 0; i < places->children().size(); ++i) {
        Node& place = *places->children()[i];
        place.setPosition(frame->placeOf(i, place.contentSize()));
    }
    m_places = frame->addChild(std::move(places));
    frame->addChild(makeButtons());
    return frame;
}

RefPtr<Menu> EditScene::makeButtons()
{
    const _PartyData& party = m_parties.party();
    // An empty place has the id 0. A party of 11, 0, 13, 14 is not whole and cannot be made the
    // main one.
    const bool isMain = party.main_flg, isWhole = std::ranges::count(party.chara_uid, 0u) == 0;
    const int place = m_parties.place();
    // With no place selected, the character chosen outside the party counts. An id of 0, as in an
    // empty place, turns the button off.
    const bool hasDetails =
        place == PartyEdit::None ? m_parties.chara() : m_parties.members()[place].chara.u_id;

    auto details = MenuItem::create(
        Sprite::create(isMain ? "All/Button/DetailMain.png" : "All/Button/DetailOn.png"), nullptr,
        Sprite::create("All/Button/DetailOff.png"), bind(this, &EditScene::showDetails));
    details->setEnabled(hasDetails);
    auto automatic =
        MenuItem::create(isMain ? "Edit/AutoEditButtonMain.png" : "Edit/AutoEditButtonNormal.png",
                         bind(this, &EditScene::chooseCriterion));
    // The main party's says so, and does nothing.
    auto main =
        MenuItem::create(Sprite::create(isMain ? "Edit/MainButtonExists.png" : "Edit/MainButtonOn.png"),
                         nullptr, Sprite::create("Edit/MainButtonOff.png"),
                         isMain ? MenuItem::Callback() : bind(this, &EditScene::makeMain));
    // Stays enabled for the main party, though its callback is empty, so that it keeps its own
    // picture instead of the disabled one.
    main->setEnabled(isMain || isWhole);

    // The corner moves right by each width and a gap of 6: buttons 60 and 80 wide get their
    // middles at 46 and 122.
    Point corner{16, 8};
    for (MenuItem* button : {details.get(), automatic.get(), main.get()}) {
        button->setPosition(corner.x + button->width() / 2, corner.y + button->height() / 2);
        corner.x += button->width() + 6;
    }
    return Menu::create({std::move(details), std::move(automatic), std::move(main)});
}

// A selected place opens the party's members, to be leafed through from there; otherwise all owned
// characters are opened at the chosen one, whose position in the list is looked up by its id.
void EditScene::showDetails()
{
    if (m_parties.place() != PartyEdit::None)
        return openDetails(m_parties.members(), static_cast<size_t>(m_parties.place()));
    const std::vector<_DetailData> charas = ownedCharas();
    const auto chosen = std::ranges::find(charas, m_parties.chara(), idOf<_DetailData>);
    openDetails(charas, static_cast<size_t>(chosen - charas.begin()));
}

// The choice is not returned here: askForMembers() takes it from DrumrollLib afterwards.
void EditScene::chooseCriterion()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    StillScene::push<DrumrollAuto>(*this, DrumrollLib::Auto::Edit);
    once(&EditScene::askForMembers);
}

// Both answers form the party; only the back key does not.
void EditScene::askForMembers()
{
    // 0 means that no criterion was chosen, and nothing is asked.
    const int8_t criterion = DrumrollLib::takeAuto(DrumrollLib::Auto::Edit);
    if (!criterion) return;
    // Makes the callback for one answer. It copies its values, since it runs long after this
    // method has returned. "No" spares the characters on expeditions and sends where_flg 1, "Yes"
    // sends 0.
    const auto form = [this, criterion](bool sparesExpeditions) {
        return [=, this](Popup& popup) { formParty(popup, criterion, sparesExpeditions); };
    };
    const std::string& charas = define().DEF_NAME_CHARA;
    showPopup(*this,
              {.lines = {fill("要將編成在探索隊的%s解除\n進行自動編成嗎？", charas),
                         {fill("※%s正在進行探索，無法進行解除動作", charas), 14, Red}},
               .buttons = {{"Popup/Button/No.png", form(true)}, {"Popup/Button/Yes.png", form(false)}}});
}

// What it brings takes the place of the party's own draft, or that would undo it when it is sent.
void EditScene::formParty(Layer& popup, int8_t criterion, bool sparesExpeditions)
{
    const int32_t party_id = m_parties.party().party_id;
    change(
        popup,
        {.path = "edit/set_auto.php",
         .keys = {{"party_id", party_id}, {"auto_flg", criterion}, {"where_flg", sparesExpeditions ? 1 : 0}},
         .parts = {"user_party", "user_explore"},
         .read = [party_id](const Dictionary& reply) {
             const Dictionary& parties = reply.dictionary("user_party");
             // Without a draft there is nothing to replace and the reading has succeeded;
             // otherwise the result of writing decides.
             return !PartyLib::isTempFile() ||
                    PartyLib::writeTempData(PartyLib::setPartyData(parties, party_id));
         }});
}

void EditScene::makeMain()
{
    const _PartyData& party = m_parties.party();
    Dictionary keys{{"party_id", party.party_id}};
    // The keys count from 1: chara_uid[0] goes out as chara_uid1. The button is enabled only for
    // whole parties here, so no place is empty.
    for (size_t i = 0; i < party.chara_uid.size(); ++i)
        keys.set(fill("chara_uid%d", i + 1), party.chara_uid[i]);
    change(*this, {"edit/set_main.php", std::move(keys), {"user_party"}});
}

// When the answer is lost, the server may have another party than the one that is shown. That one is kept as
// a draft, and sending it brings both together.
void EditScene::change(Layer& caller, Request request)
{
    // Connect keeps the encrypted bytes until an answer has been heard and sends the same ones for
    // an equal path and body.
    request.mayRepeat = true;
    // giveUp holds a copy of the party as it was when asked, whatever m_parties shows later.
    ask(caller, {.request = std::move(request),
                 .next = Next::toRoot(),
                 .giveUp = [party = m_parties.party()](Layer&, const Dictionary&) {
                     // Once the server has been heard, its answer stands and no draft is written.
                     // Both cases end at the root.
                     if (!Connect::get().hasHeard()) PartyLib::writeTempData(party);
                     Director::get().popToRoot();
                 }});
    once(&EditScene::showParties);
}

void EditScene::showParties()
{
    // Read before the redraw, which draws from m_parties.
    m_parties.read();
    refresh();
}

// Home, once the server knows what was changed.
void EditScene::goBack()
{
    sendPartyDraft(*this);
    // goHome() calls the base class's goBack(); this one would send the draft again.
    once(&EditScene::goHome);
}
