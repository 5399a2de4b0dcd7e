#pragma once

#include "records/quest/QuestChoice.h"
#include "ui/lists/ListScreen.h"

// The stages of an area, below its picture.
class QuestStagesScene : public ListScreen {
protected:
    QuestStagesScene(const QuestChoice& choice, const std::string& picture);

    // On with one of them.
    void enter(int act, int32_t stage_id);

    QuestChoice m_choice;
    Node* m_head;
};
