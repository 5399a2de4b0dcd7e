/*
 * Edits copies of the volume, text speed and notification settings, and stores them after the
 * server's reply. The constructor fills m_volume and m_push and builds a row for each field; the
 * rows' callbacks write straight into these members. decide() sends the push settings, keeps the
 * volumes with the user_setting that comes back, reschedules the local notifications, and closes
 * the page after a short wait.
 */
#include "home/MenuSoundPushScene.h"

#include "core/NotificationLib.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "engine/data/Fill.h"
#include "engine/nodes/Action.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/requests/Ask.h"

namespace {

constexpr Pixels WindowSize{611, 680};
// Settings go from 0 to 1, the sliders to 10.
constexpr float Scale = 10;

// The member pointer says which field a row edits, so one loop can build all the slider rows.
constexpr struct {
    const char* title;
    float _VolumeSetting::*setting;
} Sliders[] = {{"BGM音量", &_VolumeSetting::bgm},
               {"SE音量", &_VolumeSetting::se},
               {"文字速度", &_VolumeSetting::text_speed}};
constexpr struct {
    const char* title;
    // These flags say what is off: true means that the notification does not come.
    bool _PushSetting::*isOff;
} Switches[] = {{"行動值完全回復通知", &_PushSetting::act},
                {"遊戲狀況通知", &_PushSetting::game},
                {"營運公告", &_PushSetting::management}};

// Anything above 0 counts for 1 at least.
float audible(float value)
{
    // 0.4 becomes 1, while 0 stays 0 and 3.7 stays 3.7, so a slider just above zero is not taken
    // for silence.
    return value > 0 && value < 1 ? 1 : value;
}

std::string shown(float value)
{
    // The cast cuts off the fraction: 3.7 shows as 3, and 0.4 as 1 through audible().
    return fill("%d", static_cast<int>(audible(value)));
}

Label* placeLeft(Node& plate, const std::string& text, float x)
{
    Label* label = plate.addChild(makeText(text, 12, Black));
    label->setAnchor(0, 0.5f);
    label->setPosition(x, plate.height() / 2);
    return label;
}

bool schedule(const Dictionary& reply)
{
    // Reads the stored setting, which keep() in decide() writes from the reply, so the parts must
    // have been stored before this runs.
    NotificationLib::setSetting(SettingLib::readPushSetting());
    NotificationLib::setLocalAct(reply.number("time_act"));
    const Dictionary& returns = reply.dictionary("time_explore");
    // The keys are party numbers as text, from "1" on. With "1" at 0 and "2" at 900, only party 2
    // gets a notification.
    for (int party = 1; party <= define().DEF_EXPLORE_PARTY_MAX; ++party)
        if (int64_t time = returns.number(toText(int64_t(party))); time > 0)
            NotificationLib::setLocalExplore(time, party);
    return true;
}

}  // namespace

MenuSoundPushScene::MenuSoundPushScene()
    : MenuPage("SoundPushLabel.png"),
      m_volume(SettingLib::readVolumeSetting()),
      m_push(NotificationLib::getSetting())
{
    Node* window = addChild(LayoutLib::makeWindow(LayoutLib::Window::BeigeFrame, WindowSize));
    window->setPosition(area().middle());
    // A window 400 high gives a rowHeight of 60: the first row's middle lies at 365, each next one
    // 55 lower, and the sixth at 90, above the button at 40.
    float rowHeight = 0.15f * window->height(), y = window->height() - 5 - rowHeight / 2;
    auto add = [&](RefPtr<Node> row) {
        placeMiddle(*window, std::move(row), {window->width() / 2, y});
        y -= rowHeight - 5;
    };
    // m_volume and m_push outlive this constructor, which lets the callbacks keep references to
    // their fields.
    for (auto& [title, setting] : Sliders) add(makeSliderRow(title, m_volume.*setting));
    for (auto& [title, isOff] : Switches) add(makeSwitchRow(title, m_push.*isOff));

    auto decision = MenuItem::create("Popup/Button/Decision.png", bind(this, &MenuSoundPushScene::decide));
    placeButton(*window, std::move(decision), {window->width() / 2, 0.1f * window->height()});
}

