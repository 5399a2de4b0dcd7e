/*
 * Moves a slider between 0 and 10 by taps and setters and compares the values and kinds of change
 * its listener reports. The tap helper hands over the reports and leaves the list empty, so that
 * each tap is compared alone.
 */
#include "tests/Game.h"
#include "ui/ControlSliderLib.h"

using Change = ControlSliderLib::Change;
using Reports = std::vector<std::pair<float, Change>>;

TEST(ControlSlider, TellsHowItsValueChanged)
{
    Game game;
    auto slider = ControlSliderLib::createControlSlider(100, 0, 10, 9.5f);
    slider->setPosition(160, 300);
    Reports reports;
    slider->setListener([&](float value, Change change) { reports.push_back({value, change}); });
    auto screen = Layer::create();
    screen->addChild(slider);
    Director::get().replace(Scene::with(screen));
    game.run(0.1);

    auto tap = [&](const char* picture) {
        game.tap(picture);
        return std::exchange(reports, {});
    };
    // The slider begins grey and its buttons report nothing until rescissionGrayProc is called.
    game.console().execute("tap All/Bar/SliderPlus.png");
    EXPECT_EQ(reports, Reports{});
    slider->rescissionGrayProc();
    // The value stops at the maximum of 10, though it started at 9.5.
    EXPECT_EQ(tap("All/Bar/SliderPlus.png"), (Reports{{10, Change::Plus}}));
    EXPECT_EQ(tap("160,300"), (Reports{{5, Change::Drag}, {5, Change::Drag}}));
    slider->setTarGetNum(0.4f);
    EXPECT_EQ(tap("All/Bar/SliderMinus.png"), (Reports{{0, Change::Minus}}));
    slider->setBarMax(3);
    slider->setBarValue(2.5f);
    reports.clear();
    EXPECT_EQ(tap("All/Bar/SliderPlus.png"), (Reports{{3, Change::Plus}}));
    slider->setGrayProc();
    EXPECT_EQ(reports, (Reports{{0, Change::Drag}}));
    EXPECT_EQ(slider->getBarValue(), 0);
}
