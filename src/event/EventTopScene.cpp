#include "event/EventTopScene.h"

#include <algorithm>

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "core/Time.h"
#include "engine/data/Files.h"
#include "engine/Director.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Banner.h"
#include "ui/BattleBGLib.h"
#include "ui/EventScreens.h"
#include "ui/LayoutLib.h"
#include "ui/MainMusic.h"
#include "ui/NoticeIconLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/WaitSceneChange.h"
#include "ui/web/WebScene.h"

namespace {

constexpr float Gap = 8;
// The detail button, and beside it the time.
constexpr Pixels RowWindow{300, 50};

}  // namespace

std::string EventTopScene::timeText(const char* until, int64_t time)
{
    if (!time) return "";
    const std::tm end = Time::local(time);
    return fill(until, end.tm_year + 1900, end.tm_mon + 1, end.tm_mday, end.tm_hour, end.tm_min);
}

EventTopScene::EventTopScene(const _EventData& event, const char* until, int64_t time)
    : m_event(event), m_end(time), m_until(timeText(until, time))
{
    if (auto place = BattleBGLib::create(static_cast<uint8_t>(event.img_id))) addChild(std::move(place));
    addHeader();
    addFooter();
    playMainMusic();
}

RefPtr<Node> EventTopScene::makePointWindow(int32_t point_id, int32_t points)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Gray, Pixels{200, 40});
    auto row = sideBySide({EventLib::makePointIcon(point_id), NumberLib::makeThumCrossNum(points)}, 4);
    row->setAnchor(0, 0.5f);
    window->addChild(std::move(row))->setPosition(8, window->height() / 2);
    return window;
}

RefPtr<Node> EventTopScene::makePicture(int32_t event_id, RefPtr<Node> points)
{
    constexpr float FromRight = 4, FromBottom = 30;
    auto picture = Banner::create(event_id > 0 ? EventLib::getEventBannerPath(event_id) : "", Banner::Head);
    if (points) {
        const float middle = picture->width() - FromRight - points->width() / 2;
        placeMiddle(*picture, std::move(points), {middle, FromBottom});
    }
    return picture;
}

void EventTopScene::showPage(std::vector<Block> blocks)
{
    if (!isOpen()) {
        blocks = {{makeClosedAttack()}};
        once(&EventTopScene::sayThatItIsOver, 0.25f);
    }
    std::erase_if(blocks, [](const Block& block) { return !block.node; });
    blocks.insert(blocks.begin(), Block(makeHead()));
    addPage(blocks, Gap);
}

RefPtr<Node> EventTopScene::makeHead()
{
    auto picture = makePicture(m_event.event_id, std::exchange(m_points, nullptr));
    auto row = Node::create();
    row->setContentSize({width(), RowWindow.points().height});
    const float middle = row->height() / 2, half = RowWindow.points().width / 2;
    if (!m_until.empty()) {
        auto time = LayoutLib::makeWindow(LayoutLib::Window::BrownWhite, RowWindow);
        auto until = makeText(m_until, 8, {80, 67, 48});
        until->setScale(std::min(1.0f, (time->width() - 12) / until->width()));
        placeMiddle(*time, std::move(until), time->contentSize().middle());
        placeMiddle(*row, std::move(time), {row->width() - half - 6, middle});
    }
    if (m_event.detail_id > 0) {
        auto face = LayoutLib::makeWindow(LayoutLib::Window::Cream, RowWindow);
        placeMiddle(*face, Sprite::create("All/ViewChange/EventDetailLabel.png"),
                    face->contentSize().middle());
        placeButton(
            *row,
            makeButton(
                std::move(face),
                [this] { StillScene::push<WebScene>(*this, WebPages::Event.address(m_event.detail_id)); }),
            {half + 6, middle});
    }
    return makeColumn({{std::move(picture)}, {std::move(row)}}, 4);
}

RefPtr<MenuItem> EventTopScene::makeButton(RefPtr<Node> face, std::function<void()> pressed)
{
    return MenuItem::create(std::move(face),
                            bind(this,
                                 [this, pressed = std::move(pressed)](MenuItem*) {
                                     Sound::playEffect("SE/All/ContentSelect.wav");
                                     hasEnded() ? leadToTitle() : pressed();
                                 }),
                            {1.1f, 1.1f});
}

RefPtr<MenuItem> EventTopScene::makeAttackButton(Routes::Screen next)
{
    return makeButton(MotionLib::makeAnim(MotionLib::Motion::AttackButton),
                      [next = std::move(next)] { Director::get().replace(next()); });
}

RefPtr<Node> EventTopScene::makeClosedAttack()
{
    auto button = MotionLib::makeAnim(MotionLib::Motion::AttackButton);
    button->play("close");
    return sideBySide({std::move(button)});
}

RefPtr<Node> EventTopScene::makeDrawBanner()
{
    const std::string picture = m_event.bnr_img_path.empty()
                                    ? ""
                                    : assetPath(define().DEF_IMG_INFO_BANNER_PATH, m_event.bnr_img_path);
    if (picture.empty() || !Files::exists(picture)) return nullptr;
    return Block(makeButton(Sprite::create(picture), [this] { changeTo(routes().gacha()); })).node;
}

RefPtr<Node> EventTopScene::makeBoxBanner(const std::string& picture, int64_t draws, Routes::Screen box)
{
    constexpr Pixels Size{520, 124};
    auto face = Banner::create(picture, Size);
    placeMiddle(*face, NoticeIconLib::create(draws), {face->width() - 20, face->height() - 8});
    return Block(makeButton(std::move(face), [this, box = std::move(box)] { changeTo(box()); })).node;
}

void EventTopScene::leadToTitle()
{
    showPopup(*this, {.lines = {EventLib::IsOver},
                      .closed = [](Popup& popup) { WaitSceneChange::change(popup, routes().title()); }});
}

void EventTopScene::sayThatItIsOver()
{
    showPopup(*this, {.frame = PopupLib::makeTitledFrame("錯誤"),
                      .lines = {{"活動結果頁面的公開時間已經結束了。", 12}},
                      .closed = [](Popup& popup) { WaitSceneChange::change(popup, routes().home()); }});
}
