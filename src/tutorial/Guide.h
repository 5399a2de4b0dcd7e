#pragma once

#include <functional>
#include <optional>

#include "engine/nodes/ColorLayer.h"

class Animation;
class DescFrameLib;

// Leads a new player through a screen, one lesson at a time. The screen goes dark and somebody speaks. Once
// the last page is there, what the lesson is about is lit, and a hand shows what to do with it. Until the
// next lesson, or until the guide rests, nothing else on the screen hears of a finger.
//
//     m_guide = addChild(make<Guide>("Battle"), Guide::Z);
//     m_guide->teach({.phase = 1, .lit = &member(3), .hand = Guide::Hand{{20, 14}, "flick", {110, 0}}});
//     ...
//     if (hasStepped(3)) m_guide->rest();
class Guide final : public ColorLayer {
public:
    // Above the bars.
    static constexpr int Z = 101;

    struct Hand {
        // From the position of what is lit, or from the middle of the screen.
        Point from{20, -10};
        // "tap_single", "tap_double", "flick".
        const char* gesture = "tap_single";
        // Goes this way, over and over.
        Point way{};
    };
    struct Lesson {
        // What is said, as the guide's file numbers it.
        int phase = 1;
        // Drawn over the dark and open to fingers, with all that is in it. It may be anywhere on the screen,
        // and it says itself what a finger has done.
        Node* lit = nullptr;
        std::optional<Hand> hand = {};
        // Hears once that the last page is there.
        std::function<void()> read = nullptr;
        // Hears of a tap anywhere after that.
        std::function<void()> tapped = nullptr;
        // Speaks from the lower edge.
        bool isBelow = false;
    };

    // Speaks with the words of "Tutorial/Desc/<file>.plist", and rests until the first lesson. The back key
    // does nothing on a screen that has a guide.
    explicit Guide(const std::string& file);

    void teach(Lesson lesson);
    // Everything has been read, and the gesture is allowed. Only fingers that have come down since then
    // count.
    bool isRead() const { return m_readAt != 0; }
    // The screen is as it was before.
    void rest();

    bool takesTouch(const Touch& touch) const override;
    void touchEnded(const Touch& touch) override;
    void visit(Renderer& renderer, const Transform& parentToWorld) override;

private:
    void update();

    DescFrameLib* m_frame;
    Animation* m_hand;
    Lesson m_lesson;
    WeakPtr<Node> m_lit;
    // In clock ticks.
    int64_t m_readAt = 0;
};
