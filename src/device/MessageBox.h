#pragma once

#include <string>

#include "engine/nodes/ColorLayer.h"

// The phone's own dialog with a title, a text and one button. It stands above every scene and takes all
// touches, while the game below goes on.
class MessageBox : public ColorLayer {
public:
    // Once, as long as one that says the same is open.
    static void show(const std::string& title, const std::string& text);
    // What the back key does to the one in front. False when there is none.
    static bool closeFront();

    MessageBox(const std::string& title, const std::string& text);

private:
    std::string m_said;
};
