#pragma once

#include "chara/EditScene.h"
#include "tutorial/Guide.h"

// The first party: the guide leads the player's companion from the list into the leader's place.
class TutorialEditScene final : public EditScene {
public:
    // Opened like this, it shows everybody, the latest first.
    static RefPtr<Scene> scene();
    TutorialEditScene();

private:
    void drawParty() override;
    void teachPlace();
    void teachEnd();
    void send();

    Guide* m_guide;
};
