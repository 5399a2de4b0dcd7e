/*
 * Shows a collaboration as one long column of ribbons, pictures and wordings in a vertical scroll
 * view. The texts and addresses come from m_collabo, which is read when the scene is made, so the
 * data must be stored before that. Two pictures in the column are buttons, for viewInfo() and
 * openCollaboURL(). The serial box shares m_view with the constructor, to hold the page still
 * while the box is in use.
 */
#include "home/CollaboScene.h"

#include "core/Base.h"
#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/Str.h"
#include "device/Device.h"
#include "engine/Director.h"
#include "engine/nodes/EditBox.h"
#include "engine/nodes/ScrollView.h"
#include "home/InfoBanner.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"

namespace {

constexpr Pixels BoxSize{522, 73};
constexpr int LongestCode = 16;

RefPtr<Node> makeRibbon(const std::string& title, float size = 14)
{
    auto ribbon = Sprite::create("Popup/Ribbon/Ribbon.png");
    placeMiddle(*ribbon, makeText(title, size), ribbon->contentSize().middle() + Point{0, 12});
    return ribbon;
}

// A line every 12 points.
RefPtr<Node> makeLines(const std::string& text)
{
    std::vector<Block> lines;
    // The wording marks its line breaks with #n, so "A#nB" gives two lines.
    for (const std::string& line : Str::split(text, "#n")) lines.emplace_back(line, 12, White);
    // The gap is negative to draw the lines together: one that is 14.4 high moves the next by only
    // 12.
    return makeColumn(lines, -2.4f);
}

}  // namespace

CollaboScene::CollaboScene(const std::string& picture, int collaboId)
{
    addFooter();
    addBackBar(ReturnLib::Length::Long, "CampaignLabel.png", Align::Left);

    const float gap = 10 * Base::getRatio().height;
    // As wide as the screen, with a little room at the bottom.
    auto foot = Node::create();
    // The same gap parts the blocks of the column and gives the foot its height.
    foot->setContentSize({width(), gap});
    auto page = makeColumn(
        {
            InfoLib::getBannerImg(picture),
            makeRibbon("合作活動競賽"),
            makeLines(m_collabo.campaign_wording1),
            Sprite::create(CollaboLib::getPresentImgFullPath(collaboId)),
            makeLines(m_collabo.campaign_wording2),
            makeSerialBox(),
            makeLines(m_collabo.serial_wording),
            makeRibbon("合作活動名稱"),
            MenuItem::create(InfoLib::getBannerImg(m_collabo.event_banner_path),
                             bind(this, &CollaboScene::viewInfo)),
            makeLines(m_collabo.event_wording),
            makeRibbon("合作活動時間"),
            makeLines(m_collabo.period_wording),
            makeRibbon(m_collabo.name + "請由此進入", 13),
            MenuItem::create(Sprite::create(CollaboLib::getButtonImgFullPath(collaboId)),
                             bind(this, &CollaboScene::openCollaboURL)),
            foot,
        },
        gap);

    // The top bar is not here, but the page is as high as if it were.
    const float header = HeaderLib::create()->height();
    m_view =
        addChild(ScrollView::create({width(), height() - header - area().y + 12}, page, Direction::Vertical));
    m_view->setPosition(0, header);
    m_view->setBounces(false);
    // The y axis points up, so the least offset is the one that shows the top of the page.
    m_view->setOffset(m_view->leastOffset());
}

// To be copied. Whatever is typed into it, the code stands.
RefPtr<Node> CollaboScene::makeSerialBox()
{
    auto box = EditBox::create(BoxSize.points(), "All/Window/BrownBlack12x12x12.png");
    box->setKeyboard(Keyboard::Number);
    box->setMaximum(LongestCode);
    box->setText(m_collabo.serial_code);
    // The code is captured by value, so putting it back does not need the scene.
    box->onChanged([code = m_collabo.serial_code](EditBox* changed) { changed->setText(code); });
    // This box is made before m_view is set, so both handlers reach the view through the scene
    // when they run. Whatever stops the scrolling here must be matched in onEnded, or the page
    // would stay stuck.
    box->onBegan(bind(this, [this](EditBox*) { m_view->setScrollEnabled(false); }));
    box->onEnded(bind(this, [this](EditBox*) { m_view->setScrollEnabled(true); }));
    return box;
}

void CollaboScene::viewInfo()
{
    // Pushed rather than replaced, so this page is still there when the info is closed.
    Director::get().push(routes().info(*this, m_collabo.event_info_id));
}

void CollaboScene::openCollaboURL()
{
    // Each platform has an address of its own for the partner.
    ObjCMyStd::openURL(Device::isAndroid() ? m_collabo.android_url : m_collabo.ios_url);
}
