#pragma once

#include "engine/Sprite.h"

// The panel on which results are told. Things go on it from the top down.
class ResultFrame final : public Sprite {
public:
    static RefPtr<ResultFrame> create(const std::string& picture = "All/Result/BaseFrame.png")
    {
        return make<ResultFrame>(picture);
    }
    explicit ResultFrame(const std::string& picture);

    // The guide says what she thinks of it.
    void addGuide(const std::string& text, float size = 12);

    // Where the room that is left begins.
    float top() const { return m_top; }

private:
    float m_top;
};