RefPtr<Node> MenuSoundPushScene::makeSliderRow(const char* title, float& setting)
{
    constexpr float Width = WindowSize.width / 2;
    auto row = Node::create();
    Node* plate = placeMiddle(
        *row,
        LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{0.8f * Width, 0.075f * WindowSize.height}),
        {-Width / 4, 0});
    placeLeft(*plate, title, 5);
    placeLeft(*plate, ":", 5 + 0.6f * plate->width());
    Label* number = placeLeft(*plate, shown(setting * Scale), 5 + 0.68f * plate->width());
    auto slider = ControlSliderLib::createControlSlider(Width / 4, 0, Scale, setting * Scale);
    slider->rescissionGrayProc();
    slider->setPosition(plate->position().x + plate->width() + 15, 0);
    // At 0.4 the label shows 1 and 0.1 is stored; at 3.5 it shows 3 and 0.35 is stored. number
    // stays valid because the plate, a child of the same row, holds the label.
    slider->setListener([this, &setting, number](float value, ControlSliderLib::Change change) {
        click(change);
        number->setText(shown(value));
        setting = audible(value) / Scale;
    });
    row->addChild(std::move(slider));
    return row;
}

RefPtr<Node> MenuSoundPushScene::makeSwitchRow(const char* title, bool& isOff)
{
    constexpr Pixels Size{0.9f * WindowSize.width, 0.1f * WindowSize.height};
    auto plate = LayoutLib::makeWindow(LayoutLib::Window::Brown, Size);
    placeLeft(*plate, title, 5);
    // The button that says what holds already takes no tap.
    Menu* menu = plate->addChild(Menu::create());
    auto add = [&](const std::string& name, float x, bool turnsOff) {
        // With isOff false, "off" can be tapped and "on" cannot; a tap on "off" sets isOff and
        // swaps the two. The cast relies on this menu holding nothing but MenuItems.
        auto press = bind(this, [&isOff, menu, turnsOff] {
            Sound::playEffect("SE/All/ContentSelect.wav");
            isOff = turnsOff;
            for (auto& button : menu->children())
                static_cast<MenuItem&>(*button).setEnabled((button->tag() == 1) != isOff);
        });
        auto picture = [&](const char* state) { return Sprite::create("Menu/SoundPush/" + name + state); };
        auto button = MenuItem::create(picture("off.png"), nullptr, picture("on.png"), press);
        button->setPosition(x * plate->width(), plate->height() / 2);
        button->setEnabled(turnsOff != isOff);
        // turnsOff doubles as the tag, 1 for "off" and 0 for "on", by which press tells the
        // buttons apart.
        menu->addChild(std::move(button), 0, turnsOff);
    };
    add("off", 0.65f, true);
    add("on", 0.88f, false);
    return plate;
}

// A drag reports many values, and clicks at every fifth.
void MenuSoundPushScene::click(ControlSliderLib::Change change)
{
    bool isDrag = change == ControlSliderLib::Change::Drag;
    // Runs through 1, 2, 3, 4 and 0, and the 0 clicks. Other changes click at once and leave the
    // count alone.
    if (isDrag) m_dragged = (m_dragged + 1) % 5;
    if (!isDrag || m_dragged == 0) Sound::playEffect("SE/All/Up.wav");
}

void MenuSoundPushScene::decide()
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    // The volumes are copied at the moment of decision. If writing them fails, && leaves the push
    // setting unwritten too.
    const auto keep = [volume = m_volume](const Dictionary& userSetting) {
        return SettingLib::writeVolumeSetting(volume) &&
               SettingLib::writePushSettingForUserSetting(userSetting);
    };
    ask(*this, {.request = {.path = "menu/soundpush/set_push_setting.php",
                            .keys = {{"push_setting", writeRecord(m_push)}},
                            .parts = {{"user_setting", Part::Required, keep}},
                            .read = schedule,
                            .mayRepeat = true},
                .next = [](Layer& asking, const Dictionary&) {
                    // The stored volumes take effect half a second after success, just before the
                    // page is popped.
                    asking.run(Actions::sequence({Actions::delay(0.5f), Actions::call([](Node*) {
                                                      SettingLib::influenceVolumeSetting();
                                                      Director::get().pop();
                                                  })}));
                }});
}
