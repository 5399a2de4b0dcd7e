#pragma once

#include "records/chara/CharaLib.h"
#include "records/chara/Whereabouts.h"
#include "records/Selection.h"
#include "records/Standing.h"

// Which characters the screens of this room let the player choose.
struct PickRules {
    const Selection& picks;
    Whereabouts where;
    // The one who grows: nobody until the player has chosen it, and on a sale.
    _CharaData base;
    // How likely the materials chosen so far awaken it.
    int successPer = 0;

    Standing asPowerupBase(const _CharaData& chara) const;
    Standing asPowerupMaterial(const _CharaData& chara) const;
    Standing asArousalBase(const _CharaData& chara) const;
    Standing asArousalMaterial(const _CharaData& chara) const;
    Standing forSale(const _CharaData& chara) const;
};
