/*
 * Runs a battle that the player can control, on top of what BattleShow draws. A frame sets the
 * speed, reads the gestures, advances the fight by whole steps and then refreshes the picture;
 * after a step the saver writes what has changed. What the battle awaits arrives in begin(), and
 * the animations report their end through battle().ended(). The last tap either goes to the
 * battle, when it was won, or leads through an offer of revival to a new start or to the end.
 */
#include "battle/BattleScene.h"

#include "battle/BattleExits.h"
#include "battle/BattlePausePopup.h"
#include "battle/result/BattleResultUpdate.h"
#include "battle/rush/BattleRushCutin.h"
#include "battle/stage/BattleDirectionLib.h"
#include "battle/stage/BattleFieldEffectLib.h"
#include "battle/stage/BattleHeaderLib.h"
#include "battle/stage/BattleItemLib.h"
#include "battle/stage/BattleTimeLib.h"
#include "battle/stage/BattleTreasureLib.h"
#include "battle/stage/MotionUseAnimLib.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "records/battle/BattleReturnLib.h"
#include "records/shop/AccountGradeLib.h"
#include "records/shop/SettlementLib.h"
#include "ui/WaitSceneChange.h"

namespace {

// Factors for the time scale. The higher one needs the speed effect of an account grade.
constexpr float Fast = 1.3f, Fastest = 1.5f;

}  // namespace

// Both public constructors pass through here first. The data is taken by reference and is still
// whole, as they move it away in their own bodies.
BattleScene::BattleScene(const BattleData& data, New) : BattleShow(data)
{
    const auto perks = AccountGradeLib::readSetBattleBeforeGrade().effect;
    m_highSpeed = perks.contains(define().DEF_ACCOUNT_GRADE_EFFECT_BATTLE_SPEED) ? Fastest : Fast;
}

BattleScene::BattleScene(BattleData data) : BattleScene(data, New())
{
    startBattle(std::move(data));
    // The battle has to exist for this, and start() has to come later: the rush frame and the
    // saver both take the gauge as they find it.
    battle().field().progress.rushGauge = UserLib::readStatusData().rush_gauge;
    start();
    placeParty(false);
    placeEnemies(false);
}

BattleScene::BattleScene(BattleData data, BattleProgress progress) : BattleScene(data, New())
{
    startBattle(std::move(data), std::move(progress), BattleReturnLib::isBattleRevival());
    start();
    // A battle that was interrupted in its opening story is placed like a new one.
    const bool isOpened = battle().step() != Battle::Step::OpeningStory;
    placeParty(isOpened);
    placeEnemies(isOpened);
}

// The bars, and whatever else is in reach while the battle runs.
void BattleScene::start()
{
    const BattleData& data = field().data;
    addBars([this] { pause(); }, [this](bool isFast) { m_isFast = isFast; });
    // Without a time limit m_time stays null, which showBars() checks.
    if (data.time.max > 0) {
        m_time = addChild(BattleTimeLib::create(static_cast<int32_t>(data.time.max)), Bars);
        m_time->setPosition(width() - 90 - m_time->width() / 2, waveSign().position().y);
    }
    m_item = addChild(BattleItemTreasureLib::create(), Items);
    m_itemEffect = addChild(BattleItemEffectLib::create(), Items);
    // The saver remembers the step, what is awaited and the rush gauge as they are now, and later
    // compares against them. So the battle must have been started before.
    m_saver.emplace(battle());
    showBars();
    everyFrame(&BattleScene::update, 0.25f);
}

void BattleScene::pause()
{
    StillScene::push<BattlePausePopup>(
        *this, givenUpBattle(field().data),
        field().effect ? field().effect->view : std::vector<FieldEffectViewData>());
}

// In the last wave the boss has music of its own, if the stage has any.
std::string BattleScene::music() const
{
    const _BattleStageData& stage = field().data.stage;
    // A battle with a single wave keeps the normal music, as its last wave has the number 0. With
    // three waves the boss is heard in wave 2.
    return field().isLastWave() && field().progress.wave > 0 && stage.boss_bgm
               ? fill("BGM/Battle/Boss%d.m4a", stage.boss_bgm)
               : fill("BGM/Battle/Normal%d.m4a", stage.normal_bgm);
}

