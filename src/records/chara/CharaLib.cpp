/*
 * Turns dictionaries into character records and back, keeps the owned characters in a file, and
 * builds the paths of their pictures and voices. A reply is stored as a dictionary by writeData,
 * and records are made from it only on reading. The detail functions take the shorter form used
 * for characters that are merely shown. Sorting and getViewStatusNum work on records that are
 * already loaded.
 */
#include "records/chara/CharaLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile ownedCharas{"MyCharaData.plist"};

// The entries carry no type number, so a sort type can only mean a place in this table. Moving or
// inserting one changes what the existing types sort by.
constexpr SortKey<_CharaData> sortKeys[] = {
    sortKey<&_CharaData::u_id>,     sortKey<&_CharaData::chara_id>,
    sortKey<&_CharaData::total_at>, sortKey<&_CharaData::at>,
    sortKey<&_CharaData::total_hp>, sortKey<&_CharaData::hp>,
    sortKey<&_CharaData::rare_id>,  sortKey<&_CharaData::lv>,
    sortKey<&_CharaData::book_id>,  sortKey<&_CharaData::story_start_time>,
};

}  // namespace

namespace CharaLib {

_CharaData setData(const Dictionary& chara) { return readRecord<_CharaData>(chara); }
_CharaData setData(const Dictionary& charas, uint32_t u_id) { return readEntry<_CharaData>(charas, u_id); }
std::vector<_CharaData> setAllData(const Dictionary& charas) { return readKeys<_CharaData>(charas); }
// The detail form goes without the fields marked NotInDetail, among them u_id and the totals, so
// don't rely on those in the result.
_CharaData setDetailData(const Dictionary& chara) { return readRecord<_CharaData>(chara, Form::Detail); }
_CharaData setDetailData(const Dictionary& charas, uint32_t id)
{
    return readEntry<_CharaData>(charas, id, Form::Detail);
}
std::vector<_CharaData> setAllDetailData(const Dictionary& charas)
{
    return readKeys<_CharaData>(charas, Form::Detail);
}
Dictionary dicSetData(const _CharaData& chara) { return writeRecord(chara); }

bool writeData(const Dictionary& charas) { return ownedCharas.write(charas); }
Dictionary readData() { return ownedCharas.read(); }
// Each call reads the whole file. For several characters, read the dictionary once and use setData
// with it, as DetailLib::members does with the one it is given.
_CharaData readData(uint32_t u_id) { return setData(readData(), u_id); }
std::vector<_CharaData> readAllData() { return setAllData(readData()); }

CharaExpTable setCharaExpData(const Dictionary& table)
{
    // The constant sets the number of rows, not the dictionary. A negative one is raised to 0, as
    // it would otherwise turn into a huge size. Key "1" fills row 0.
    CharaExpTable rows(std::max<int>(0, define().DEF_CHARA_EXP_TABLE_MAX));
    for (size_t row = 0; row < rows.size(); ++row)
        rows[row] = readList<int32_t>(table.dictionary(toText(int64_t(row + 1))));
    return rows;
}
Dictionary dicSetCharaExpData(const CharaExpTable& table) { return writeList(table); }

std::vector<_CharaData> sortCharaData(std::vector<_CharaData> charas, int8_t type)
{
    return sortedByType(std::move(charas), sortKeys, type);
}

int32_t getViewStatusNum(int8_t type, const _CharaData& chara)
{
    // These are the values without the weapon, because DetailLib adds the weapon's share itself.
    // Other types give 0.
    return type == 1 ? chara.at : type == 2 ? chara.hp : 0;
}

std::string getThumFullPath(uint32_t chara_id)
{
    return assetPath(define().DEF_IMG_CHARA_THUM_PATH, chara_id);
}
std::string getBustUpFullPath(uint32_t chara_id)
{
    return assetPath(define().DEF_IMG_CHARA_BUSTUP_PATH, chara_id);
}
std::string getCutinFullPath(uint32_t chara_id)
{
    return assetPath(define().DEF_IMG_CHARA_CUTIN_PATH, chara_id);
}
std::string getMiniFullPath(uint32_t chara_id)
{
    // The "%s" goes in as an argument and so stays in the path, for the caller to fill with a
    // part's name.
    return assetPath(define().DEF_IMG_CHARA_MINI_PATH, chara_id, "%s");
}
std::string getVoiceFullPath(int32_t voice_id, const std::string& name)
{
    return assetPath(define().DEF_SOUND_VOICE_WAVE_PATH, voice_id, name);
}
std::string getDialogVoiceFullPath(int32_t id, const std::string& name)
{
    return assetPath(define().DEF_SOUND_DIALOG_WAVE_PATH, id, name);
}

}  // namespace CharaLib
