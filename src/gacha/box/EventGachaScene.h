#pragma once

#include "gacha/box/BoxFamily.h"
#include "ui/Screen.h"

// An event's box: one draw or several for points, what is in it, and a new filling.
class EventGachaScene final : public Screen {
public:
    // Asks the server how the box stands by now, and comes to it.
    static RefPtr<Scene> open(const BoxFamily& family, int32_t event_id, int32_t box_id, bool isAfter);
    // The same box once more.
    static RefPtr<Scene> open(const Box& box);
    explicit EventGachaScene(const Box& box);

private:
    void goBack() override;
    Block makeSmallButton(const char* label, void (EventGachaScene::*pressed)(), bool isOn);
    Block makeDrawButton(const DrawOffer& offer, bool isSeveral);

    void askForDraw(bool isSeveral);
    void drawFromBox(Layer& popup, bool isSeveral);
    void showPrizes();
    void askForRefill();
    void tellThatItIsEmpty();

    Box m_box;
};
