#pragma once

#include <string>

#include "engine/nodes/Layer.h"
#include "engine/nodes/Scene.h"

class Label;

// Shows every widget of the engine, alive, on pages to leaf through. What a touch has done is said at the
// foot.
class Gallery : public Layer {
public:
    static RefPtr<Scene> scene(int page = 0);
    explicit Gallery(int page);

    void turnTo(int page);
    void say(const std::string& what);

private:
    int m_number = 0;
    bool m_hasDownloads = false;
    Node* m_page = nullptr;
    Label* m_title;
    Label* m_saying;
};
