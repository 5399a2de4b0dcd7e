/*
 * Leafs through the records in m_pairs as sliding pages and keeps the nodes around them in step.
 * m_pairs, m_view and m_showsProfile are the state. showChara() rebuilds the panel, box and icons
 * from them, and applyView() shows or hides what the view calls for. Taps on the panel change the
 * state and then call showChara(). Lock changes are made in m_pairs at once and gathered in
 * m_locks, which both ways out of the scene send before they leave.
 */
#include "chara/CharaDetailScene.h"

#include "chara/CharaDetailFrameLib.h"
#include "chara/CharaDetailImageLib.h"
#include "core/Base.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/party/PartyDrafts.h"
#include "ui/Place.h"
#include "ui/requests/Ask.h"
#include "ui/Text.h"

// The order matters: showChara() reads pages()->shown() and ends in applyView(), which uses
// m_image and m_motions, so the pages and the motion buttons have to be there before it is called.
CharaDetailScene::CharaDetailScene(size_t index, std::vector<_DetailData> pairs, Use use)
    : DetailScreen(use == Use::Book ? "PictureBookCharaLabel.png" : "CharaDetailLabel.png"),
      m_pairs(std::move(pairs)),
      m_use(use)
{
    addPages(m_pairs.size(), index, [this](size_t shown) { return makePage(shown); });
    // Departure only applies the view again; the panel, box and icons are rebuilt for the new
    // record on arrival.
    pages()->setOnDeparture([this] { applyView(); });
    pages()->setOnArrival([this] { showChara(); });

    const Size gap = Base::getRatio() * 4;
    // The method is called on whatever m_image is at the moment of the tap, so one pair of buttons
    // serves the pages one after another.
    const auto makeButton = [this](const char* picture, const char* sign,
                                   void (CharaDetailImageLib::*pressed)()) {
        auto face = Sprite::create(picture);
        placeMiddle(*face, makeText(sign, 13, White), face->contentSize().middle());
        return MenuItem::create(std::move(face), bind(this, [this, pressed] { (m_image->*pressed)(); }));
    };
    auto next = makeButton("All/Icon/UnreadGreen.png", "動", &CharaDetailImageLib::changeMotion);
    auto reset = makeButton("All/Icon/UnreadPink.png", "停", &CharaDetailImageLib::resetMotion);
    // Both are placed before they are moved into the menu, and reset takes its height from next.
    next->setPosition(width() - next->width() - gap.width, next->height() + gap.height);
    reset->setPosition(reset->width() + gap.width, next->position().y);
    m_motions = addChild(Menu::create({std::move(next), std::move(reset)}));
    showChara();

    auto view = MenuItem::create("Chara/ViewChange.png", bind(this, [this] {
                                     Sound::playEffect("SE/All/ContentSelect.wav");
                                     changeView();
                                 }));
    // Worked out ahead of the call below, which moves view away. box() has been filled by
    // showChara() above.
    const float viewX = width() / 2 + view->width() / 2 - 8;
    placeButton(*this, std::move(view), {viewX, box()->position().y});
    // An empty node of the stage's size draws nothing and only gives the menu item its area for
    // taps.
    auto stageFace = Node::create();
    stageFace->setContentSize(stage().size());
    // In the pages, whose flicks are no taps.
    placeButton(*pages(),
                MenuItem::create(std::move(stageFace), bind(this, &CharaDetailScene::changeView), {1, 1}),
                stage().middle() - Point{0, pages()->position().y})
        ->parent()
        ->setZ(-1);
}

// m_image does not own the page; the caller does, through the returned pointer. A character
// without a portrait sets m_view itself back to Moving, so after leafing from a portrait to such a
// one, the pages made next open moving as well.
RefPtr<Node> CharaDetailScene::makePage(size_t index)
{
    auto image = CharaDetailImageLib::create(m_pairs[index]);
    m_image = image.get();
    if (!image->hasPortrait()) m_view = View::Moving;
    image->showPortrait(m_view == View::Portrait);
    return image;
}

// All but the picture.
void CharaDetailScene::showChara()
{
    const auto& [chara, weapon] = shown();
    const bool isBook = m_use == Use::Book, isOwn = m_use == Use::Own;
    // A lambda, so that no status frame is built while the profile is shown. Only Use::Own gets a
    // callback for the weapon.
    const auto makeStatus = [&] {
        if (isBook) return CharaDetailFrameLib::makeStatusFrameBook(chara);
        return CharaDetailFrameLib::makeStatusFrame(
            shown(), isOwn ? bind(this, &CharaDetailScene::changeWeapon) : MenuItem::Callback());
    };
    // First of all, because the buttons added below are placed on panel().
    showPanel(m_showsProfile ? CharaDetailFrameLib::makeProfileFrame(chara) : makeStatus(), chara.name,
              chara.rare_id);
    addPanelButton(Sprite::create(m_showsProfile ? "Chara/Status.png" : "Chara/Profile.png"), Align::Right,
                   &CharaDetailScene::switchFrame);
    if (isOwn) addLock(chara.lock_flg > 0);

    // Pages count from 0, the box from 1: the first of 12 shows 1 and 12. The book shows the
    // character's book_id instead.
    showBox(isBook ? NumberLib::makeBlackNoBox(chara.book_id)
                   : NumberLib::makeBlackBox(NumberLib::CharaBox, static_cast<int64_t>(pages()->shown()) + 1,
                                             static_cast<int64_t>(m_pairs.size())));
    // The old icons have to go before the pointer is overwritten, or they would stay beneath the
    // new ones. On the first call it is still null.
    removeChild(m_abilities);
    m_abilities = placeMiddle(*this, AbilityIconLib::create(chara), box()->position() + Point{10, -50});
    // Last, because the panel and icons made above know nothing of m_view yet.
    applyView();
}

