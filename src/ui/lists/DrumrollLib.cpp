/*
 * Holds the tables of what each drum offers and turns a chosen row into the kind and value that
 * the record libraries take. A SortList value indexes its entry in Lists, which names the file and
 * the two drums; captions and meanings come from the same rows, so they stay together. Choices are
 * stored as row numbers, and a number is checked against its drum before a row is looked up.
 * Automatic choices take another way: writeAuto leaves a row in a file, and takeAuto reads it,
 * deletes the file and returns the constant.
 */
#include "ui/lists/DrumrollLib.h"

#include <algorithm>
#include <functional>
#include <span>

#include "core/DefineLib.h"
#include "core/File.h"
#include "engine/data/Fill.h"
#include "records/ChoiceFile.h"

namespace {

// What a row says, and what it means to the record libraries. Values are constants of the server.
struct Row {
    const char* caption;
    int8_t kind = 0;
    // Points to a member of the constants instead of holding its value, so that the tables can be
    // constexpr while valueOf asks define() at the time of use. Null where the kind alone says
    // enough; the value is then 0.
    int8_t _Define::*value = nullptr;
};
using Drum = std::span<const Row>;

// A row with nothing but this caption keeps kind and value at 0, which means no filter.
constexpr const char* All = "全部顯示";

// The kind says what to filter by, the value what to look for: 1 goes with an attribute, 2 with a
// tribe, 3 with a rarity, while 4, 5 and 7 need no value. Files store the position of a row, so a
// row inserted or moved here changes what choices already stored mean; add new ones at the end.
constexpr Row CharaWhere[] = {{All},
                              {"隊伍", 4},
                              {"探索隊", 5},
                              {"我的最愛", 7},
                              {"屬性：無", 1, &_Define::DEF_ATTR_UN},
                              {"屬性：炎", 1, &_Define::DEF_ATTR_FLAME},
                              {"屬性：水", 1, &_Define::DEF_ATTR_AQUA},
                              {"屬性：樹", 1, &_Define::DEF_ATTR_TREE},
                              {"種族：人類", 2, &_Define::DEF_CHARA_TRIBE_HUMAN},
                              {"種族：精靈", 2, &_Define::DEF_CHARA_TRIBE_ELF},
                              {"種族：獸人", 2, &_Define::DEF_CHARA_TRIBE_ANIMAL},
                              {"種族：魔族", 2, &_Define::DEF_CHARA_TRIBE_DEMONIC},
                              {"種族：熊熊", 2, &_Define::DEF_CHARA_TRIBE_BEAR},
                              {"稀有度：UR", 3, &_Define::DEF_RARE_UR},
                              {"稀有度：SR", 3, &_Define::DEF_RARE_SR},
                              {"稀有度：R", 3, &_Define::DEF_RARE_R},
                              {"稀有度：HN", 3, &_Define::DEF_RARE_HN},
                              {"稀有度：N", 3, &_Define::DEF_RARE_N}};
// In a sort drum the kind carries the direction too: rarity from high to low is 13, from low to
// high 14. The numbers need not follow the order of the rows.
constexpr Row CharaSort[] = {{"取得順序", 1},
                             {"稀有度\n(高到低)", 13},
                             {"稀有度\n(低到高)", 14},
                             {"等級\n(高到低)", 15},
                             {"等級\n(低到高)", 16},
                             {"總攻擊力\n(高到低)", 5},
                             {"未裝備武器攻擊力\n(高到低)", 7},
                             {"總體力\n(高到低)", 9},
                             {"未裝備武器體力\n(高到低)", 11},
                             {"角色ID順序", 4}};
// The book has no parties and no favourites.
constexpr Row BookWhere[] = {CharaWhere[0],  CharaWhere[4],  CharaWhere[5],  CharaWhere[6],  CharaWhere[7],
                             CharaWhere[8],  CharaWhere[9],  CharaWhere[10], CharaWhere[11], CharaWhere[12],
                             CharaWhere[13], CharaWhere[14], CharaWhere[15], CharaWhere[16], CharaWhere[17]};
// The order by character ID is 18 here, not 4 as in CharaSort.
constexpr Row BookSort[] = {{"角色ID順序", 18}, {"稀有度\n(高到低)", 13}, {"稀有度\n(低到高)", 14}};
constexpr Row BookStorySort[] = {
    {"角色ID順序", 18}, {"故事追加\n(從新到舊排序)", 19}, {"故事追加\n(從舊到新排序)", 20}};

// Two filter drums share these captions but not the numbers of the kinds: WeaponWhere has 2 for
// the weapon type and 1 for the rarity, CreateWeaponWhere has 3 and 2.
template <int8_t Kind, int8_t Rare>
constexpr Row WeaponRows[] = {{All},
                              {"武器種類：劍", Kind, &_Define::DEF_WEAPON_KIND_SWORD},
                              {"武器種類：斧", Kind, &_Define::DEF_WEAPON_KIND_AX},
                              {"武器種類：槍", Kind, &_Define::DEF_WEAPON_KIND_SPEAR},
                              {"武器種類：錘", Kind, &_Define::DEF_WEAPON_KIND_MACE},
                              {"稀有度：UR", Rare, &_Define::DEF_RARE_UR},
                              {"稀有度：SR", Rare, &_Define::DEF_RARE_SR},
                              {"稀有度：R", Rare, &_Define::DEF_RARE_R},
                              {"稀有度：HN", Rare, &_Define::DEF_RARE_HN},
                              {"稀有度：N", Rare, &_Define::DEF_RARE_N}};
constexpr Drum WeaponWhere = WeaponRows<2, 1>;
constexpr Drum CreateWeaponWhere = WeaponRows<3, 2>;
// First is the kind of the first row and also picks its caption; the other four rows are the same
// in both drums.
template <int8_t First>
constexpr Row WeaponSortRows[] = {{First == 1 ? "取得順序" : "可鍊金順序", First},
                                  {"稀有度\n(高到低)", 7},
                                  {"稀有度\n(低到高)", 8},
                                  {"武器的攻擊力\n(高到低)", 3},
                                  {"武器的體力\n(高到低)", 5}};
constexpr Drum WeaponSort = WeaponSortRows<1>;
constexpr Drum CreateWeaponSort = WeaponSortRows<2>;

constexpr Row MaterialWhere[] = {{All},
                                 {"稀有度：UR", 1, &_Define::DEF_RARE_UR},
                                 {"稀有度：SR", 1, &_Define::DEF_RARE_SR},
                                 {"稀有度：R", 1, &_Define::DEF_RARE_R},
                                 {"稀有度：HN", 1, &_Define::DEF_RARE_HN},
                                 {"稀有度：N", 1, &_Define::DEF_RARE_N}};
constexpr Row MaterialSort[] = {
    {"稀有度\n(高到低)", 3}, {"稀有度\n(低到高)", 4}, {"持有數\n(高到低)", 5}, {"持有數\n(低到高)", 6}};
// Fills the place of a drum that a list does not have. Its single row makes hasWhere or hasSort
// false, and its kind is 0.
constexpr Row NoChoice[] = {{"無"}};
constexpr Row FriendSort[] = {
    {"最終遊玩順序", 1}, {"等級順序", 3}, {"角色的稀有度順序", 5}, {"角色的等級順序", 7}};
// Only the value tells these rows apart. The kind is 0 in each, and even the first row has a
// constant of its own.
constexpr Row PresentWhere[] = {{All, 0, &_Define::DEF_PRESENT_BOX_ACCEPT_ALL},
                                {"同伴角色", 0, &_Define::DEF_PRESENT_BOX_ACCEPT_CHARA},
                                {"武器", 0, &_Define::DEF_PRESENT_BOX_ACCEPT_WEAPON},
                                {"武器素材", 0, &_Define::DEF_PRESENT_BOX_ACCEPT_MATERIAL},
                                {"道具", 0, &_Define::DEF_PRESENT_BOX_ACCEPT_ITEM},
                                {"點數", 0, &_Define::DEF_PRESENT_BOX_ACCEPT_POINT}};

// The kind is left at 0, as takeAuto returns the value alone.
constexpr Row AutoEdit[] = {{"攻擊力優先", 0, &_Define::DEF_PARTY_AUTO_FLG_AT},
                            {"體力優先", 0, &_Define::DEF_PARTY_AUTO_FLG_HP},
                            {"無屬性攻擊力強化", 0, &_Define::DEF_PARTY_AUTO_FLG_ATTR_UN},
                            {"炎屬性攻擊力強化", 0, &_Define::DEF_PARTY_AUTO_FLG_ATTR_FLAME},
                            {"水屬性攻擊力強化", 0, &_Define::DEF_PARTY_AUTO_FLG_ATTR_AQUA},
                            {"樹屬性攻擊力強化", 0, &_Define::DEF_PARTY_AUTO_FLG_ATTR_TREE}};
constexpr Row AutoEquip[] = {{"攻擊力優先", 0, &_Define::DEF_CHARA_EQUIP_AUTO_FLG_AT},
                             {"體力優先", 0, &_Define::DEF_CHARA_EQUIP_AUTO_FLG_HP}};

struct List {
    SortList list;
    // The middle part of the file name. Changing it makes the list lose the choice stored so far.
    const char* file;
    Drum where;
    Drum sort;
};

using enum SortList;
// Lists may share drums, yet each has its own file, so a choice in one leaves the others alone.
constexpr List Lists[] = {
    {PartyEdit, "Edit", CharaWhere, CharaSort},
    {CharaList, "CharaList", CharaWhere, CharaSort},
    {PowerupBase, "PowerupBase", CharaWhere, CharaSort},
    {PowerupChara, "PowerupChara", CharaWhere, CharaSort},
    {CharaSale, "Sale", CharaWhere, CharaSort},
    {Friend, "Friend", NoChoice, FriendSort},
    {FriendApply, "FriendApply", NoChoice, FriendSort},
    {CreateWeapon, "CreateWeapon", CreateWeaponWhere, CreateWeaponSort},
    {SaleWeapon, "SaleWeapon", WeaponWhere, WeaponSort},
    {MaterialList, "MaterialList", MaterialWhere, MaterialSort},
    {MaterialSale, "MaterialSale", MaterialWhere, MaterialSort},
    {CharaWeaponEquip, "CharaWeaponEquip", CharaWhere, CharaSort},
    {CharaWeaponSelect, "CharaWeaponSelect", WeaponWhere, WeaponSort},
    {ExploreEdit, "ExploreEditSelect", CharaWhere, CharaSort},
    {PresentBox, "PresentBox", PresentWhere, NoChoice},
    {PictureBookChara, "PictureBookCharaSelect", BookWhere, BookSort},
    {PictureBookCharaStory, "PictureBookCharaStorySelect", BookWhere, BookStorySort},
    {EventRaidAssistChara, "EventRaidAssistChara", CharaWhere, CharaSort},
    {AlchemyWeapon, "AlchemyWeapon", MaterialWhere, MaterialSort},
    {ArousalChara, "ArousalChara", CharaWhere, CharaSort},
};
static_assert(std::size(Lists) == static_cast<size_t>(Count));
// Searches for an entry that is not greater than the one before it. Finding none means strictly
// rising values, so Count entries taken from the values below Count each stand at their own index,
// as listOf needs.
static_assert(std::ranges::adjacent_find(Lists, std::greater_equal(), &List::list) == std::end(Lists),
              "they stand in the order of SortList");

const List& listOf(SortList list)
{
    // Count is no list: it is one past the last entry.
    return Lists[static_cast<size_t>(list)];
}

std::string fileOf(const std::string& list)
{
    // The text of the entry counts, not the name of the enumerator: ExploreEdit gives
    // "DrumrollExploreEditSelectWhereSort.plist".
    return "Drumroll" + list + "WhereSort.plist";
}

std::string exploreFile(int party)
{
    // Each party has its own file; party 2 gives "DrumrollExploreStageWhereSort2.plist".
    return fill("DrumrollExploreStageWhereSort%d.plist", party);
}

std::vector<std::string> captionsOf(Drum drum)
{
    std::vector<std::string> captions;
    for (const Row& row : drum) captions.emplace_back(row.caption);
    return captions;
}

bool isRow(Drum drum, int row)
{
    // A drum of four rows, such as MaterialSort, takes the numbers 2 to 5.
    return row >= DrumrollLib::FirstRow && row < DrumrollLib::FirstRow + static_cast<int>(drum.size());
}

Row rowOf(Drum drum, int row)
{
    // Row 4 of CharaSort is drum[2], kind 14. A number outside the drum gives an empty row with
    // kind 0 and no value, which callers pass on as "none"; its caption is null, so it must not be
    // shown.
    return isRow(drum, row) ? drum[static_cast<size_t>(row - DrumrollLib::FirstRow)] : Row{};
}

int8_t valueOf(const Row& row)
{
    return row.value ? define().*row.value : 0;
}

// The file in which an automatic choice waits, with the drum that gives its row a meaning.
struct Criterion {
    ChoiceFile file;
    Drum drum;
};
// Indexed by Auto, so the entries must keep the order of its enumerators.
constexpr Criterion Criteria[] = {
    {{"DrumrollAutoEdit.plist", "autoEditIdx", DrumrollLib::FirstRow}, AutoEdit},
    {{"DrumrollAutoEquip.plist", "autoEquipIdx", DrumrollLib::FirstRow}, AutoEquip}};

const Criterion& criterionOf(DrumrollLib::Auto what)
{
    return Criteria[static_cast<size_t>(what)];
}

}  // namespace

