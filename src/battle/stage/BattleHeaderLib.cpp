/*
 * Builds the bar above a battle and keeps its chest numbers and buttons up to date. The
 * constructor does all the layout, passing each chest count through updateTreasure, which later
 * calls use again to replace a number. A press goes to pause or changeSpeed, which play a sound
 * and then tell the owner through the functions it handed in. m_isFast holds the speed shown, and
 * showSpeed is what changes it together with the picture.
 */
#include "battle/stage/BattleHeaderLib.h"

#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

BattleHeaderLib::BattleHeaderLib(const TreasureLib::Counts& chests, std::function<void()> pause,
                                 std::function<void(bool isFast)> speed)
    : m_pause(std::move(pause)), m_speed(std::move(speed))
{
    m_head = addChild(Sprite::create("Battle/BG/Head.png"));
    setContentSize(m_head->contentSize());
    for (int kind = 1; kind <= std::ssize(chests); ++kind) updateTreasure(kind, chests[kind - 1]);

    auto addButton = [](const char* picture, const char* disabled, auto callback) {
        auto button = MenuItem::create(picture, callback);
        button->setDisabledPicture(Sprite::create(disabled));
        button->easeTouch();
        return button;
    };
    auto pauseButton = addButton("Battle/Button/PauseOn.png", "Battle/Button/PauseOff.png",
                                 bind(this, &BattleHeaderLib::pause));
    auto speedButton = addButton("Battle/Button/NormalSpeedOn.png", "Battle/Button/NormalSpeedOff.png",
                                 bind(this, &BattleHeaderLib::changeSpeed));
    const Size size = pauseButton->contentSize();
    const Point corner{m_head->width() - size.width / 2 - 2, m_head->height() - size.height / 2 - 2};
    pauseButton->setPosition(corner);
    speedButton->setPosition(corner.x - size.width / 2 - speedButton->width() / 2 - 12, corner.y);
    // Hidden rather than left out, so that setEnabled and showSpeed can use m_speedButton without
    // a check.
    speedButton->setVisible(m_speed != nullptr);
    m_pauseButton = pauseButton.get();
    m_speedButton = speedButton.get();
    m_head->addChild(Menu::create({pauseButton, speedButton}));

    // The key does not go through the menu, so it asks the button itself; setEnabled(false) thus
    // blocks both ways.
    KeypadLayer::addCallbackFunc(this, bind(this, [this] {
                                     if (m_pauseButton->isEnabled()) BattleHeaderLib::pause();
                                 }));
}

void BattleHeaderLib::updateTreasure(int kind, int count)
{
    constexpr float Places[] = {23, -44, -110};
    if (kind < 1 || kind > std::ssize(m_chests)) return;
    // A reference, so that the new node is written back to its slot and can be removed at the next
    // change. Kind 1 has slot 0, 23 right of the middle.
    Node*& number = m_chests[kind - 1];
    if (number) m_head->removeChild(number);
    const Point middle = m_head->contentSize().middle();
    number =
        placeMiddle(*m_head, NumberLib::makeSmallNum(count), {middle.x + Places[kind - 1], middle.y + 1});
}

void BattleHeaderLib::setEnabled(bool enabled)
{
    m_pauseButton->setEnabled(enabled);
    m_speedButton->setEnabled(enabled);
}

void BattleHeaderLib::pause()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    if (m_pause) m_pause();
}

void BattleHeaderLib::changeSpeed()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    // Flips m_isFast first, so the owner is told the new speed. initSpeed goes straight to
    // showSpeed and tells nobody.
    showSpeed(!m_isFast);
    if (m_speed) m_speed(m_isFast);
}

void BattleHeaderLib::showSpeed(bool isFast)
{
    m_isFast = isFast;
    m_speedButton->setNormalPicture(
        Sprite::create(isFast ? "Battle/Button/HighSpeed.png" : "Battle/Button/NormalSpeedOn.png"));
}
