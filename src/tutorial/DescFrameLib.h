#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Menu.h"

class Animation;

// The window in which the tutorial's guide speaks to the player, page by page. One can skip to the last page
// of what is said now, and read again all that was said before. It stands by its lower-left corner.
class DescFrameLib final : public Node {
public:
    // Its words are in "Tutorial/Desc/", in phases that count from 1. The buttons are asked for a touch with
    // this priority.
    DescFrameLib(const std::string& file, int touchPriority);

    // Says something else, from its first page on.
    void changePhase(int phase);
    // Whether the last page is to be seen.
    bool getEndFlg() const { return m_page + 1 >= pages().size(); }

private:
    struct Page {
        std::string words;
        // What the face and the balloon beside it do. Without a name they go on as they are.
        std::string express;
        std::string emot;
    };
    using Phase = std::vector<Page>;

    const Phase& pages() const { return m_phases[m_told.back()]; }
    void addButtons(int touchPriority);
    void turnTo(size_t page);
    void next();
    void skip();
    void openLog();

    std::vector<Phase> m_phases;
    // The phases so far, and the page of the last one.
    std::vector<size_t> m_told;
    size_t m_page = 0;

    Node* m_window;
    Node* m_words = nullptr;
    Animation* m_face;
    Animation* m_emotion;
    Point m_corner;
    MenuItem* m_skip = nullptr;
    MenuItem* m_next = nullptr;
};
