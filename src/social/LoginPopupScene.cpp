/*
 * Shows pop-ups over the calling scene, one frame at a time, and pops the scene once the last is
 * closed. open() picks the pop-ups, showNext() builds the frame for the next one, and the frame's
 * buttons lead to follow(), tick() and close(), the last of which calls showNext() again. m_next
 * stands one past the pop-up on display, so current() may be used only after showNext() has taken
 * one.
 */
#include "social/LoginPopupScene.h"

#include "core/KeypadLayer.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "core/Str.h"
#include "engine/data/Files.h"
#include "engine/nodes/ColorLayer.h"
#include "records/event/EventLib.h"
#include "ui/EventScreens.h"
#include "ui/Place.h"
#include "ui/popups/PopupLib.h"
#include "ui/Text.h"
#include "ui/WaitSceneChange.h"

namespace {

// Where a picture leads. Nothing for a place that the game doesn't have.
RefPtr<Scene> makeTarget(int8_t scene_no)
{
    // 4 has no case since follow() deals with it before it comes here. On null, follow() changes
    // nothing and the pop-up stays.
    switch (scene_no) {
        case 1:
            return routes().gacha();
        case 2:
            return routes().eventQuests();
        case 3:
            return routes().shop();
        case 5:
            return routes().fate();
        case 6:
            return routes().eventExtra();
        case 7:
            return routes().externalLinks();
        case 8:
            return EventLib::makeAfterScene(EventLib::readAfterData().kind);
        default:
            return nullptr;
    }
}
constexpr int8_t Notice = 4;

}  // namespace

RefPtr<Scene> LoginPopupScene::open(Layer& caller)
{
    auto popups = LoginPopupLib::readAllData();
    // A true from readHideFlg() keeps the pop-up, a false drops it.
    std::erase_if(popups,
                  [](const _LoginPopupData& popup) { return !LoginPopupLib::readHideFlg(popup.popup_id); });
    // The constructor shows the first pop-up at once, so an empty list must not reach it; callers
    // get null and have to test for it.
    return popups.empty() ? nullptr : StillScene::over(caller, make<LoginPopupScene>(std::move(popups)));
}

LoginPopupScene::LoginPopupScene(std::vector<_LoginPopupData> popups) : m_popups(std::move(popups))
{
    KeypadLayer::addCallbackFuncNull(this);
    addChild(ColorLayer::create({0, 0, 0, 160}));
    showNext();
}

void LoginPopupScene::showNext()
{
    removeChild(std::exchange(m_frame, nullptr));
    // The frame is removed before this test, so the last pop-up is also cleared away. m_tick
    // belonged to that frame and is set anew below.
    if (m_next == m_popups.size()) return Director::get().pop();
    const _LoginPopupData& popup = m_popups[m_next++];
    m_frame = placeMiddle(*this, PopupLib::makeFrame(PopupLib::Frame::LongMedium), contentSize().middle());
    const float width = m_frame->width();

    // Where the text begins, also when there is no picture.
    Point corner{24, m_frame->height() - 24};
    const std::string path = LoginPopupLib::getLoginPopupImgPath(popup.img_id);
    RefPtr<Sprite> face = Files::find(path).empty() ? nullptr : Sprite::create(path);
    // A damaged file has no size.
    if (face && face->height() > 0) {
        auto picture = MenuItem::create(std::move(face), bind(this, &LoginPopupScene::follow));
        const Size size = picture->contentSize();
        // The picture is centred 10 below the top, and the text starts at its lower left corner. A
        // picture of 200 by 100 in a frame of 300 by 400 gives {50, 290}.
        corner = {(width - size.width) / 2, m_frame->height() - 10 - size.height};
        placeButton(*m_frame, std::move(picture), {width / 2, corner.y + size.height / 2});
    }
    float y = corner.y;
    for (const std::string& line : Str::split(popup.detail, "#n")) {
        auto label = makeText(line, 10, Black);
        // Lowered before placing, because the label is placed by its bottom edge.
        y -= label->height();
        placeCorner(*m_frame, std::move(label), {corner.x, y});
    }

    auto button = MenuItem::create("Popup/Button/Close.png", bind(this, &LoginPopupScene::close));
    button->setScale(0.8f);
    const float foot = button->height() * 0.8f;
    auto box = MenuItem::create("Popup/CheckBox/HideMessage.png", bind(this, &LoginPopupScene::tick));
    m_tick = box->addChild(Sprite::create("Agreement/Check.png"));
    m_tick->setScale(0.5f);
    m_tick->setPosition(m_tick->width() / 2, 14);
    m_tick->setVisible(false);
    // The close button is centred at foot and foot high when scaled, so this puts the lower edges
    // of both buttons level at foot / 2.
    const Point boxPlace{corner.x + box->width() / 2, foot / 2 + box->height() / 2};
    placeButton(*m_frame, std::move(button), {(width / 2 + 140) * 0.8f, foot});
    placeButton(*m_frame, std::move(box), boxPlace);
}

void LoginPopupScene::tick()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    m_tick->setVisible(!m_tick->isVisible());
}

void LoginPopupScene::close()
{
    Sound::playEffect("SE/All/ReturnSelect.wav");
    // The tick and current() must be read before showNext(), which removes the one and moves the
    // other on.
    if (m_tick->isVisible()) LoginPopupLib::writeHideFlg(current().popup_id);
    showNext();
}

// The notice lies over the pop-up; for everything else home is left.
void LoginPopupScene::follow()
{
    Sound::playEffect("SE/All/MenuSelect.wav");
    const _LoginPopupData& popup = current();
    // Pushed, not changed to, so that this scene with its m_next waits underneath.
    if (popup.scene_no == Notice)
        return Director::get().push(routes().info(*this, static_cast<uint32_t>(popup.info_no)));
    if (auto target = makeTarget(popup.scene_no)) WaitSceneChange::change(*this, std::move(target));
}
