#pragma once

#include "ui/Popup.h"

// Asks before the record of all fetched files is thrown away.
class CacheCheckPopup final : public Popup {
public:
    CacheCheckPopup();

private:
    void clear();
};
