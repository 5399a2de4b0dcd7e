/*
 * Builds the question before quitting from two labels, so that the game's name can be red.
 */
#include "home/QuitCheckPopup.h"

QuitCheckPopup::QuitCheckPopup() : Popup(PopupLib::makeCheckFrame())
{
    // The two meet there.
    const float x = 0.4f * frame()->width();
    Label* question = addLine("是否要結束", 12, Black, 0);
    // Right-aligned here and left-aligned below, the labels join at x.
    question->setAnchor(1, 0.5f);
    question->setPosition(x, question->position().y);
    Label* game = addLine("特斯米爾？", 12, Red, 0);
    game->setAnchor(0, 0.5f);
    game->setPosition(x, game->position().y);
    addNoAndYes([] { Director::get().quit(); });
}
