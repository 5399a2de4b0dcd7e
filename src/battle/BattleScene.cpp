#include "battle/BattleScene.h"

#include "battle/BattleExits.h"
#include "battle/BattlePausePopup.h"
#include "battle/result/BattleResultUpdate.h"
#include "battle/rush/BattleRushCutin.h"
#include "battle/rush/BattleRushCutinLib.h"
#include "battle/rush/BattleRushFrameLib.h"
#include "battle/stage/BattleActCutin.h"
#include "battle/stage/BattleActCutinLib.h"
#include "battle/stage/BattleDirectionLib.h"
#include "battle/stage/BattleFieldEffectLib.h"
#include "battle/stage/BattleHeaderLib.h"
#include "battle/stage/BattleItemLib.h"
#include "battle/stage/BattleTimeLib.h"
#include "battle/stage/BattleTreasureLib.h"
#include "battle/stage/BattleWaveLib.h"
#include "core/KeypadLayer.h"
#include "core/ObjCMyStd.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "engine/Random.h"
#include "records/battle/BattleReturnLib.h"
#include "records/shop/AccountGradeLib.h"
#include "ui/animations/MotionUseAnimLib.h"
#include "ui/BattleBGLib.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr float Usual = 1, Fast = 1.3f, Fastest = 1.5f;
constexpr int ClickDelay = 300;
enum Height { Ground = -1, Bars = 9, Signs = 10, Items = 2, Curtain = 61 };

float barHeight()
{
    return Sprite::create("Battle/BG/Head.png")->height();
}

// In the last wave the boss has music of its own, if the stage has any.
std::string musicOf(const BattleField& field)
{
    const _BattleStageData& stage = field.data.stage;
    return field.isLastWave() && field.progress.wave > 0 && stage.boss_bgm
               ? fill("BGM/Battle/Boss%d.m4a", stage.boss_bgm)
               : fill("BGM/Battle/Normal%d.m4a", stage.normal_bgm);
}

}  // namespace

BattleScene::BattleScene(const BattleData& data, float top) : BattleStage(data, top)
{
    Random::reseedFromClock();
    KeypadLayer::addCallbackFuncNull(this);
    // When it waits for a tap, that may also fall on a member.
    constexpr int BeforeAll = -1000;
    setTouchPriority(BeforeAll);
    share().revivalFlg = false;
    const auto perks = AccountGradeLib::readSetBattleBeforeGrade().effect;
    m_highSpeed = perks.contains(define().DEF_ACCOUNT_GRADE_EFFECT_BATTLE_SPEED) ? Fastest : Fast;
    m_ground = addChild(BattleBGLib::create(static_cast<uint8_t>(data.stage.bg_id)), Ground);
}

BattleScene::BattleScene(BattleData data) : BattleScene(data, Director::get().winSize().height - barHeight())
{
    BattleReturnLib::dropBattleSave();
    BattleReturnLib::dropBattleRevivalCnt();
    BattleStage::begin(std::move(data));
    battle().field().progress.rushGauge = UserLib::readStatusData().rush_gauge;
    start();
    placeParty(false);
    placeEnemies(false);
}

BattleScene::BattleScene(BattleData data, BattleProgress progress)
    : BattleScene(data, Director::get().winSize().height - barHeight())
{
    BattleStage::begin(std::move(data), std::move(progress), BattleReturnLib::isBattleRevival());
    start();
    const bool isOpened = battle().step() != Battle::Step::OpeningStory;
    placeParty(isOpened);
    placeEnemies(isOpened);
}

BattleScene::~BattleScene()
{
    Director::get().setTimeScale(Usual);
}

