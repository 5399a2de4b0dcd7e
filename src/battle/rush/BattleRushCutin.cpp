/*
 * Plays one rush from the curtain to its result. The constructor sets the stage and starts the
 * cut-in; after that each step is started by the end of the one before: ready(), begin(), the
 * taps, finish(), then reward() or fail(). Both of these lead through end(), which books the turn
 * in the field's rush data, to showResult() and close(). A derived rush may replace begin(),
 * isEnough(), fail() and reward(), and then has to keep this chain going itself.
 */
#include "battle/rush/BattleRushCutin.h"

#include "battle/BattleExits.h"
#include "battle/BattlePausePopup.h"
#include "battle/rush/BattleRushCntLib.h"
#include "battle/rush/BattleRushCutinLib.h"
#include "battle/rush/BattleRushRedez.h"
#include "battle/rush/BattleRushTaps.h"
#include "battle/rush/BattleRushUseFrameLib.h"
#include "battle/rush/BattleRushZividuz.h"
#include "battle/rush/BattleRushZodedudo.h"
#include "battle/rush/BattleRushZodozad.h"
#include "battle/rush/BattleRushZudeve.h"
#include "battle/stage/BattleHeaderLib.h"
#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Random.h"
#include "ui/BattleBGLib.h"

namespace {

// The order in depth. The curtain covers everything below it, and AboveCurtain is where fail()
// lifts the bars so that they stay lit in the dark.
enum Height { Fighters = 30, Bars = 40, Counter = 41, Curtain = 50, AboveCurtain = 51 };

// One plain function for each character, so that the constant table in find() can hold its
// address.
template <class Chara>
RefPtr<BattleRushBaseLib> makeChara(const BattleRushFight::Loan& loan, BattleBGLib& ground)
{
    return make<Chara>(loan, ground);
}

}  // namespace

// What sets one rush character apart from another. The ids are pointers into _Define, as their
// values are known only at run time.
struct BattleRushCutin::Player {
    int16_t _Define::*id;
    RefPtr<BattleRushBaseLib> (*make)(const BattleRushFight::Loan& loan, BattleBGLib& ground);
    // Seconds in which a picture of the ground passes by; 0 where it stands still.
    float pace;
    // One of so many.
    const char* voice;
    int voices = 1;
    // Null where she brings none of it. With both null the constructor draws lots for her.
    int16_t _Define::*amount = nullptr;
    int16_t _Define::*treasure = nullptr;
};

// Null for a character who has no row, which is what isKnown() tells.
const BattleRushCutin::Player* BattleRushCutin::find(int rushChara)
{
    using D = _Define;
    static constexpr Player Players[] = {
        {&D::DEF_BATTLE_RUSH_CHARA_ZODEDUDO, makeChara<BattleRushZodedudo>, 1.5f, "Voice/Battle/Rush%d.wav",
         2, &D::DEF_BATTLE_RUSH_REWARD_CHARA_EXP, &D::DEF_BATTLE_RUSH_REWARD_FATE},
        {&D::DEF_BATTLE_RUSH_CHARA_REDEZ, makeChara<BattleRushRedez>, 0, "Voice/WeaponCreate/Start.wav", 1,
         &D::DEF_BATTLE_RUSH_REWARD_GOLD},
        {&D::DEF_BATTLE_RUSH_CHARA_ZUDEVE, makeChara<BattleRushZudeve>, 0.7f, "Voice/Battle/Rush3.wav", 1,
         nullptr, &D::DEF_BATTLE_RUSH_REWARD_FATE},
        {&D::DEF_BATTLE_RUSH_CHARA_ZIVIDUZ, makeChara<BattleRushZividuz>, 0.7f, "Voice/Battle/Rush4.wav", 1,
         nullptr, &D::DEF_BATTLE_RUSH_REWARD_BEAR},
        {&D::DEF_BATTLE_RUSH_CHARA_ZODOZAD, makeChara<BattleRushZodozad>, 0, "Voice/Battle/Rush5.wav"},
    };
    for (const Player& player : Players)
        if (define().*player.id == rushChara) return &player;
    return nullptr;
}

// The empty maker leaves the choice of the character to the table.
BattleRushCutin::BattleRushCutin(BattleField& field)
    : BattleRushCutin(field, {}, define().DEF_IMG_BG_ID_DIMENSION)
{
}

