#pragma once

#include <string>
#include <vector>

#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Menu.h"

// What has been said in a story so far. It opens at the latest words.
class AdvLog final : public ColorLayer {
public:
    struct Entry {
        // Empty when nobody speaks.
        std::string speaker;
        std::vector<std::string> pages;
    };

    AdvLog(const std::vector<Entry>& entries, MenuItem::Callback close);
};