DrumrollLib::Rows DrumrollLib::readRows(SortList list)
{
    const List& drums = listOf(list);
    Dictionary stored = File::readDictionary(fileOf(drums.file));
    // A row that is no longer there counts as the first.
    auto row = [&](Drum drum, const char* key) {
        auto number = static_cast<int>(stored.number(key));
        return isRow(drum, number) ? number : FirstRow;
    };
    // Each drum is checked on its own, so a filter row that is gone does not cost the stored
    // order.
    return {row(drums.where, "whereIdx"), row(drums.sort, "sortIdx")};
}

bool DrumrollLib::writeRows(SortList list, Rows rows)
{
    // The rows are written as they come; readRows checks them on the way back.
    return File::writeDictionary(fileOf(listOf(list).file),
                                 {{"whereIdx", rows.where}, {"sortIdx", rows.sort}});
}

std::vector<std::string> DrumrollLib::whereCaptions(SortList list)
{
    return captionsOf(listOf(list).where);
}

std::vector<std::string> DrumrollLib::sortCaptions(SortList list)
{
    return captionsOf(listOf(list).sort);
}

bool DrumrollLib::hasWhere(SortList list)
{
    return listOf(list).where.size() > 1;
}

bool DrumrollLib::hasSort(SortList list)
{
    return listOf(list).sort.size() > 1;
}

