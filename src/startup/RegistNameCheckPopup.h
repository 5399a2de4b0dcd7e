#pragma once

#include "startup/RegistNameUpdate.h"
#include "ui/TypedTextPopup.h"

// Asks before a new player gets this name.
class RegistNameCheckPopup final : public TypedTextPopup {
public:
    explicit RegistNameCheckPopup(const std::string& name)
        : TypedTextPopup("玩家名稱", name, [this, name] { StillScene::push<RegistNameUpdate>(*this, name); })
    {
    }
};
