#pragma once

#include "records/quest/QuestChoice.h"
#include "ui/lists/ListScreen.h"

struct _QuestHelpUser;

// The players whose leaders may join the battle as its fifth member.
class QuestFriendScene final : public ListScreen {
public:
    explicit QuestFriendScene(const QuestChoice& choice);

private:
    RefPtr<Node> makeEntry(const _QuestHelpUser& helper);
    void goBack() override;

    QuestChoice m_choice;
};
