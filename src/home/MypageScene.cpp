/*
 * Builds the home screen: the main party on a panel, a row of buttons above and one below it, and
 * a banner under the ribbon. The constructor makes the panel and its menu first, since the rows
 * and the members' icons are added to them. Buttons go through addButton, which plays the sound
 * before the action. The public constructors also add a MypageArrival, which shows what is new;
 * the one for derived classes takes their banner and leaves that out.
 */
#include "home/MypageScene.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "home/InductionIconLib.h"
#include "home/InfoTapLayerColorLib.h"
#include "home/MypageArrival.h"
#include "records/chara/ArousalLib.h"
#include "records/chara/PartyLib.h"
#include "records/chara/PowerupLib.h"
#include "records/home/MissionLib.h"
#include "records/home/PresentBoxLib.h"
#include "records/quest/ExploreLib.h"
#include "ui/animations/CharaAnimLib.h"
#include "ui/EventScreens.h"
#include "ui/LayoutLib.h"
#include "ui/MainMusic.h"
#include "ui/NoticeIconLib.h"
#include "ui/party/PartyDrafts.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/WaitSceneChange.h"

namespace {

// In front of the party.
constexpr int LeaderZ = 6, MenuZ = 20;
// From this many on, the badge on the present box bounces.
constexpr int64_t ManyGifts = 150;
constexpr Point Growth{1.2f, 1.2f}, SmallGrowth{1.1f, 1.1f};

// Where the members of the party stand, from the upper edge of the panel. The tall screen has them higher.
constexpr struct {
    // y is negative, as it counts down from the panel's upper edge, and it is stretched with the
    // screen's ratio. The last number is added unstretched, on tall screens alone.
    float x;
    float y;
    float scale;
    float higher;
} Places[] = {{50, -116, 1, 30}, {137, -162, 0.7f, 48}, {207, -162, 0.7f, 48}, {277, -162, 0.7f, 48}};

// An entry without a count gets no badge, while one with it is counted anew whenever home is
// built.
constexpr struct {
    const char* picture;
    Routes::Screen Routes::*screen;
    Point growth;
    // What a badge on it tells.
    int (*count)() = nullptr;
} LowerRow[] = {
    {"Mypage/EditButton.png", &Routes::partyEdit, Growth},
    {"Mypage/CharaListButton.png", &Routes::charaList, Growth},
    {"Mypage/PowerupButton.png", &Routes::powerupSelect, Growth},
    {"Mypage/SaleButton.png", &Routes::charaSale, Growth},
    {"Mypage/ExploreButton.png", &Routes::explore, SmallGrowth, ExploreLib::getClearNum},
    {"Mypage/CharaStory.png", &Routes::charaStories, SmallGrowth},
};

bool isTall()
{
    return Base::getRatio().height > 1;
}

RefPtr<Node> makeBadge(int64_t count, bool bounces)
{
    return NoticeIconLib::create(count, NoticeIconLib::Look::Pink, bounces);
}

RefPtr<Sprite> withCount(const std::string& picture, int64_t count, bool bounces)
{
    auto button = Sprite::create(picture);
    auto badge = makeBadge(count, bounces);
    // The badge's top is level with the button's: at heights of 60 and 20 its middle lies at 50.
    Point corner{10, button->height() - badge->height() / 2};
    placeMiddle(*button, std::move(badge), corner);
    return button;
}

bool canBreakLimit(const _CharaData& chara)
{
    // Both are needed. With a maximum of 4 breaks, a character at its highest level with 3 behind
    // it qualifies, and one with 4 does not.
    return chara.lv >= chara.lv_max && chara.lv_limit_num < define().DEF_CHARA_LV_LIMIT_NUM;
}

}  // namespace

// The screen is complete before the arrival is added, which keeps a reference to it and opens its
// pop-ups over it.
MypageScene::MypageScene(bool isLogin, const _UserBattleIncentive& reward)
    : MypageScene(InfoTapLayerColorLib::create())
{
    addChild(make<MypageArrival>(*this, isLogin, reward));
}