// The bars, and whatever else is in reach while the battle runs.
void BattleScene::start()
{
    const BattleData& data = field().data;
    const Point middle = contentSize().middle();
    m_header =
        addChild(BattleHeaderLib::create(
                     field().treasures,
                     [this] {
                         Director::get().setTimeScale(Usual);
                         StillScene::push<BattlePausePopup>(
                             *this, field().data.kind,
                             field().effect ? field().effect->view : std::vector<FieldEffectViewData>());
                     },
                     [this](bool isFast) { m_isFast = isFast; }),
                 Bars);
    m_header->setPosition(middle.x, height() - m_header->height() / 2);
    m_rushFrame = addChild(
        BattleRushFrameLib::create(data.rush.rush_chara, field().progress.rushGauge,
                                   define().DEF_BATTLE_RUSH_GAUGE_MAX, [this] { battle().startRush(); }),
        Bars);
    m_rushFrame->setPosition(middle.x, m_rushFrame->height() / 2);
    const float below = height() - m_header->height() - 1;
    m_wave = addChild(BattleWaveLib::create(field().progress.wave + 1, data.stage.battle_cnt), Bars);
    m_wave->setPosition(2 + m_wave->width() / 2, below - m_wave->height() / 2);
    if (data.time.max > 0) {
        m_time = addChild(BattleTimeLib::create(static_cast<int32_t>(data.time.max)), Bars);
        m_time->setPosition(width() - 90 - m_time->width() / 2, m_wave->position().y);
    }
    m_item = addChild(BattleItemTreasureLib::create(), Items);
    m_itemEffect = addChild(BattleItemEffectLib::create(), Items);
    m_direction = addChild(BattleDirectionLib::create(), Signs);
    m_direction->setPosition(middle);
    m_rushCutin = addChild(BattleRushCutinLib::create(data.rush.rush_chara), Curtain);
    m_rushCutin->setPosition(middle);

    std::vector<std::string> cutins;
    for (const _BattleCharaData& member : data.members)
        for (std::string& picture : BattleActCutinLib::pictures(member, BattlePaths::Downloaded))
            cutins.push_back(std::move(picture));
    m_cutins = PicturesAhead(cutins);

    m_saver.emplace(battle());
    playMusic();
    showBars();
    everyFrame(&BattleScene::update, 0.25f);
}

void BattleScene::onEnter()
{
    ObjCMyStd::setTouchDelay(0);
}

void BattleScene::onExit()
{
    ObjCMyStd::setTouchDelay(ClickDelay);
}

void BattleScene::playMusic()
{
    Sound::playBGM(musicOf(field()), true);
}

void BattleScene::update()
{
    if (battle().step() != Battle::Step::Wait) Director::get().setTimeScale(m_isFast ? m_highSpeed : Usual);
    readGestures();
    battle().tick(Director::get().timeScale());
    m_saver->tick();
    refresh();
    showBars();
}

void BattleScene::showBars()
{
    const BattleProgress& progress = field().progress;
    if (std::exchange(m_waveShown, progress.wave) != progress.wave) m_wave->update(progress.wave + 1);
    m_rushFrame->setSealed(field().isRushSealed());
    m_rushFrame->update(progress.rushGauge);
    if (m_time) m_time->update(static_cast<int32_t>(field().data.time.now));
    showItem();
}

void BattleScene::showItem()
{
    const _BattleItemData& item = field().progress.item;
    const bool lies = item.visible_flg && !item.get_flg;
    if (lies == m_item->isVisible()) return;
    lies ? m_item->start(behind(item.chara_idx), field().data.itemDropRates[item.drop_idx].kind)
         : m_item->stop();
}

std::function<void()> BattleScene::whenEnded(Awaited what)
{
    return [this, what] { battle().ended(what); };
}

// What is shown once in a battle leaves no pictures behind.
void BattleScene::endSign(Awaited what)
{
    std::exchange(m_sign, nullptr)->removeFromParent();
    Texture::dropUnused();
    battle().ended(what);
}

void BattleScene::showSign(const char* section, const char* sound, Awaited what)
{
    Sound::playEffect(sound);
    m_direction->start(section, whenEnded(what));
}