void BattleScene::update(float seconds)
{
    // Animations and the time limit run faster at a higher speed, the fight itself doesn't.
    const float passed = seconds / Director::get().timeScale();
    // While the battle is in Wait the scale is left alone, so a slower one set for an ending isn't
    // raised again here.
    if (battle().step() != Battle::Step::Wait)
        Director::get().setTimeScale(m_isFast ? m_highSpeed : UsualSpeed);
    // Read before the steps, so that the steps of this frame already work with the player's input.
    readGestures();
    takeSteps(passed);
    refresh();
    showBars();
}

void BattleScene::takeStep()
{
    battle().tick(Director::get().timeScale());
    m_saver->tick();
}

void BattleScene::showBars()
{
    BattleShow::showBars();
    if (m_time) m_time->update(static_cast<int32_t>(field().data.time.now));
    showItem();
}

// The place of the member and the kind together stand for what is on the screen. The animation is
// touched when this pair changes, not in every frame, or it would start over again and again.
// NoItem has the place -1, which no member has.
void BattleScene::showItem()
{
    const _BattleItemData& item = field().progress.item;
    const bool lies = item.visible_flg && !item.get_flg;
    const auto now =
        lies ? std::pair<int, int>(item.chara_idx, field().data.itemDropRates[item.drop_idx].kind) : NoItem;
    if (std::exchange(m_itemShown, now) == now) return;
    if (!lies) return m_item->stop();
    // One that was there before the screen has fallen long ago.
    const auto appear = isRunning() ? &BattleItemTreasureLib::start : &BattleItemTreasureLib::repeat;
    (m_item->*appear)(behind(now.first), now.second);
}

// Cases that return are dealt with here completely. Those that break go on to BattleShow::begin(),
// which plays the defeat or switches on the touch for a tap.
void BattleScene::begin(Awaited what)
{
    switch (what) {
        case Awaited::Assist: {
            auto guest = MotionUseAnimLib::createWithAssist([this, what] { endSign(what); });
            putSign(guest);
            return guest->start();
        }
        case Awaited::Banner:
            return showBanner();
        case Awaited::Entry:
            return enemy(0).entryBigEnemy(whenEnded(what));
        case Awaited::Cheer:
            return cheer();
        case Awaited::ClearSign:
            Sound::playBGM("Jingle/Battle/Clear.m4a", false);
            return direction().start(BattleDirectionLib::StageClear, whenEnded(what));
        case Awaited::GameOver:
            slowDown();
            break;
        case Awaited::Tap:
            // After a defeat the sign put up by lose() is already repeating, so the one for a
            // cleared stage is for victories.
            if (!field().isBeaten() && !battle().isTimeOver())
                direction().repeat(BattleDirectionLib::StageRepeat);
            break;
        case Awaited::Passives:
            return ringPassives();
        default:
            break;
    }
    BattleShow::begin(what);
}

// As long as they glow.
void BattleScene::ringPassives()
{
    // The method calls itself again after 0.05 seconds. This check ends the chain as soon as the
    // battle awaits something else.
    if (battle().awaited() != Awaited::Passives) return;
    Sound::playEffect("SE/All/Up.wav");
    once(&BattleScene::ringPassives, 0.05f);
}

// Needs an effect in the field, whose view it draws. The banner comes in from the left, stands
// still and leaves to the right; the battle goes on after 0.15 + 1.5 + 0.15 = 1.8 seconds.
void BattleScene::showBanner()
{
    Node* banner = addChild(BattleFieldEffect::makeActiveEfffectFrame(field().effect->view), Curtain);
    const float y = height() / 2, outside = banner->width() / 2;
    banner->setPosition(-outside, y);
    banner->run(Actions::sequence({Actions::moveTo(0.15f, {width() / 2, y}), Actions::delay(1.5f),
                                   Actions::moveTo(0.15f, {width() + outside, y}),
                                   Actions::call([this](Node*) { battle().ended(Awaited::Banner); }),
                                   Actions::removeSelf()}));
}