void CharaDetailScene::addPanelButton(RefPtr<Node> face, Align side, void (CharaDetailScene::*pressed)())
{
    // Taps are dropped while the pages slide: the panel is rebuilt only on arrival and may not
    // belong to the record that shown() gives meanwhile.
    auto button = MenuItem::create(std::move(face), bind(this, [this, pressed] {
                                       if (pages()->isSliding()) return;
                                       Sound::playEffect("SE/All/ContentSelect.wav");
                                       (this->*pressed)();
                                   }));
    // Measured from the left edge and mirrored for the right one: on a width of 320, a button 60
    // wide stands at 34 or at 286.
    const float x = button->width() / 2 + 4 * Base::getRatio().width;
    placeButton(*panel(), std::move(button), {side == Align::Left ? x : width() - x, starsY()});
}

// CharaLockOff.png goes with a character that is locked, and only then is the lock mark added.
void CharaDetailScene::addLock(bool isLocked)
{
    auto face = LayoutLib::makeWindow(LayoutLib::Window::Cream, Pixels{180, 50});
    placeMiddle(*face, Sprite::create(isLocked ? "Chara/CharaLockOff.png" : "Chara/CharaLockOn.png"),
                face->contentSize().middle());
    if (isLocked) {
        auto mark = Sprite::create("All/Icon/Lock.png");
        mark->setScale(0.8f);
        const float top = face->height();
        placeCorner(*face, std::move(mark), {0, top});
    }
    addPanelButton(std::move(face), Align::Left, &CharaDetailScene::toggleLock);
}

// Goes round Moving, Motions, Portrait, PortraitAlone and back to Moving. Without a portrait it
// goes to and fro between Moving and Motions.
void CharaDetailScene::changeView()
{
    if (pages()->isSliding()) return;
    switch (m_view) {
        case View::Moving:
            m_view = View::Motions;
            break;
        case View::Motions:
            m_view = m_image->hasPortrait() ? View::Portrait : View::Moving;
            break;
        case View::Portrait:
            m_view = View::PortraitAlone;
            break;
        case View::PortraitAlone:
            m_view = View::Moving;
            break;
    }
    applyView();
}

// Derives everything visible from m_view alone, so it can be called at any time once the nodes
// exist. Motions, for example, shows the circle and the motion buttons, hides the panel and the
// icons, and stops the leafing.
void CharaDetailScene::applyView()
{
    const bool isPortrait = m_view == View::Portrait || m_view == View::PortraitAlone;
    const bool isWhole = m_view == View::Moving || m_view == View::Portrait;
    m_image->showPortrait(isPortrait);
    circle()->setVisible(!isPortrait);
    m_motions->setVisible(m_view == View::Motions);
    panel()->setVisible(isWhole);
    m_abilities->setVisible(isWhole);
    pages()->setLeafing(isWhole);
}

void CharaDetailScene::switchFrame()
{
    m_showsProfile = !m_showsProfile;
    showChara();
}

void CharaDetailScene::toggleLock()
{
    _CharaData& chara = shown().chara;
    // Any value below 1 becomes 1, any other 0. The first tap on an unlocked character stores 1
    // under its u_id and the second erases that entry, so m_locks holds net changes only.
    chara.lock_flg = chara.lock_flg < 1;
    // Whoever is changed back is as the server knows it.
    if (!m_locks.erase(chara.u_id)) m_locks[chara.u_id] = chara.lock_flg;
    showChara();
}

// What follows a request waits until that has closed.
void CharaDetailScene::goBack()
{
    // The pop is a step of its own after sendLocks(), so this scene and m_locks are still there
    // while the request runs.
    run(Actions::sequence(
        {StillScene::step([this] { sendLocks(); }), Actions::call([](Node*) { Director::get().pop(); })}));
}

// The screen below goes with this one, so what a party editor has left to send is sent before.
void CharaDetailScene::changeWeapon()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    run(Actions::sequence(
        {StillScene::step([this] { sendLocks(); }), sendDrafts(*this), Actions::call([this](Node*) {
             // The ids are read when this step runs, after the locks and the drafts, not when the
             // weapon is tapped.
             changeTo(routes().weaponSelect(shown().weapon.u_id, shown().chara.u_id));
         })}));
}

void CharaDetailScene::sendLocks()
{
    // Nothing changed, or everything changed back: no request is made.
    if (m_locks.empty()) return;
    // One request carries all changes. It names the resulting flag for each u_id, not a toggle, so
    // a repeated one asks for the same state.
    ask(*this, {.request = {.path = "chara/set_lock.php",
                            .keys = {{"lock_data", writeMap(m_locks)}},
                            .parts = {"user_chara"},
                            .mayRepeat = true}});
}
