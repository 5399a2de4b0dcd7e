/*
 * Lets the player leaf through the parties and starts the battle with the one shown. Each party
 * becomes an entry with the helper's leader appended and is drawn as one page; the index of the
 * page shown picks the entry for the start button and for the start itself. On a start, a party
 * draft is sent first and the screen opens anew. Otherwise the action points decide between the
 * battle and the screen for healing them. What has been chosen travels on in m_choice.
 */
#include "quest/QuestPartyScene.h"

#include <algorithm>

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/KeypadLayer.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/Random.h"
#include "quest/QuestRankingScene.h"
#include "records/battle/BattleLib.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/lists/SlidingPages.h"
#include "ui/party/PartyDrafts.h"
#include "ui/party/PartyPanel.h"
#include "ui/party/PartyPlaces.h"
#include "ui/Place.h"
#include "ui/results/BattleResultValueWindowLib.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

constexpr float Gap = 8;
// Where a flick may not begin, below the upper edge of the panels.
constexpr float FreeAtTop = 16;
// In front of the bottom menu.
constexpr int ShieldPriority = -300;

// The members' thumbnails, by their lower-left corners; the helper stands below the last of the party.
constexpr Point Places[] = {{28, 95}, {102, 95}, {169, 95}, {236, 95}, {236, 30}};

void addSkill(Node& panel, const std::string& text, Color color, float y)
{
    auto icon = Sprite::create("All/Icon/LeaderSkill.png");
    // The text begins 4 after the icon and may run up to 230, however wide the icon is: an icon 20
    // wide gives an x of 40 and leaves 190 for the text.
    const float x = 26 + icon->width() / 2 + 4;
    placeMiddle(panel, std::move(icon), {26, y});
    auto label = makeText(text, 8, color, {230 - x, 0}, Align::Left);
    // The text may wrap, so its height is known only once the label is made. Half of it centres
    // the label on the icon, and it has to be read before the move.
    const float half = label->height() / 2;
    placeCorner(panel, std::move(label), {x, y - half});
}

}  // namespace

bool QuestPartyScene::Entry::isComplete() const
{
    // Looks at the party's own places only, so the helper never makes up for a gap.
    return std::ranges::all_of(party.chara_uid, [](uint32_t u_id) { return u_id != 0; });
}

QuestPartyScene::QuestPartyScene(const QuestChoice& choice)
    : m_choice(choice),
      m_terms(readStageTerms(choice)),
      m_helper(QuestLib::readHelpUser(static_cast<int32_t>(choice.helper_id)))
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "QuestLabel.png", Align::Left);
    takeFromTop(Gap);

    const std::vector<_PartyData> parties = PartyLib::readPartyAllData();
    // The loop below uses one index for both lists, so there must be a list of members for each
    // party, in the same order.
    auto members = PartyLib::readPartyAllCharaData(parties, CharaLib::readData(), WeaponLib::readData());
    // The main party, unless one was chosen before the screen opened anew.
    size_t shown = 0;
    for (size_t i = 0; i < parties.size(); ++i) {
        // A party chosen earlier goes before the main one. If none matches, shown stays 0 and the
        // first party appears.
        if (choice.party_id ? parties[i].party_id == choice.party_id : parties[i].main_flg == 1) shown = i;
        // The helper has to come last, as the last of the Places is his, and each panel reads one
        // member for every place.
        members[i].push_back(m_helper.leader);
        m_entries.push_back({parties[i], std::move(members[i])});
    }

    // Made only to learn its height, which the pages need before any panel exists.
    const float height = Sprite::create("Quest/Party/NormalFrame.png")->height();
    auto pages = SlidingPages::create(height, m_entries.size(), shown,
                                      [this](size_t index) { return makePanel(m_entries[index]); });
    m_pages = pages.get();
    // With panels 300 high, flicks count from the lower edge up to 284.
    m_pages->setFlickArea({0, 0, width(), height - FreeAtTop});
    // With partyLock the player cannot leaf to another party, so the one shown first is the one
    // that fights.
    m_pages->setLeafing(!m_choice.partyLock);
    m_pages->setOnArrival(bind(this, &QuestPartyScene::showStart));
    auto start =
        MenuItem::create(Sprite::create("All/Button/StartOn.png"), nullptr,
                         Sprite::create("All/Button/StartOff.png"), bind(this, &QuestPartyScene::start));
    // Only plain pointers are kept, because the blocks take over both the pages and the button.
    m_start = start.get();

    std::vector<Block> blocks{std::move(pages)};
    // Kinds numbered above the normal one get neither a best time nor the button for the ranking
    // beside it.
    if (m_choice.kind <= define().DEF_QUEST_KIND_NORMAL) blocks.emplace_back(makeBestTime());
    blocks.emplace_back(std::move(start));
    if (m_terms.limitsRevivals()) blocks.emplace_back(makeRevivalNote());
    addPage(blocks, Gap);
    // Sets the button for the page shown first; after that, each arrival at a page does so.
    showStart();
}

