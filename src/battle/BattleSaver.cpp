#include "battle/BattleSaver.h"

#include "core/DefineLib.h"
#include "records/battle/BattleReturnLib.h"

namespace {

constexpr int FramesBetweenSaves = 360;

}  // namespace

BattleSaver::BattleSaver(Battle& battle)
    : m_battle(battle),
      m_saved(battle.step(), battle.awaited()),
      m_rushGauge(battle.field().progress.rushGauge)
{
}

void BattleSaver::tick()
{
    // A skill empties its gauge before it acts: whoever is killed in between has the full one again.
    if (m_battle.skillUser() >= 0 && m_battle.step() != Battle::Step::Cutin) return;
    // So does a rush, whose help comes once it has ended.
    if (m_battle.field().data.rush.after.effects) return;

    const auto now = std::pair(m_battle.step(), m_battle.awaited());
    const bool isNext = std::exchange(m_saved, now) != now;
    if (isNext || ++m_frames >= FramesBetweenSaves) saveProgress();
    if (m_battle.field().unsaved & ~SaveStatus) saveMarked();

    const int32_t gauge = m_battle.field().progress.rushGauge;
    const bool isFull = gauge >= define().DEF_BATTLE_RUSH_GAUGE_MAX;
    // A rush has emptied it, and may be cut short.
    if (now.second != Awaited::Rush && (isNext || isFull || m_rushFrames-- <= 0) &&
        std::exchange(m_rushGauge, gauge) != gauge) {
        m_rushFrames = FramesBetweenSaves;
        BattleReturnLib::writeBattleRush(m_battle.field().data, m_battle.field().progress);
    }
}

void BattleSaver::saveProgress()
{
    const BattleData& data = m_battle.field().data;
    const BattleProgress& progress = m_battle.field().progress;
    m_frames = 0;
    saveMembers();
    BattleReturnLib::writeBattleEnemy(data);
    if (!data.itemDropRates.empty()) BattleReturnLib::writeBattleItem(progress);
    if (data.time.max > 0) BattleReturnLib::writeBattleTime(data);
    if (progress.values.time_cnt > 0) BattleReturnLib::writeBattleValueData(progress);
}

// What members were before a rule changed them is written before the change, and goes after it: wherever the
// app is killed, none is changed twice.
bool BattleSaver::saveMembers()
{
    BattleField& field = m_battle.field();
    const bool isChanged = !field.progress.before.empty(), isMarked = field.unsaved & SaveStatus;
    if (isMarked && isChanged && !BattleReturnLib::writeCharaStatus(field.progress)) return false;
    if (!BattleReturnLib::writeBattleChara(field.data)) return false;
    if (isMarked && !isChanged) BattleReturnLib::writeCharaStatus(field.progress);
    field.unsaved &= ~SaveStatus;
    return true;
}

void BattleSaver::saveMarked()
{
    BattleField& field = m_battle.field();
    const uint8_t marked = std::exchange(field.unsaved, field.unsaved & SaveStatus);
    const bool areMembersSaved = marked & SaveMembers && saveMembers();
    if (marked & SaveStage) BattleReturnLib::writeBattleStage(field.data, field.progress);
    if (marked & SaveRush) BattleReturnLib::writeBattleRush(field.data, field.progress);
    if (!(marked & SaveRevivals)) return;
    BattleReturnLib::writeBattleRevivalCnt(BattleReturnLib::readBattleRevivalCnt() + 1);
    // Only now the revival that was paid for counts as used.
    if (areMembersSaved && BattleReturnLib::flushBattleSave()) BattleReturnLib::dropBattleRevival();
}
