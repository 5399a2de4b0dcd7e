/*
 * Builds the page of the free draw from a table that comes with the app, and lets the guide point
 * at its button. The constructor picks two draws from the table: m_draw, which is offered, and
 * another that is only shown. A press leads through ask() and its popup to the scene that shows
 * the companion; no request is sent on the way.
 */
#include "tutorial/TutorialGachaScene.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "gacha/DrawFaces.h"
#include "tutorial/Guide.h"
#include "tutorial/TutorialGachaAnimScene.h"
#include "tutorial/TutorialLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"

namespace {

constexpr float ButtonGap = 6;

}  // namespace

TutorialGachaScene::TutorialGachaScene() : Screen("All/BG/Library.png")
{
    addHeader(HeaderGachaLib::create());
    addFooter();
    _GachaData glory;
    // For the type DEF_GACHA_TYPE_GAME the last entry wins. Among the others the first with
    // first_view 1 stays, since its gacha_id, once it is not 0, shuts out those that follow.
    for (const _GachaData& draw : GachaLib::setAllGachaData(TutorialLib::readData("GachaData"))) {
        if (draw.type == define().DEF_GACHA_TYPE_GAME)
            glory = draw;
        else if (!m_draw.gacha_id && draw.first_view == 1)
            m_draw = draw;
    }
    const float gap = 8 * Base::getRatio().height;
    addPage({{makeFrame(), gap},
             {DrawFaces::makeDetails()},
             {makeOffer()},
             {Sprite::create("Gacha/Top/Line.png")},
             {makeGlory(glory)}},
            gap);
    // This has to come after the page: makeOffer() sets m_button while the page is put together.
    addChild(make<Guide>("Gacha"), Guide::Z)->teach({.lit = m_button, .hand = Guide::Hand{}});
}

RefPtr<Node> TutorialGachaScene::makeFrame()
{
    auto frame = Sprite::create("Gacha/Top/RareFrame.png");
    auto picture = Sprite::create("Tutorial/Gacha/Free.png");
    // The height is read before the picture is moved away, as the pointer may be empty afterwards.
    const Point below{6, frame->height() - picture->height() - 6};
    placeCorner(*frame, std::move(picture), below)->setZ(-1);
    auto label = Sprite::create("Gacha/Top/AreaLabel/1.png");
    const Point corner{4, frame->height() - label->height() - 4};
    placeCorner(*frame, std::move(label), corner);
    return frame;
}

RefPtr<Node> TutorialGachaScene::makeOffer()
{
    std::vector<RefPtr<Node>> buttons;
    for (size_t size = 0; size < m_draw.num.size(); ++size) {
        auto face = DrawFaces::makeOn({m_draw.type, m_draw.num[size], m_draw.price[size], m_draw.price[0]});
        auto button = MenuItem::create(std::move(face), bind(this, &TutorialGachaScene::ask), {1.1f, 1.1f});
        // The guide lights the first button only. The pointer stays null when the draw has no
        // sizes.
        if (!m_button) m_button = button.get();
        buttons.push_back(Block(std::move(button)).node);
    }
    return sideBySide(buttons, ButtonGap);
}

RefPtr<Node> TutorialGachaScene::makeGlory(const _GachaData& draw)
{
    auto frame = Sprite::create("Gacha/Top/NormalFrame.png");
    std::vector<RefPtr<Node>> faces;
    // These are bare faces and no menu items, so they show whether the player could pay but answer
    // no finger.
    for (const DrawButton& button : DrawRules::forPoints(draw, UserLib::readStatusData())) {
        const DrawFaces::Offer offer{draw.type, button.num, button.price};
        faces.push_back(button.isOn ? DrawFaces::makeOn(offer) : DrawFaces::makeOff(offer));
    }
    auto both = sideBySide(faces, 4);
    // Half the size is added because the point is a middle: faces 200 wide and 40 high get (114,
    // 28), which leaves 14 to their left and 8 below.
    const Point middle{14 + both->width() / 2, 8 + both->height() / 2};
    placeMiddle(*frame, std::move(both), middle);
    return frame;
}

void TutorialGachaScene::ask()
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    const std::string& currency = define().DEF_NAME_POINT_LOMIX;
    showPopup(*this, {.lines = {{"【轉蛋】", 12},
                                {fill("確定要抽選轉蛋%d次嗎？", m_draw.num[0]), 9},
                                {fill("持有%s：%d", currency, UserLib::readStatusData().lomix), 11},
                                {makeTextLine({{fill("必須%s：", currency), Black}, {"0", Red}}, 11)}},
                      .yes = [type = m_draw.type](Popup&) {
                          // The type is copied into the callback, which therefore needs nothing of
                          // this scene when it replaces all of them.
                          Director::get().replaceAll(Scene::with(make<TutorialGachaAnimScene>(type)));
                      }});
}