// The result of find() is used without a look, so isKnown() must have said yes for rush_chara
// before. The field is borrowed and has to outlive the rush.
BattleRushCutin::BattleRushCutin(BattleField& field, const Make& player, int32_t ground)
    : m_field(field), m_player(*find(field.data.rush.rush_chara))
{
    // Comes before the draw below, which decides what the rush can bring.
    Random::reseedFromClock();
    const _Define& d = define();
    const int rushChara = field.data.rush.rush_chara;
    const Point middle = contentSize().middle();
    if (m_player.amount) m_amount = d.*m_player.amount;
    if (m_player.treasure) m_treasure = d.*m_player.treasure;
    // Nobody knows before what she will bring.
    if (!m_player.amount && !m_player.treasure) {
        // One of three, and never two at once: 0 is gold, 1 a fate treasure, 2 a bear.
        const int draw = Random::below(3);
        m_amount = draw == 0 ? d.DEF_BATTLE_RUSH_REWARD_GOLD : 0;
        m_treasure = draw == 1   ? d.DEF_BATTLE_RUSH_REWARD_FATE
                     : draw == 2 ? d.DEF_BATTLE_RUSH_REWARD_BEAR
                                 : 0;
    }

    m_ground = addChild(make<BattleBGLib>(static_cast<uint8_t>(ground)));
    // The ground and the header stay hidden until the cut-in has ended and ready() shows them.
    m_ground->setVisible(false);
    m_chara = addChild(
        player ? player(*m_ground)
               : m_player.make({field.data.members, field.enemies(), field.data.motionFrames}, *m_ground),
        Fighters);
    m_header = addChild(BattleHeaderLib::create(field.treasures,
                                                [this] {
                                                    // Put together when the button is pressed, so the
                                                    // popup gets the battle as it stands then. A field
                                                    // without an effect gives an empty list.
                                                    StillScene::push<BattlePausePopup>(
                                                        *this, givenUpBattle(m_field.data),
                                                        m_field.effect ? m_field.effect->view
                                                                       : std::vector<FieldEffectViewData>());
                                                }),
                        Bars);
    m_header->setPosition(middle.x, height() - m_header->height() / 2);
    m_header->setVisible(false);
    m_bar = addChild(BattleRushUseFrameLib::create(rushChara), Bars);
    m_bar->setPosition(middle.x, m_bar->height() / 2);
    m_counter = addChild(BattleRushCntLib::create(), Counter);
    m_counter->setPosition(m_counter->width() / 2 + 4, height() - m_counter->height() + 45);
    m_taps = addChild(make<BattleRushTaps>(*m_bar, *m_counter,
                                           BattleRushTaps::Heard{[this](int taps) {
                                                                     // The sign is made further down, but this runs only
                                                                     // on a tap. It stops blinking as soon as the player
                                                                     // has begun.
                                                                     m_sign->stop();
                                                                     m_chara->tapProc(taps);
                                                                     // Each tap asks for the treasure until one gets it,
                                                                     // and then it is kept for the rest of the rush.
                                                                     // Whether this rush has a treasure to give is looked
                                                                     // at in reward().
                                                                     if (!m_hasTreasure)
                                                                         m_hasTreasure =
                                                                             BattleLib::getRushTreasure();
                                                                 },
                                                                 [this] { finish(); }}));
    m_sign = addChild(BattleEffectLib::create(BattleEffectLib::Kind::RushSign), Counter);
    m_sign->setPosition(middle.x, m_bar->height() + m_sign->height());
    if (m_treasure) {
        m_star = addChild(BattleEffectLib::create(BattleEffectLib::Kind::RushTreasure), Bars);
        // All but the bear show the picture of fate.
        m_star->replacePicture("RushFate_61x60.png", m_treasure == d.DEF_BATTLE_RUSH_REWARD_BEAR
                                                         ? "Battle/Rush/TreasureBear.png"
                                                         : "Battle/Rush/TreasureFate.png");
        m_star->setPosition(middle);
    }
    m_cutin = addChild(BattleRushCutinLib::create(rushChara), Curtain);
    m_cutin->setPosition(middle);
    m_cutin->start(BattleRushCutinLib::Cutin, [this] { ready(); });
    // Only the button pauses a rush.
    KeypadLayer::addCallbackFuncNull(this);
    Sound::playEffect("SE/Battle/ActSkillUse.wav");
    once(&BattleRushCutin::speak, 0.2f);
}

void BattleRushCutin::speak()
{
    // With two voices the draw is 0 or 1, so Rush1 or Rush2 is heard. With one it is always 1, and
    // those names have no place for a number.
    Sound::playEffect(fill(m_player.voice, 1 + Random::below(m_player.voices)));
}

void BattleRushCutin::ready()
{
    m_ground->setVisible(true);
    m_header->setVisible(true);
    m_bar->readyMode();
    m_cutin->start(BattleRushCutinLib::RushStart,
                   [this] { m_cutin->repeat(BattleRushCutinLib::RushRepeat); });
    Sound::playBGM("BGM/Battle/Rush.m4a", true);
    // The taps wait for her: begin() is called only when she says that she has come.
    m_chara->ready([this] { begin(); });
}

void BattleRushCutin::startTaps()
{
    if (m_player.pace > 0) m_ground->scroll(m_player.pace);
    m_bar->tapMode();
    m_counter->repeat("count");
    m_sign->repeat("tap");
    // She is prepared before the taps start, so that tapProc() finds her ready.
    m_chara->tapInit();
    m_taps->start();
}

bool BattleRushCutin::isEnough(int taps) const
{
    return m_chara->isEnough(taps);
}

