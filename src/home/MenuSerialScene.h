#pragma once

#include "home/MenuPage.h"

// The campaigns that take serial codes. A tap on one opens the entry of its code.
class MenuSerialScene final : public MenuPage {
public:
    MenuSerialScene();
};