DrumrollLib::Filter DrumrollLib::getWhere(SortList list, int row)
{
    // Row 6 of CharaWhere is drum[4] and gives kind 1 with DEF_ATTR_UN. On BookWhere the same row
    // 6 gives DEF_ATTR_TREE, so a row number is worth something only together with its list.
    Row chosen = rowOf(listOf(list).where, row);
    return {chosen.kind, valueOf(chosen)};
}

int8_t DrumrollLib::getSort(SortList list, int row)
{
    return rowOf(listOf(list).sort, row).kind;
}

int DrumrollLib::readExploreStage(int party)
{
    // Returned as stored, since the number of destinations is not known here; the caller has to
    // check the row before using it.
    return static_cast<int>(File::readDictionary(exploreFile(party)).number("whereIdx"));
}

bool DrumrollLib::writeExploreStage(int party, int row)
{
    // Only whereIdx is read back; sortIdx gives the file the same two keys as the files of the
    // lists.
    return File::writeDictionary(exploreFile(party), {{"whereIdx", row}, {"sortIdx", FirstRow}});
}

std::vector<std::string> DrumrollLib::autoCaptions(Auto what)
{
    return captionsOf(criterionOf(what).drum);
}

bool DrumrollLib::writeAuto(Auto what, int row)
{
    return criterionOf(what).file.write(row);
}

bool DrumrollLib::dropAuto(Auto what)
{
    return File::dropFile(criterionOf(what).file.name);
}

int8_t DrumrollLib::takeAuto(Auto what)
{
    const auto& [file, drum] = criterionOf(what);
    // Without a file no choice waits. This keeps a missing choice apart from one that stands at
    // the first row.
    if (!File::fileExists(file.name)) return 0;
    auto row = static_cast<int>(file.read());
    // The row is read before its file goes. Once the file is gone a second call returns 0, so a
    // choice takes effect a single time.
    dropAuto(what);
    // Row 4 of AutoEdit is drum[2], the constant DEF_PARTY_AUTO_FLG_ATTR_UN; a row outside the
    // drum gives 0, as if none waited.
    return valueOf(rowOf(drum, row));
}
