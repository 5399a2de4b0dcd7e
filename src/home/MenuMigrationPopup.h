#pragma once

#include "home/MenuMigrationUpdate.h"
#include "ui/TypedTextPopup.h"

// Asks before the password of a migration is set, and shows it: there is no second box that could tell a
// slip.
class MenuMigrationPopup final : public TypedTextPopup {
public:
    explicit MenuMigrationPopup(const std::string& password)
        : TypedTextPopup("變更密碼。", password,
                         [this, password] { StillScene::push<MenuMigrationUpdate>(*this, password); })
    {
    }
};
