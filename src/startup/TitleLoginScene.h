#pragma once

#include "engine/nodes/Scene.h"
#include "publisher/cObjectManager.h"

// Asks the publisher whether this version of the kit, and then of the game, may play on, and where the game's
// servers are. Bears fly across the screen meanwhile.
class TitleLoginScene final : public Layer {
public:
    static RefPtr<Scene> scene() { return Scene::with(make<TitleLoginScene>()); }
    TitleLoginScene();

private:
    enum class Bear { Brown = 1, Black };

    void ask(const Vantrel::Api& check);
    void update();
    void apply(const Dictionary& gameVersion);
    void openTitle();
    void fail();
    void tellFailure();
    void flyBlackBear() { fly(Bear::Black); }
    void fly(Bear bear, float degrees = 0);

    const Vantrel::Api* m_check = nullptr;
    bool m_isUnheard = false;
};
