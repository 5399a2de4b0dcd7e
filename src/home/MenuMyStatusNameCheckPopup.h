/*
 * Carries a typed name from the question to MenuMyStatusNameUpdate, in a callback that owns its
 * copy of the name.
 */
#pragma once

#include "home/MenuMyStatusNameUpdate.h"
#include "ui/TypedTextPopup.h"

// Asks before the player's name is changed.
class MenuMyStatusNameCheckPopup final : public TypedTextPopup {
public:
    explicit MenuMyStatusNameCheckPopup(const std::string& name)
        : TypedTextPopup("變更玩家名稱。", name,
                         [this, name] { StillScene::push<MenuMyStatusNameUpdate>(*this, name); })
    {
    }
};
