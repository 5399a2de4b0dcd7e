#pragma once

#include <functional>

#include "engine/nodes/Sprite.h"
#include "records/chara/DetailLib.h"

// A number behind the label of attack (1) or hit points (2).
RefPtr<Node> withStrengthLabel(int8_t type, RefPtr<Node> number);

// The panels that tell how strong a character or a weapon is, and bars of experience.
namespace CharaLib {

// Brown windows with the labels alone, for those who fill them themselves.
RefPtr<Node> makeMyFrame();
RefPtr<Node> makeSimpleFrame();
// A thumbnail, the name, attack and hit points.
RefPtr<Node> makeSimpleStatusFrame(const _CharaData& chara);
// A thumbnail, level, attack and hit points with the weapon's, and the experience of the level. What a growth
// would add to it follows in purple; the number is what it gives in all.
RefPtr<Node> makeMyStatusFrame(const _CharaData& chara, int32_t gain = 0, int32_t number = 0);
// While the player chooses what it grows by: the level with the last one, where so much experience leads, and
// attack and hit points without a weapon. The thumbnail is a button for the details.
RefPtr<Node> makeGrowthFrame(const _CharaData& chara, int64_t gain, std::function<void()> details);

// As much of the width as the value is of the maximum.
RefPtr<Sprite> makeExpBarAqua(float value, float maximum, float width);
RefPtr<Sprite> makeExpBarPurple(float value, float maximum, float width);

// Its attack (1) or hit points (2), and behind them in brackets what its weapon adds.
RefPtr<Node> makeStrength(const _DetailData& pair, int8_t type);

}  // namespace CharaLib

namespace WeaponLib {

RefPtr<Node> makeMyFrame();
// What it adds to its character: blue, or green where its exclusive bonus applies.
RefPtr<Node> makeStrength(const _DetailData& pair, int8_t type);
// What the forge can create.
RefPtr<Node> makeMyStatusFrame(const _WeaponCreateData& recipe);

}  // namespace WeaponLib