void BattleRushCutin::finish()
{
    // Tries again later as long as she is busy, so that the blows on their way land before the
    // last one and before the rush is judged.
    if (m_chara->isBusy()) return once(&BattleRushCutin::finish);
    const int taps = m_taps->taps();
    m_sign->stop();
    m_ground->stopActions();
    if (!isEnough(taps)) return fail();
    m_bar->resultMode();
    m_chara->finish(taps, [this] { reward(); });
}

// The light goes out, and comes back on a failure.
void BattleRushCutin::fail()
{
    m_bar->resultMode();
    // The curtain at 50 would darken the bars at 40, so they go to 51 for as long as it is black.
    raiseBars(AboveCurtain);
    m_cutin->start(BattleRushCutinLib::BlackOut, [this] {
        // Holds the first frame of the section that will bring back the light, so the screen stays
        // dark for the half second until showFailure() plays it.
        m_cutin->cover(BattleRushCutinLib::BlackIn);
        once(&BattleRushCutin::showFailure, 0.5f);
    });
}

void BattleRushCutin::showFailure()
{
    m_cutin->start(BattleRushCutinLib::BlackIn, [this] {
        raiseBars(Bars);
        // 0 picks the picture of failure. It sits where a treasure would, which is why end() is
        // told of a treasure though the only thing booked is a 0. settle() is not called on this
        // way, so what the taps took from the enemies is not written back.
        m_counter->replaceTreasure(0);
        end({0}, false, true);
    });
}

void BattleRushCutin::raiseBars(int z)
{
    m_header->setZ(z);
    m_bar->setZ(z);
}

// Adds to what earlier rushes of this battle brought, but returns this one's share for the
// counter: with 200 in hand and 50 earned, 250 is kept and 50 shown. Anything but gold counts as
// experience, so it is to be called only when m_amount is set.
int32_t BattleRushCutin::earn(int taps)
{
    _BattleRushDetail& rush = m_field.data.rush;
    const _BattleRewardData& stage = m_field.data.reward;
    const bool isGold = m_amount == define().DEF_BATTLE_RUSH_REWARD_GOLD;
    const int32_t amount = isGold ? BattleLib::getRushMoney(stage.drop_money, taps)
                                  : BattleLib::getRushCharaExp(stage.chara_exp, taps);
    (isGold ? rush.rush_money : rush.rush_chara_exp) += amount;
    return amount;
}

void BattleRushCutin::reward()
{
    _BattleRushDetail& rush = m_field.data.rush;
    // The enemies' life points are written back first, and only then does she add what she leaves
    // to the battle.
    m_chara->settle();
    m_chara->leave(m_taps->taps(), rush.after);
    std::vector<int32_t> earned;
    if (m_amount) {
        m_counter->replaceReward(earn(m_taps->taps()), m_amount);
        earned.push_back(m_amount);
    }
    // It takes both: a treasure that this rush can bring, and a tap that has won it.
    const bool hasTreasure = m_treasure && m_hasTreasure;
    if (hasTreasure) {
        m_counter->replaceTreasure(m_treasure);
        ++(m_treasure == define().DEF_BATTLE_RUSH_REWARD_BEAR ? rush.rush_bear_cnt : rush.rush_fate_cnt);
        m_star->start("start", [this] { m_star->repeat("repeat"); });
        earned.push_back(m_treasure);
    }
    // The list is never left empty; a single 0 stands for nothing, as after a failure.
    if (earned.empty()) earned.push_back(0);
    end(std::move(earned), m_amount, hasTreasure);
}

// Books the rush, failed or not. Both lists grow by one entry for each rush and so stay in step
// with rush_use_cnt. After 20 taps in the first and 30 in the second, the sum is 50, the most 30
// and the count 2.
void BattleRushCutin::end(std::vector<int32_t> earned, bool hasAmount, bool hasTreasure)
{
    _BattleRushDetail& rush = m_field.data.rush;
    const int taps = m_taps->taps();
    rush.rush_reward_each.push_back(std::move(earned));
    rush.rush_tap_cnt_each.push_back(taps);
    rush.rush_tap_cnt += taps;
    rush.rush_max_tap_cnt = std::max(rush.rush_max_tap_cnt, taps);
    ++rush.rush_use_cnt;
    // The turn passes on here, but m_player was found at the start and still means the one who has
    // just played.
    BattleLib::cycleRushChara(rush);
    showResult(hasAmount, hasTreasure);
}

void BattleRushCutin::showResult(bool hasAmount, bool hasTreasure)
{
    // No pause any more from here on; the next tap is to close the rush.
    m_header->setEnabled(false);
    m_counter->showResult(hasAmount, hasTreasure, [this] {
        m_sign->repeat("next");
        m_taps->await([this] { close(); });
    });
}

void BattleRushCutin::close()
{
    m_cutin->start(BattleRushCutinLib::RushEndOpen, [this] {
        // Set before the pop, so that it is there when the battle has the screen again.
        m_field.data.rush.after.isFinished = true;
        Director::get().pop();
    });
}
