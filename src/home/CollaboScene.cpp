#include "home/CollaboScene.h"

#include "core/Base.h"
#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/Str.h"
#include "device/Device.h"
#include "engine/Director.h"
#include "engine/EditBox.h"
#include "engine/ScrollView.h"
#include "ui/InfoBanner.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"

namespace {

constexpr Pixels BoxSize{522, 73};
constexpr int LongestCode = 16;

// Lays out what it is given from the top down, each thing in the middle with a gap below it.
class Column {
public:
    void add(RefPtr<Node> node)
    {
        const float half = node->height() / 2;
        placeMiddle(*m_content, std::move(node), {middle(), m_y - half});
        m_y -= 2 * half + m_gap;
    }
    void addRibbon(const std::string& title, float size)
    {
        auto ribbon = Sprite::create("Popup/Ribbon/Ribbon.png");
        placeMiddle(*ribbon, makeText(title, size), ribbon->contentSize().middle() + Point{0, 12});
        add(std::move(ribbon));
    }
    void addText(const std::string& text)
    {
        constexpr float LineHeight = 12;
        for (const std::string& line : Str::split(text, "#n")) {
            placeMiddle(*m_content, makeText(line, 12), {middle(), m_y});
            m_y -= LineHeight;
        }
    }
    // A ribbon after a text.
    void addChapter(const std::string& title, float size = 14)
    {
        m_y -= m_gap;
        addRibbon(title, size);
    }
    void addButton(RefPtr<Node> picture, MenuItem::Callback callback)
    {
        auto place = Node::create();
        place->setAnchor(0.5f, 0.5f);
        place->setContentSize(picture->contentSize());
        placeButton(*place, MenuItem::create(std::move(picture), std::move(callback)),
                    place->contentSize().middle());
        add(std::move(place));
    }

    // As high as what is on it, and a little more at the bottom.
    RefPtr<Node> take()
    {
        const float height = 2 * m_gap - m_y;
        for (const auto& child : m_content->children())
            child->setPosition(child->position() + Point{0, height});
        m_content->setContentSize({2 * middle(), height});
        return std::move(m_content);
    }

private:
    static float middle() { return Director::get().winSize().width / 2; }

    RefPtr<Node> m_content = Node::create();
    float m_gap = 10 * Base::getRatio().height;
    float m_y = 0;
};

}  // namespace

CollaboScene::CollaboScene(const std::string& picture, int collaboId)
{
    addFooter();
    addBackBar(ReturnLib::Length::Long, "CampaignLabel.png", Align::Left);

    Column page;
    page.add(InfoLib::getBannerImg(picture));
    page.addRibbon("合作活動競賽", 14);
    page.addText(m_collabo.campaign_wording1);
    page.add(Sprite::create(CollaboLib::getPresentImgFullPath(collaboId)));
    page.addText(m_collabo.campaign_wording2);
    page.add(makeSerialBox());
    page.addText(m_collabo.serial_wording);
    page.addChapter("合作活動名稱");
    page.addButton(InfoLib::getBannerImg(m_collabo.event_banner_path), bind(this, &CollaboScene::viewInfo));
    page.addText(m_collabo.event_wording);
    page.addChapter("合作活動時間");
    page.addText(m_collabo.period_wording);
    page.addChapter(m_collabo.name + "請由此進入", 13);
    page.addButton(Sprite::create(CollaboLib::getButtonImgFullPath(collaboId)),
                   bind(this, &CollaboScene::openCollaboURL));

    // The top bar is not here, but the page is as high as if it were.
    const float header = HeaderLib::create()->height();
    m_view = addChild(
        ScrollView::create({width(), height() - header - area().y + 12}, page.take(), Direction::Vertical));
    m_view->setPosition(0, header);
    m_view->setBounces(false);
    m_view->setOffset(m_view->leastOffset());
}

// To be copied. Whatever is typed into it, the code stands.
RefPtr<Node> CollaboScene::makeSerialBox()
{
    auto box = EditBox::create(BoxSize.points(), "All/Window/BrownBlack12x12x12.png");
    box->setKeyboard(Keyboard::Number);
    box->setMaximum(LongestCode);
    box->setText(m_collabo.serial_code);
    box->onChanged([code = m_collabo.serial_code](EditBox* changed) { changed->setText(code); });
    box->onBegan(bind(this, [this](EditBox*) { m_view->setScrollEnabled(false); }));
    box->onEnded(bind(this, [this](EditBox*) { m_view->setScrollEnabled(true); }));
    return box;
}

void CollaboScene::viewInfo()
{
    Director::get().push(routes().info(*this, m_collabo.event_info_id));
}

void CollaboScene::openCollaboURL()
{
    ObjCMyStd::openURL(Device::isAndroid() ? m_collabo.android_url : m_collabo.ios_url);
}