void BattleScene::begin(Awaited what)
{
    switch (what) {
        case Awaited::Arrival:
        case Awaited::Walk:
            return walk(what);
        case Awaited::Assist: {
            auto* guest =
                addChild(MotionUseAnimLib::createWithAssist([this, what] { endSign(what); }), Signs);
            m_sign = guest;
            guest->setPosition(contentSize().middle());
            return guest->start();
        }
        case Awaited::Banner:
            return showBanner();
        case Awaited::BattleStart: {
            auto* sign = addChild(BattleEffectLib::create(BattleEffectLib::Kind::BattleStart), Signs);
            m_sign = sign;
            sign->setPosition(contentSize().middle());
            Sound::playEffect("SE/Battle/BattleStart.wav");
            return sign->start("battle_start", [this, what] { endSign(what); });
        }
        case Awaited::Entry:
            return enemy(0).entryBigEnemy(whenEnded(what));
        case Awaited::NextWave:
        case Awaited::Return:
            m_direction->replaceWave(field().progress.wave + 1, field().data.stage.battle_cnt);
            return showSign(BattleDirectionLib::NextBattle, "SE/Battle/NextWave.wav", what);
        case Awaited::BossStart:
            return showSign(BattleDirectionLib::BossStart, "SE/Battle/BossStart.wav", what);
        case Awaited::Cheer:
            return cheer();
        case Awaited::ClearSign:
            Sound::playBGM("Jingle/Battle/Clear.m4a", false);
            return m_direction->start(BattleDirectionLib::StageClear, whenEnded(what));
        case Awaited::GameOver:
            return lose();
        case Awaited::RushEnd:
            return m_rushCutin->start(BattleRushCutinLib::RushEndClose, [this, what] {
                m_header->setEnabled(true);
                battle().ended(what);
            });
        case Awaited::Tap:
            if (!field().isBeaten() && !battle().isTimeOver())
                m_direction->repeat(BattleDirectionLib::StageRepeat);
            return setTouchEnabled(true);
        case Awaited::Passives:
            return ringPassives();
        // Shown by those who fight.
        case Awaited::Effect:
        case Awaited::Rush:
        case Awaited::Nothing:
            return;
    }
}

// As long as they glow.
void BattleScene::ringPassives()
{
    if (battle().awaited() != Awaited::Passives) return;
    Sound::playEffect("SE/All/Up.wav");
    once(&BattleScene::ringPassives, 0.05f);
}

// To the enemies: the ground passes by, and they come to meet the party.
void BattleScene::walk(Awaited what)
{
    if (what == Awaited::Walk) {
        placeEnemies(false);
        Sound::playEffect(fill("Voice/Battle/Next%d.wav", 1 + Random::below(3)));
        if (field().isLastWave()) {
            if (field().data.stage.boss_bgm) playMusic();
            m_direction->repeat(BattleDirectionLib::BossPrev);
        }
    }
    runIn(what == Awaited::Arrival);
    m_ground->move([this, what] {
        m_direction->stop();
        battle().ended(what);
    });
}

void BattleScene::showBanner()
{
    Node* banner = addChild(BattleFieldEffect::makeActiveEfffectFrame(field().effect->view), Curtain);
    const float y = height() / 2, outside = banner->width() / 2;
    banner->setPosition(-outside, y);
    banner->run(Actions::sequence({Actions::moveTo(0.15f, {width() / 2, y}), Actions::delay(1.5f),
                                   Actions::moveTo(0.15f, {width() + outside, y}), Actions::removeSelf()}));
    once(&BattleScene::endBanner, 1.8f);
}

void BattleScene::slowDown()
{
    m_isFast = false;
    m_header->initSpeed();
    Director::get().setTimeScale(Usual);
}

void BattleScene::cheer()
{
    slowDown();
    m_header->setEnabled(false);
}

void BattleScene::lose()
{
    slowDown();
    Sound::playBGM("Jingle/Battle/GameOver.m4a", false);
    const bool isTimeOver = battle().isTimeOver();
    m_gameOver = addChild(BattleEffectLib::create(isTimeOver ? BattleEffectLib::Kind::TimeOver
                                                             : BattleEffectLib::Kind::GameOver),
                          Signs);
    m_gameOver->setPosition(contentSize().middle());
    m_gameOver->start("gameover", [this] {
        m_gameOver->repeat("gameover_repeat");
        battle().ended(Awaited::GameOver);
    });
}

