#pragma once

#include "records/things/WeaponLib.h"
#include "ui/popups/Popup.h"

// What the forge takes for its work, and what the player has of it.
struct ForgePrice {
    const char* icon = "All/Icon/Gold.png";
    int64_t cost = 0;
    int64_t held = 0;

    bool isPaid() const { return held >= cost; }
};

// The button that begins the work, in the picture that its folder has for a button that is on or off.
RefPtr<MenuItem> makeForgeButton(const std::string& name, const ForgePrice& price, bool isReady,
                                 MenuItem::Callback pressed);

// A weapon in a window: its thumbnail or whatever stands for it, how strong it is, and its skill.
RefPtr<Node> makeWeaponWindow(const _WeaponData& weapon, RefPtr<Node> thumbnail, float width);

// What the player is asked before the forge begins.
struct ForgeCheck {
    PopupLib::Frame frame = PopupLib::Frame::Big;
    // One below the other: what goes, and what may come.
    std::vector<Block> things;
    ForgePrice price;
    std::string note;
    const char* button = "Popup/Button/Alchemy.png";
    PopupAction forge;
};
void askBeforeForging(Layer& caller, ForgeCheck check);
