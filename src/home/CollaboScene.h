#pragma once

#include "records/home/CollaboLib.h"
#include "ui/Screen.h"

class ScrollView;

// A long page about a campaign run together with another brand: what there is to win, the player's serial
// code to copy, the event that goes with it, and the way to the partner.
class CollaboScene final : public Screen {
public:
    CollaboScene(const std::string& picture, int collaboId);

private:
    RefPtr<Node> makeSerialBox();
    void viewInfo();
    void openCollaboURL();

    _CollaboData m_collabo = CollaboLib::readCollaboData();
    ScrollView* m_view;
};
