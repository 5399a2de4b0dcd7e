#pragma once

#include "core/Routes.h"
#include "ui/lists/ListScreen.h"

// The lists from which all quests begin. Icons above them lead from one to another, and one goes back home.
class QuestTopScene : public ListScreen {
protected:
    explicit QuestTopScene(const std::string& picture);

    // At one end of the row of icons.
    MenuItem* addIcon(RefPtr<Node> picture, Align end, std::function<RefPtr<Scene>()> open);

private:
    Menu* m_icons = nullptr;
};