// The battle is over: to its result, or to a revival.
void BattleScene::touchEnded(const Touch&)
{
    setTouchEnabled(false);
    Sound::playEffect("SE/Title/StartSelect.wav");
    if (!field().isBeaten() && !battle().isTimeOver()) return battle().tap();
    const int left = battle().revivalsLeft(BattleReturnLib::readBattleRevivalCnt());
    if (left && routes().revival) Director::get().push(routes().revival(*this, left));
    once(&BattleScene::backFromOffer, 0.25f);
}

void BattleScene::backFromOffer()
{
    if (!std::exchange(share().revivalFlg, false)) return endBattle();
    battle().revive();
    m_gameOver->removeFromParent();
    Sound::playEffect("SE/All/AnimSuccess.wav");
    playMusic();
}

void BattleScene::endBattle()
{
    const int8_t kind = field().data.kind;
    // What the boss has suffered counts. The phone knows of the battle until the server has heard it.
    if (kind == define().DEF_QUEST_KIND_EVENT_RAID && field().isLastWave() && routes().eventRaidLost)
        return Director::get().push(
            routes().eventRaidLost(*this, std::max(0, field().enemies().front().hp),
                                   field().progress.rushGauge, field().data.rush.rush_use_cnt));
    BattleReturnLib::dropBattleSave();
    WaitSceneChange::change(*this, lostBattle(kind)());
}

void BattleScene::dropTreasure(int j, int32_t drop)
{
    auto* chest = addChild(BattleTreasureLib::create(), Items);
    const BattleEnemyLib& fallen = enemy(j);
    chest->start(
        fallen.position() - Point{0, chest->height() / 4}, drop, [this, j] { battle().treasureLeft(j); },
        [this](int kind) {
            m_header->updateTreasure(kind, field().treasures[static_cast<size_t>(kind - 1)]);
        });
}

void BattleScene::takeItem()
{
    const _BattleItemData& item = field().progress.item;
    const auto& items = field().data.itemRates[item.drop_idx];
    const int32_t kind =
        item.item_idx >= 0 && item.item_idx < std::ssize(items) ? items[item.item_idx].kind : 0;
    m_itemEffect->start(behind(item.chara_idx), field().data.itemDropRates[item.drop_idx].kind, kind,
                        item.minus_kind > 0, [this] { battle().itemArrived(); });
}

void BattleScene::tellStory(const std::string& script)
{
    Director::get().setTimeScale(Usual);
    Director::get().push(routes().story(*this, {.script = script}));
}

void BattleScene::openCutin(int i)
{
    StillScene::push<BattleActCutin>(*this, field().data.members[i], field().data.actSkills[i]);
}

void BattleScene::openRush()
{
    Director::get().setTimeScale(Usual);
    m_header->setEnabled(false);
    m_rushFrame->setVisible(false);
    if (BattleRushCutin::isKnown(field().data.rush.rush_chara)) {
        StillScene::push<BattleRushCutin>(*this, battle().field());
        // White, as the rush ends.
        m_rushCutin->cover(BattleRushCutinLib::RushWhite);
    }
    once(&BattleScene::backFromRush);
}

void BattleScene::backFromRush()
{
    m_rushFrame->setVisible(true);
    m_rushFrame->changeChara(field().data.rush.rush_chara);
    playMusic();
    battle().rushHasEnded();
    m_header->setEnabled(battle().awaited() != Awaited::RushEnd);
}

void BattleScene::askForFriendship()
{
    if (routes().friendRequest) Director::get().push(routes().friendRequest(*this, field().data.helper));
}

void BattleScene::leave()
{
    Sound::playEffect("SE/All/MenuSelect.wav");
    Director::get().setTimeScale(Usual);
    ObjCMyStd::setTouchDelay(ClickDelay);
    sendBattleResult(*this, field());
}