MypageScene::MypageScene(RefPtr<Node> banner) : Screen("All/BG/Brown.png")
{
    addHeader();
    addFooter();
    float top = area().y + area().height;
    m_panel = addChild(Sprite::create("Mypage/BG.png"));
    // This puts the panel's upper edge 44 or 86 above the top of the area.
    m_panel->setPosition(width() / 2, top - m_panel->height() / 2 + (isTall() ? 44.0f : 86.0f));
    m_menu = m_panel->addChild(Menu::create(), MenuZ);
    addUpperRow();
    std::vector<_DetailData> party = PartyLib::readPartyCharaData(PartyLib::readMainPartyData());
    // The party must have at least as many entries as Places, since the index isn't checked. A
    // chara_id of 0 marks an empty slot, which leaves a gap and doesn't move the others up.
    for (size_t i = 0; i < std::size(Places); ++i)
        if (party[i].chara.chara_id) addMember(i, party[i]);

    Node* ribbon = m_panel->addChild(Sprite::create("Mypage/Ribbon.png"));
    ribbon->setScale(2 * width(), 1);
    // With a panel 800 high and a ribbon of 30 this gives 100 - 60 + 20 = 60, and the lower row
    // then lies at 80.
    ribbon->setPosition(m_panel->width() / 2, m_panel->height() / 8 - 2 * ribbon->height() + 20);
    addLowerRow(ribbon->position().y + 20);
    // Half way between the ribbon and the bottom menu.
    float ribbonY = m_panel->pointToWorld(ribbon->position()).y;
    // The banner belongs to the screen and the ribbon to the panel, hence the world position
    // above, which is right only once the panel has its place. From 100 to 200 the banner lies at
    // 152.
    placeMiddle(*this, std::move(banner), {width() / 2, (area().y + ribbonY) / 2 + 2});
    playMainMusic();
}

// The item comes back without a position, which the caller has to set.
MenuItem* MypageScene::addButton(RefPtr<Node> picture, Point growth, std::function<void()> open)
{
    return m_menu->addChild(MenuItem::create(std::move(picture),
                                             bind(this,
                                                  [open = std::move(open)] {
                                                      Sound::playEffect("SE/All/MenuSelect.wav");
                                                      open();
                                                  }),
                                             growth));
}

// From the right.
void MypageScene::addUpperRow()
{
    auto gifts = static_cast<int64_t>(PresentBoxLib::readAllData().size());
    float y = m_panel->height() - (isTall() ? 77.0f : 114.0f);
    MenuItem* gift = addButton(withCount("Mypage/PresentBoxButton.png", gifts, gifts >= ManyGifts),
                               SmallGrowth, [this] { changeTo(routes().presentBox()); });
    // The row is built leftwards, each button placed from the one before. On a width of 320, a
    // gift button 60 wide lies at 290 and the mission button at 230.
    gift->setPosition(width() - gift->width() / 2, y);
    MenuItem* mission = addButton(withCount("Mypage/MissionButton.png", MissionLib::sumRewardCnt(), false),
                                  SmallGrowth, [this] { changeTo(routes().mission()); });
    mission->setPosition(gift->position().x - gift->width(), y);
    MenuItem* notices = addButton(Sprite::create("Mypage/InfoButton.png"), Growth,
                                  [this] { Director::get().push(routes().info(*this, 0)); });
    // The notices are pushed over home, which stays beneath them, unlike the screens reached with
    // changeTo.
    notices->setPosition(mission->position().x - mission->width(), y);

    _EventData event = EventLib::readData();
    // An id below 1 means that no event is on. The banner comes last, so returning here drops
    // nothing else.
    if (event.event_id < 1) return;
    MenuItem* banner = addButton(Sprite::create(EventLib::getEventTopBannerPath(event.event_id)), Growth,
                                 [this, kind = event.kind] {
                                     // Without a screen for this kind of event a tap leaves the
                                     // player at home.
                                     if (auto top = EventLib::makeTopScene(kind)) changeTo(std::move(top));
                                 });
    // The banner's width differs from the buttons', so half of each is taken: at 60 and 100 they
    // lie 80 apart.
    banner->setPosition(notices->position().x - (notices->width() + banner->width()) / 2, y + 10);
}

void MypageScene::addLowerRow(float y)
{
    constexpr float Gap = 2;
    float x = 0;
    for (auto& [picture, screen, growth, count] : LowerRow) {
        auto face = Sprite::create(picture);
        if (count) placeMiddle(*face, makeBadge(count(), true), {face->width() - 8, face->height() - 10});
        MenuItem* button = addButton(std::move(face), growth, [this, screen] {
            // Expeditions need parties that the server knows, so unsent drafts take the way
            // through sendPartiesFirst.
            if (screen == &Routes::explore && PartyLib::isTempFile()) return sendPartiesFirst();
            changeTo((routes().*screen)());
        });
        // An x of 0 marks the first button, whose width stands for all six. On a width of 320 with
        // buttons of 50 the row begins at 2, the first middle lies at 27 and the next button
        // begins at 54.
        if (x == 0) {
            x = (width() - 6 * button->width() - 16) / 2;
            m_partyButton = button;
        }
        button->setPosition(x + button->width() / 2, y);
        x += button->width() + Gap;
    }
}

// Nobody leaves who was put into a party that the server has not heard of.
void MypageScene::sendPartiesFirst()
{
    sendPartyDraft(*this);
    once(&MypageScene::showExpeditions);
}

void MypageScene::showExpeditions()
{
    // The drafts are looked for again after the sending. If they are still there, the player stays
    // at home.
    if (!PartyLib::isTempFile()) changeTo(routes().explore());
}

