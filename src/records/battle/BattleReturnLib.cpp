/*
 * Keeps a running battle on disk as numbered files, so that it can be handed back to the server
 * and resumed. Each writer stores one part through save(), which wraps it with CryptoEx and by
 * default does not wait for the disk; flushBattleSave() then does so for all parts together.
 * readBattleSave() gathers the wrapped parts under the server's names without opening them. The
 * file of Fluctuate doubles as the sign that a save exists, which ties the order of writing and
 * dropping to it.
 */
#include "records/battle/BattleReturnLib.h"

#include "core/CryptoEx.h"
#include "core/File.h"
#include "core/ShareLib.h"
#include "engine/data/Fill.h"
#include "records/ChoiceFile.h"

namespace {

// The numbers become file names, from b1.plist to b11.plist, so a changed order would make files
// already on disk be read as other parts. Loops run from Fluctuate to Last, so Last has to follow
// the final entry.
enum SaveFile {
    Fluctuate = 1,
    Charas,
    Enemies,
    Stage,
    Rush,
    Revival,
    Item,
    Time,
    CharaStatus,
    Values,
    RevivalCount,
    Last = RevivalCount
};

// By what names the server takes the files, and without which there is no battle.
constexpr struct {
    SaveFile file;
    const char* key;
    bool isRequired = false;
} Parts[] = {{Fluctuate, "fluctuate_data", true},
             {Charas, "chara_data", true},
             {Enemies, "enemy_data", true},
             {Stage, "stage_data", true},
             {Rush, "rush_data", true},
             {Item, "item_data", true},
             {Revival, "revival_flg"},
             {Time, "time_data"},
             {CharaStatus, "chara_status_data"},
             {Values, "battle_value_data"},
             {RevivalCount, "revival_cnt"}};

constexpr auto ResultFile = "BattleResult.plist";
// Holds the count apart from the numbered files, so dropBattleSave() leaves it alone and it has a
// drop of its own.
constexpr ChoiceFile revivals{"RevivalCnt.plist", "revival_cnt"};

// Without waiting for the disk, which would be seen in a running battle.
bool save(SaveFile file, const Dictionary& part, File::Flush flush = File::Flush::No)
{
    return File::writeDictionary(BattleReturnLib::saveFile(file), CryptoEx::createRSADictionary(part), flush);
}

bool writeFluctuate(const BattleData& battle)
{
    return save(Fluctuate, {{"stage_data", writeMember(battle.stage)},
                            {"weapon_data", writeMember(battle.weapons)},
                            {"pas_skill_data", writeMember(battle.pasSkills)},
                            {"ability_data", writeMember(battle.abilities)},
                            {"weapon_ecls_skill_data", writeMember(battle.weaponEclsSkills)},
                            {"enemy_range_data", writeMember(battle.ranges)},
                            {"motion_frame_data", writeMember(battle.motionFrames)},
                            {"item_drop_rate_data", writeMember(battle.itemDropRates)},
                            {"item_rate_data", writeMember(battle.itemRates)},
                            {"friend_data", FriendLib::dicSetData(battle.helper)},
                            {"user_exp_data", writeMember(battle.userExp)},
                            {"chara_exp_data", writeMember(battle.charaExp)},
                            {"event_flg", battle.kind},
                            {"field_effect_data", writeMember(battle.fieldEffects)}});
}

}  // namespace

