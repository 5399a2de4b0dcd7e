#pragma once

#include "engine/nodes/Sprite.h"
#include "records/chara/CharaLib.h"

// What the thumbnail of a character shows of it. A level of 0 is not shown.
struct CharaThum {
    CharaThum(uint32_t chara_id, int32_t tribe_id, int32_t attr_id, int32_t rare_id, int32_t lv = 0)
        : chara_id(chara_id), tribe_id(tribe_id), attr_id(attr_id), rare_id(rare_id), lv(lv)
    {
    }
    CharaThum(const _CharaData& chara)
        : CharaThum(chara.chara_id, chara.tribe_id, chara.attr_id, chara.rare_id, chara.lv)
    {
    }

    uint32_t chara_id;
    int32_t tribe_id, attr_id, rare_id, lv;
};

// Characters in small. A thumbnail becomes a button by MenuItem::create.
namespace CharaLib {

std::string getThumBgPath(int32_t attr_id, int32_t rare_id);
std::string getThumFramePath(int32_t rare_id);
std::string getThumTribePath(int32_t tribe_id, int32_t rare_id);
std::string getThumAttrPath(int32_t attr_id, int32_t rare_id);

RefPtr<Sprite> makeThum(const CharaThum& chara, bool isLocked = false, bool glows = false);
// On a strip with its attack (1) or hit points (2).
RefPtr<Node> makeThumStatus(const CharaThum& chara, int8_t viewType, int64_t value, bool isLocked = false,
                            bool glows = false);
// For the collection book: with its number, or its picture and rarity alone. A chara_id of 0 is one not seen
// yet.
RefPtr<Node> makeThumNumber(const CharaThum& chara, int64_t number);
RefPtr<Sprite> makeThumSimpleRare(uint32_t chara_id, int32_t rare_id);

// Lies over a chosen thumbnail: 0 for the first choice, from 1 on the order of the others.
RefPtr<Node> makeThumTarget(int number, uint8_t opacity = 160);
// Badges with how many breaks of the level limit, or awakenings, are left.
RefPtr<Sprite> makeLvLimitOverRest(int breaksMade);
RefPtr<Sprite> makeArousalRest(int left);
RefPtr<Sprite> makeRareStr(int32_t rare_id);

inline RefPtr<Sprite> makeTribe(int32_t tribe_id, int32_t rare_id)
{
    return Sprite::create(getThumTribePath(tribe_id, rare_id));
}
inline RefPtr<Sprite> makeAttr(int32_t attr_id, int32_t rare_id)
{
    return Sprite::create(getThumAttrPath(attr_id, rare_id));
}
inline RefPtr<Sprite> makeBustUpChara(uint32_t chara_id)
{
    return Sprite::create(getBustUpFullPath(chara_id));
}
bool existsButsUp(uint32_t chara_id);

}  // namespace CharaLib
