#pragma once

#include "book/BookList.h"

// What a list of the book shows on the way to a story, or of the stories themselves.
struct StoryList {
    struct Entry {
        std::function<RefPtr<Node>()> make;
        std::function<void(Layer& list)> open;
    };

    PictureBookShareLib::List list;
    const char* title;
    std::function<void(Layer& list)> back;
    std::vector<Entry> entries = {};
    // Spans the screen at the top.
    RefPtr<Node> picture = nullptr;
    int columns = 1;
};

// One such list.
class MenuPictureBookStoryScene final : public BookList {
public:
    explicit MenuPictureBookStoryScene(StoryList what);

private:
    void goBack() override;

    std::function<void(Layer& list)> m_back;
};