namespace BattleReturnLib {

bool writeBattleChara(const BattleData& battle)
{
    return save(Charas, {{"chara_data", writeMember(battle.members)},
                         {"act_skill_data", writeMember(battle.actSkills)},
                         {"weapon_skill_data", writeMember(battle.weaponSkills)}});
}

bool writeBattleEnemy(const BattleData& battle)
{
    // Id 0 stands for no skill and is not sent. It is erased from a copy because the running
    // battle keeps its own map.
    auto skills = battle.enemySkills;
    skills.erase(0);
    return save(Enemies,
                {{"enemy_data", writeMember(battle.waves)}, {"enemy_skill_data", writeMember(skills)}});
}

bool writeBattleStage(const BattleData& battle, const BattleProgress& progress)
{
    return save(Stage, {{"reward_data", writeMember(battle.reward)}, {"wave_data", progress.wave}});
}

bool writeBattleRush(const BattleData& battle, const BattleProgress& progress)
{
    return save(Rush, {{"rush_cnt", progress.rushGauge},
                       {"rush_wait_cnt", progress.rushWait},
                       {"rush_detail", writeMember(battle.rush)}});
}

bool writeBattleItem(const BattleProgress& progress)
{
    return save(Item, {{"item_data", writeMember(progress.item)}});
}

bool writeBattleTime(const BattleData& battle)
{
    return save(Time, {{"time_data", writeMember(battle.time)}});
}

bool writeCharaStatus(const BattleProgress& progress)
{
    // With nothing to store, the old file must go, or readBattleSave() would pick up a status from
    // earlier. Success is reported so that writeBattle() carries on.
    if (!progress.before.empty())
        return save(CharaStatus, {{"chara_status_data", writeMember(progress.before)}});
    File::dropFile(saveFile(CharaStatus));
    return true;
}

bool writeBattleValueData(const BattleProgress& progress)
{
    return save(Values, {{"battle_value_data", writeMember(progress.values)}});
}

bool writeBattleRevivalCnt(int32_t count)
{
    // Written twice: plainly, for readBattleRevivalCnt(), and wrapped, for the save. If the first
    // fails, the second is not tried.
    if (!revivals.write(count)) return false;
    return save(RevivalCount, {{"revival_cnt", count}});
}
int32_t readBattleRevivalCnt() { return static_cast<int32_t>(revivals.read()); }
void dropBattleRevivalCnt() { File::dropFile(revivals.name); }

// Stops at the first part that fails. Fluctuate comes last of the parts because isBattleSave()
// looks for its file, so in a first save the sign appears only once the others are written. The
// revival mark and the revival count are not included and have their own writers.
bool writeBattle(const BattleData& battle, const BattleProgress& progress)
{
    return writeBattleChara(battle) && writeBattleEnemy(battle) && writeBattleStage(battle, progress) &&
           writeBattleRush(battle, progress) && writeBattleItem(progress) && writeBattleTime(battle) &&
           writeCharaStatus(progress) && writeBattleValueData(progress) && writeFluctuate(battle) &&
           flushBattleSave();
}

// Needed after single parts were written with the default of save(), which may leave them short of
// the disk. It passes all eleven paths, whichever parts were written.
bool flushBattleSave()
{
    std::vector<std::string> files;
    for (int number = Fluctuate; number <= Last; ++number) files.push_back(File::fullPath(saveFile(number)));
    return Files::flush(files);
}

// Flushed at once, unlike the other parts. The mere presence of the file is the mark that
// isBattleRevival() asks for.
bool writeBattleRevival() { return save(Revival, {{"flg", share().ownId}}, File::Flush::Yes); }
bool isBattleRevival() { return File::fileExists(saveFile(Revival)); }
void dropBattleRevival() { File::dropFile(saveFile(Revival)); }

bool writeBattleResult(const Dictionary& counters) { return File::writeDictionary(ResultFile, counters); }
Dictionary readBattleResult() { return File::readDictionary(ResultFile); }
void dropBattleResult() { File::dropFile(ResultFile); }

std::string saveFile(int number) { return fill("b%d.plist", number); }
// Tells only that the file is there; readBattleSave() may still come back with nothing.
bool isBattleSave() { return File::fileExists(saveFile(Fluctuate)); }

Dictionary readBattleSave()
{
    Dictionary all;
    for (const auto& [file, key, isRequired] : Parts) {
        const Dictionary part = File::readDictionary(saveFile(file));
        // A part counts only with both fields of its wrapper. Without a required one, such as the
        // items, the whole save is given up rather than returned in pieces; without an optional
        // one, such as the time, its key is left out.
        if (part.has("data") && part.has("h"))
            all.set(key, part);
        else if (isRequired)
            return Dictionary::none();
    }
    return all;
}

void dropBattleSave()
{
    // Fluctuate goes first, so isBattleSave() already says no if the dropping is cut short.
    for (int number = Fluctuate; number <= Last; ++number) File::dropFile(saveFile(number));
    dropBattleResult();
}

}  // namespace BattleReturnLib