void BattleScene::slowDown()
{
    // The flag, the button and the time scale belong together. Were the flag left set, a later
    // update() would speed everything up again.
    m_isFast = false;
    header().initSpeed();
    Director::get().setTimeScale(UsualSpeed);
}

void BattleScene::cheer()
{
    slowDown();
    // Takes away the pause and the speed button while the party cheers.
    header().setEnabled(false);
}

// The battle is over: to its result, or to a revival.
void BattleScene::touchEnded(const Touch&)
{
    // Comes first, so that a second touch can't end the battle twice. Awaiting another tap
    // switches it on again.
    setTouchEnabled(false);
    Sound::playEffect("SE/Title/StartSelect.wav");
    if (!field().isBeaten() && !battle().isTimeOver()) return battle().tap();
    const int left = battle().revivalsLeft(BattleReturnLib::readBattleRevivalCnt());
    if (left) Director::get().push(routes().revival(*this, left));
    // Runs with or without an offer. When no revival is left, the flag is still false and the
    // battle ends.
    once(&BattleScene::backFromOffer, 0.25f);
}

void BattleScene::backFromOffer()
{
    // Reading the flag clears it as well, otherwise the next defeat would count as revived without
    // an offer being taken.
    if (!std::exchange(share().revivalFlg, false)) return endBattle();
    battle().revive();
    endGameOver();
    Sound::playEffect("SE/All/AnimSuccess.wav");
    playMusic();
    // The phone may still be telling of the purchase, in front of the battle. All have stood up by then.
    if (SettlementLib::getPaymentState() == SettlementLib::PaymentState::Ok) once(&BattleScene::pause, 0.5f);
}

void BattleScene::endBattle()
{
    const Routes::Screen next = lostBattle(field().data);
    // What the boss has suffered counts. The phone knows of the battle until the server has heard it.
    if (field().data.kind == define().DEF_QUEST_KIND_EVENT_RAID && field().isLastWave())
        return Director::get().push(routes().eventRaidLost(*this, std::max(0, field().enemies().front().hp),
                                                           field().progress.rushGauge,
                                                           field().data.rush.rush_use_cnt, next));
    BattleReturnLib::dropBattleSave();
    WaitSceneChange::change(*this, next());
}

void BattleScene::dropTreasure(int j, int32_t drop)
{
    auto* chest = addChild(BattleTreasureLib::create(), Items);
    const BattleEnemyLib& fallen = enemy(j);
    chest->start(
        fallen.position() - Point{0, chest->height() / 4}, drop, [this, j] { battle().treasureLeft(j); },
        [this](int kind) {
            // Kinds count from 1 and the list from 0: a chest of kind 1 shows treasures[0].
            header().updateTreasure(kind, field().treasures[static_cast<size_t>(kind - 1)]);
        });
}

void BattleScene::takeItem()
{
    const _BattleItemData& item = field().progress.item;
    const auto& items = field().data.itemRates[item.drop_idx];
    // A place outside the list gives the kind 0. With four entries, 3 is the last valid place, and
    // both -1 and 4 give 0.
    const int32_t kind =
        item.item_idx >= 0 && item.item_idx < std::ssize(items) ? items[item.item_idx].kind : 0;
    m_itemEffect->start(behind(item.chara_idx), field().data.itemDropRates[item.drop_idx].kind, kind,
                        item.minus_kind > 0, [this] { battle().itemArrived(); });
}

// May return null for a character without a cutin; openRush() then goes on without a screen.
RefPtr<Layer> BattleScene::makeRush()
{
    return BattleRushCutin::isKnown(field().data.rush.rush_chara) ? make<BattleRushCutin>(battle().field())
                                                                  : nullptr;
}

void BattleScene::askForFriendship()
{
    Director::get().push(routes().friendRequest(*this, field().data.helper));
}

void BattleScene::leave()
{
    Sound::playEffect("SE/All/MenuSelect.wav");
    // The scale belongs to the Director and not to this scene, so it is put back before the result
    // is sent.
    Director::get().setTimeScale(UsualSpeed);
    sendBattleResult(*this, field());
}
