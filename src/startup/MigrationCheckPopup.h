#pragma once

#include "startup/MigrationUpdate.h"
#include "ui/Popup.h"

// Asks before another phone's account takes the place of this one's.
class MigrationCheckPopup final : public Popup {
public:
    MigrationCheckPopup(const std::string& id, const std::string& password)
        : Popup(PopupLib::makeCheckFrame())
    {
        addQuestion("確定要開始進行繼承嗎？", "※進行繼承後，\n就無法在原來的設備遊玩原有的遊戲資料。", 10, 2);
        addNoAndYes([this, id, password] { StillScene::push<MigrationUpdate>(*this, id, password); });
    }
};
