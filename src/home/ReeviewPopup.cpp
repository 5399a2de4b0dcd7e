#include "home/ReeviewPopup.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "engine/Fill.h"
#include "home/ReeviewUpdate.h"
#include "ui/Place.h"

ReeviewPopup::ReeviewPopup()
    : Popup(PopupLib::open(PopupLib::Frame::Normal, PopupLib::makeRibbon("評論協助")))
{
    const _Define& d = define();
    const float ratio = Base::getRatio().height, middle = frame()->width() / 2;
    // Gives the place of the line below it.
    const auto addText = [&](const std::string& text, float y, Color color = Black) {
        return y - placeMiddle(*frame(), makeText(text, 12, color), {middle, y})->height();
    };
    float y = addText("〖特斯米爾〗", frame()->height() - 50 * ratio);
    addText("感謝您遊玩本遊戲♪", y);
    y = addText("如果您不介意的話", y - 36 * ratio);
    y = addText("請上商店留下評論～給我們加油打氣吧！", y);
    y = addText(fill("評論後可獲得%d%s唷‼︎", d.DEF_REEVIEW_LOMIX_NUM, d.DEF_NAME_POINT_LOMIX), y,
                {0, 176, 240});

    const float scale = Director::get().contentScale();
    auto review = Sprite::create("Reeview/Reeview.png");
    auto lomix = Sprite::create("All/Icon/Lomix.png");
    lomix->setPosition(-lomix->width() / 2 - 4, review->height() / 2);
    review->addChild(std::move(lomix));
    const Pixels gold{frame()->width() * scale - 70, review->height() * scale + 30};
    const Pixels blue{frame()->width() - 40, gold.height};
    MenuItem* now = addAnswer(std::move(review), LayoutLib::Window::Gold, gold, d.DEF_REEVIEW_WRITE);
    now->setPosition(middle, y - 10 * ratio);
    MenuItem* later =
        addAnswer(Sprite::create("Reeview/Later.png"), LayoutLib::Window::Blue, blue, d.DEF_REEVIEW_LATER);
    MenuItem* never =
        addAnswer(Sprite::create("Reeview/Reject.png"), LayoutLib::Window::Blue, blue, d.DEF_REEVIEW_REJECT);
    y = now->position().y - now->height() - 2 * ratio;
    later->setPosition(middle - 2 - later->width() / 2, y);
    never->setPosition(middle + 2 + never->width() / 2, y);
}

MenuItem* ReeviewPopup::addAnswer(RefPtr<Sprite> label, LayoutLib::Window window, Pixels size, int8_t answer)
{
    auto face = LayoutLib::makeWindow(window, size);
    placeMiddle(*face, std::move(label), face->contentSize().middle());
    return placeButton(*frame(), makeButton(std::move(face), [this, answer] { choose(answer); }), {});
}

void ReeviewPopup::choose(int8_t answer)
{
    Sound::playEffect("SE/All/MenuSelect.wav");
    if (answer != define().DEF_REEVIEW_LATER) return StillScene::push<ReeviewUpdate>(*this, answer);
    share().reeviewFlg = false;
    Director::get().pop();
}

void ReeviewPopup::cancel()
{
    share().reeviewFlg = false;
    Popup::cancel();
}