void MypageScene::addMember(size_t index, const _DetailData& member)
{
    const auto& place = Places[index];
    const auto& [chara, weapon] = member;
    auto figure =
        CharaAnimLib::create(chara.motion_id, chara.chara_id, weapon.weapon_id, 0, 0, nullptr, place.scale);
    // The figure hangs from its upper edge, so a smaller one ends higher up and seems to stand
    // further back.
    float middle = upperEdge(index) - figure->height() / 2;
    // Where the leader's feet are.
    float ground = upperEdge(0) - figure->height() / place.scale + 8;
    auto plate = Sprite::create("Mypage/Leader.png");
    // Dividing by the scale above undoes the shrinking: a figure 70 high at 0.7 counts as 100,
    // like a leader of 100 at 1. Figures of equal full height thus have their icons in one line.
    float iconY = ground - 0.35f * plate->height();
    if (index == 0)
        placeMiddle(*m_panel, std::move(plate), {place.x, ground})->setZ(LeaderZ);
    else
        placeMiddle(*m_panel, Sprite::create("Mypage/Stand.png"), {place.x, middle - 55});
    figure->setPosition(place.x, middle);
    // One after another, so that they don't all blink at once.
    figure->playSection(CharaAnimLib::Stand, true);
    // The figure holds its first pose until its turn: the leader goes on at once, the fourth
    // member after 1.2 seconds.
    figure->pause();
    figure->run(Actions::sequence({Actions::delay(0.4f * static_cast<float>(index)),
                                   Actions::call([figure = figure.get()](Node*) { figure->resume(); })}));
    // The depths run from 5 for the leader down to 2, so those in front cover those behind. The
    // leader's plate at 6 and the menu at 20 lie over them.
    m_panel->addChild(std::move(figure), 5 - static_cast<int>(index));

    // A member gets one icon at most, and the limit break goes before the awakening.
    if (canBreakLimit(chara))
        addReadiness(LimitBreak, chara, {place.x, iconY});
    else if (ArousalLib::arousalReleaseCheck(chara))
        addReadiness(Awakening, chara, {place.x, iconY});
}

struct MypageScene::Readiness {
    InductionIconLib::Kind icon;
    const char* title;
    const char* text;
    const char* note;
    const char* button;
    Routes::Screen Routes::*target;
    // The target begins with the character remembered here.
    bool (*remember)(uint32_t u_id);
};

const MypageScene::Readiness MypageScene::LimitBreak = {
    InductionIconLib::Kind::LimitBreak,
    "限界突破",
    "角色已達到成長的界限\n使用相同的角色當作素材\n可將成長的界限再向上提升",
    "※界限突破最多還可進行%d次",
    "Mypage/LimitOver.png",
    &Routes::powerup,
    PowerupLib::writeBaseCharaUid,
};
const MypageScene::Readiness MypageScene::Awakening = {
    InductionIconLib::Kind::Awakening,
    PopupLib::Check,
    "角色已達到可覺醒的等級\n覺醒會獲得新的能力，\n可以再變得更強",
    "※覺醒需要專用的素材",
    "Mypage/Awaking.png",
    &Routes::arousal,
    ArousalLib::writeBaseCharaUid,
};

void MypageScene::addReadiness(const Readiness& readiness, const _CharaData& chara, Point place)
{
    // With a maximum of 4 and one break done, 3 are left. The awakening's note has no place for
    // the number.
    const int breaksLeft = define().DEF_CHARA_LV_LIMIT_NUM - chara.lv_limit_num;
    // The id is copied because chara refers to a party that is gone once the constructor ends. The
    // readiness may be held by reference, as both are static.
    const auto open = [this, &readiness, breaksLeft, u_id = chara.u_id] {
        // A new face is made for each tap, since the pop-up takes it over.
        auto face = LayoutLib::makeWindow(LayoutLib::Window::Gold, Size{240, 30});
        placeMiddle(*face, Sprite::create(readiness.button), face->contentSize().middle());
        const PopupAction go = [&readiness, u_id](Popup& popup) {
            // This has to come before the target is made, which reads the remembered character.
            readiness.remember(u_id);
            WaitSceneChange::change(popup, (routes().*readiness.target)());
        };
        showPopup(*this,
                  {.frame = PopupLib::makeTitledFrame(readiness.title),
                   .lines = {readiness.text, {fill(readiness.note, breaksLeft), 14, Red}},
                   .buttons = {{std::move(face), go, "SE/All/MenuSelect.wav"}, {"Popup/Button/Close.png"}}});
    };
    addButton(InductionIconLib::create(readiness.icon), SmallGrowth, open)->setPosition(place);
}

float MypageScene::upperEdge(size_t index) const
{
    // On a panel 500 high with a ratio of 1.2 the leader's edge lies at 500 - 139.2 + 30 = 390.8;
    // with a ratio of 1 it lies at 384.
    const auto& place = Places[index];
    return m_panel->height() + place.y * Base::getRatio().height + (isTall() ? place.higher : 0);
}

void MypageScene::leave()
{
    Director::get().push(routes().quit(*this));
}