RefPtr<Node> QuestPartyScene::makePanel(const Entry& entry)
{
    auto panel = Sprite::create(entry.party.main_flg == 1 ? "Quest/Party/MainFrame.png"
                                                          : "Quest/Party/NormalFrame.png");
    PartyLib::addNumber(*panel, entry.party.party_id);
    for (size_t index = 0; index < std::size(Places); ++index)
        placeCorner(*panel, makeMember(entry, index), Places[index]);
    PartyLib::addTotals(*panel, entry.members, 9, false);

    // The first member is the leader. The skill of the helper's leader is shown only if he is a
    // friend; otherwise a note in red takes its place.
    addSkill(*panel, entry.members.front().chara.pas_skill_detail, Black, 68);
    if (m_helper.friend_flg)
        addSkill(*panel, m_helper.leader.chara.pas_skill_detail, Black, 45);
    else
        addSkill(*panel, "※非好友無法使用領隊技能", Red, 45);
    return panel;
}

RefPtr<Node> QuestPartyScene::makeMember(const Entry& entry, size_t index)
{
    const _CharaData& chara = entry.members[index].chara;
    // The callback refers to the entry itself and not to a copy. Therefore m_entries must not grow
    // or shrink once panels exist, or the reference would dangle.
    auto button = MenuItem::create(CharaLib::makeThum(chara),
                                   bind(this, [this, &entry, index] { showDetails(entry, index); }));
    // An empty place has a chara_id of 0 and has no details to open.
    button->setEnabled(chara.chara_id);
    return Block(std::move(button)).node;
}

void QuestPartyScene::showDetails(const Entry& entry, size_t index)
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    Director::get().push(makeDetailsOf(entry.members, index, true));
}

RefPtr<Node> QuestPartyScene::makeBestTime()
{
    const float height = Sprite::create("Battle/Value/TimeBG.png")->height();
    auto bar = Sprite::create("Battle/Value/TimeBG.png", {0, 0, width(), height});
    const Point middle = bar->contentSize().middle();
    Node* papers = placeMiddle(*bar, Sprite::create("Quest/Stage/Papers.png"), middle + Point{24, 8});
    // For a stage without a stored result the papers stay blank and no time is shown.
    if (const auto best = BattleLib::readBattleResultStageData(static_cast<int32_t>(m_choice.stage_id))) {
        auto rank = BattleResultValueWindowLib::makeRankIcon(best->rank);
        rank->setScale(0.4f);
        placeMiddle(*papers, std::move(rank), papers->contentSize().middle());
        auto time = BattleResultValueWindowLib::createBigTimeLayer(*best);
        // Centres the time between the bar's left edge and the papers. With a middle of 200 and
        // papers 60 wide, these begin at 194 and the time is centred at 97.
        const float x = (middle.x + 24 - papers->width() / 2) / 2;
        placeMiddle(*bar, std::move(time), {x, middle.y});
    }

    auto label = Sprite::create("Battle/Value/Ranking.png");
    const Size size = label->contentSize();
    auto face = LayoutLib::makeWindow(LayoutLib::Window::Blue, Size{size.width + 40, size.height + 15});
    placeMiddle(*face, std::move(label), face->contentSize().middle());
    // Half its width from the right edge, so that the button ends flush with the screen.
    const float x = width() - face->width() / 2;
    placeButton(*bar,
                MenuItem::create(std::move(face),
                                 bind(this, [this] { Director::get().replace(stageRanking(m_choice)); })),
                {x, middle.y + 4});
    return bar;
}

