#include "ui/Text.h"

#include "engine/Director.h"

RefPtr<Label> makeText(const std::string& text, float size, Color color, Size box, Align align, AlignY alignY)
{
    float scale = Director::get().winSize().width / 320;
    auto label = Label::create(text, "Verdana-Bold", scale * size, box, align, alignY);
    label->setColor(color);
    return label;
}
