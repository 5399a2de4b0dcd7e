#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Sprite.h"

enum class Align { Left, Center, Right };
enum class AlignY { Top, Center, Bottom };

// A text, standing by its centre. Its size is known at once, without a renderer too. White unless coloured.
class Label : public Node {
public:
    // With a box, the text wraps at its width (0: no wrapping) and stands in it as aligned; a height of 0
    // grows with the text.
    static RefPtr<Label> create(const std::string& text, const std::string& font, float size, Size box = {},
                                Align align = Align::Center, AlignY alignY = AlignY::Top);
    Label(std::string text, std::string font, float size, Size box, Align align, AlignY alignY);

    const std::string& text() const { return m_text; }
    void setText(const std::string& text);
    const std::string& font() const { return m_font; }
    float fontSize() const { return m_fontSize; }
    void setBox(Size box);
    // Offset in points, y up; opacity from 0 to 1.
    void setShadow(Point offset, float opacity, float blur);

    void draw(Renderer& renderer) override;
    std::string description() const override { return m_text; }

private:
    // A letter with the place of its pen on the base line.
    struct Letter {
        char32_t letter;
        Point pen;
    };
    // Letters with their pictures on one page.
    struct Run {
        RefPtr<Texture> page;
        std::vector<Corner> corners;
    };

    void layOut();
    void typeset(float pixelsInPoint);

    std::string m_text;
    std::string m_font;
    float m_fontSize;
    Size m_box;
    Align m_align;
    AlignY m_alignY;
    Point m_shadowOffset;
    float m_shadowOpacity = 0;
    float m_shadowBlur = 0;
    std::vector<Letter> m_letters;
    std::vector<Run> m_runs;
    // What the runs were made for; 0 when they must be made anew.
    float m_pixelsInPoint = 0;
};
