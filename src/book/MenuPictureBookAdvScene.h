#pragma once

#include "core/Routes.h"
#include "engine/nodes/Layer.h"

// The place where a story is told again. Each of its parts has the place to itself.
class MenuPictureBookAdvScene final : public Layer {
public:
    // Leaves a screen for the first of the parts that are left or, after the last, for what comes then.
    static void play(Layer& from, uint8_t bg_id, std::vector<std::string> scripts, Routes::Screen then);
    MenuPictureBookAdvScene(uint8_t bg_id, std::vector<std::string> scripts, Routes::Screen then);

private:
    void tell();
    void goOn();

    uint8_t m_place;
    std::vector<std::string> m_scripts;
    Routes::Screen m_then;
};