RefPtr<Node> QuestPartyScene::makeRevivalNote() const
{
    constexpr float Size = 12;
    // A limit of 0 is worded as a ban, any other as a number of chances.
    const int limit = m_terms.revival_max;
    auto lines = makeColumn(
        {{"此活動有設定復活次數限制", Size},
         makeTextLine({{limit ? fill("%d 次", limit) : "禁止", Red}, {limit ? "復活機會" : "復活", Black}},
                      Size)},
        0);
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownLong);
    placeMiddle(*window, std::move(lines), window->contentSize().middle());
    // The window begins behind the icon's middle.
    auto icon = Sprite::create("Shop/RevivalIcon.png");
    icon->setZ(1);
    // A negative gap draws the window back under the icon: one 40 wide gives -20. It is worked out
    // first, since the next line moves the icon away.
    const float overlap = -icon->width() / 2;
    return sideBySide({std::move(icon), std::move(window)}, overlap);
}

void QuestPartyScene::showStart()
{
    // The check for emptiness has to come first, as without parties there is no entry to look up.
    m_start->setEnabled(!m_entries.empty() && m_entries[m_pages->shown()].isComplete());
}

// A press is dropped while the pages slide or during the first half second, and the button stays
// on for the next one. Past that point the button goes off at once, so that a second press cannot
// start anything twice.
void QuestPartyScene::start()
{
    // Who taps twice on a helper has not seen the party yet.
    if (m_pages->isSliding() || !Base::checkClockOver(m_openedAt, 0.5f)) return;
    m_start->setEnabled(false);
    Sound::playEffect("SE/All/ContentDecision.wav");
    // Stored before the ways part, because each of them hands m_choice on. When the screen opens
    // anew, its constructor finds the same party by this id.
    m_choice.party_id = static_cast<int8_t>(m_entries[m_pages->shown()].party.party_id);
    // The server may have another party than the one that is shown. Nobody fights unseen.
    if (PartyLib::isTempFile()) {
        // This press ends here without a battle; the player sees the party again and has to start
        // once more.
        sendPartyDraft(*this);
        return once(&QuestPartyScene::showAnew);
    }
    const _UserStatus status = UserLib::readStatusData();
    // For a stage that costs 30, a player with 30 points goes to battle. One with 12 is offered
    // healing, provided that his maximum can hold the cost.
    if (UserLib::actAfterRecoveryNum(status) >= m_terms.act) {
        // Nothing else acts until the battle.
        auto shield = addChild(Layer::create());
        shield->setTouchPriority(ShieldPriority);
        shield->setTouchEnabled(true);
        KeypadLayer::addCallbackFuncNull(shield);
        // Leaving waits for 0.3 seconds, and the shield bridges that time.
        once(&QuestPartyScene::leaveForBattle, 0.3f);
    } else if (status.act_max >= m_terms.act) {
        Director::get().push(routes().actHeal(*this, m_choice));
        // No battle has begun, so the button has to work again when the player returns from
        // healing.
        m_start->setEnabled(true);
    }
}

void QuestPartyScene::showAnew()
{
    // Opens a new screen instead of refreshing this one, so that entries, panels and the
    // references between them are all built from the current records.
    Director::get().replace(routes().partyChoice(m_choice));
}

void QuestPartyScene::leaveForBattle()
{
    Sound::playEffect(fill("Voice/Quest/Start%d.wav", Random::between(1, 2)));
    Director::get().replace(routes().battle(m_choice));
}

void QuestPartyScene::goBack()
{
    // The choice still holds the old helper, but the next tap there overwrites him.
    Director::get().replace(routes().helperChoice(m_choice));
}
