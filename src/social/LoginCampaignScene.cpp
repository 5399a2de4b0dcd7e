/*
 * Shows the login campaigns one after another in a large frame, each with its banner, the day
 * reached, seven cells of presents and the names of today's and the next one. showNext builds a
 * frame and starts two timers, for the stamp and for touches; a tap then brings the next campaign
 * or, after the last, the way back to the root. Building the cells also remembers which one is
 * today's, and the stamp is struck on it later. The struck stamp is made by a function that the
 * daily calendar uses too.
 */
#include "social/LoginCampaignScene.h"

#include "core/KeypadLayer.h"
#include "core/StillScene.h"
#include "engine/data/Files.h"
#include "engine/data/Fill.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"
#include "ui/popups/PopupLib.h"
#include "ui/TapSign.h"
#include "ui/thumbnails/RewardThum.h"

namespace {

// Three cells above and four below. The pictures and the rows are laid out for these numbers, so a
// campaign with more presents shows the first seven.
constexpr int Cells = 7, UpperRow = 3;
constexpr float CellScale = 0.9f;

RefPtr<Sprite> makeNumber(int number)
{
    auto digit = Sprite::create(fill("LoginBonus/Common/LoginNumber_%d.png", number));
    digit->setScale(0.4f);
    return digit;
}

// The line that says which day it is.
RefPtr<Node> makeHeading(int day)
{
    auto window = Sprite::create("LoginBonus/Common/LoginWindow.png");
    auto text = Sprite::create("LoginBonus/Common/LoginGetText.png");
    text->setScale(0.5f);
    const Point middle{window->width() / 2 + 5, window->height() - 17};
    // The left end of the text as it is shown. At half scale a text 200 wide takes 100, so half of
    // that is 200 / 4 = 50. The number is anchored at its right edge there and so grows to the
    // left.
    const Point before = middle - Point{text->width() / 4, 0};
    // There are digits for as many days as there are cells.
    if (day >= 1 && day <= Cells) {
        auto number = makeNumber(day);
        number->setAnchor(1, 0.5f);
        placeMiddle(*window, std::move(number), before);
    }
    placeMiddle(*window, std::move(text), middle);
    return window;
}

std::string nameOf(const _LoginCampaignContent& present)
{
    return RewardLib::makeRewardName(present.kind, present.num, present.name);
}

}  // namespace

RefPtr<Animation> makeStruckStamp(int id, AnimationListener* listener, int design)
{
    auto stamp = MotionLib::makeLoginStampAnim(id, listener, design);
    stamp->setAnchor(0, 0);
    // Divided by the content scale, so the stamp keeps its proportion to the rest: at a content
    // scale of 2 the factor is 0.35. The section "start" runs at once; going on to another one is
    // up to the listener, if there is one.
    stamp->setScale(0.7f / Director::get().contentScale());
    stamp->play("start");
    return stamp;
}

RefPtr<Scene> LoginCampaignScene::open(Layer& caller)
{
    auto campaigns = LoginCampaignLib::readAllData();
    // Keeps the scene's main condition: showNext takes an element without checking, so the
    // constructor must get at least one campaign. With none left the result is null, and the
    // caller has to test for it.
    std::erase_if(campaigns,
                  [](const _LoginCampaignData& campaign) { return campaign.campaign_content.empty(); });
    return campaigns.empty() ? nullptr
                             : StillScene::over(caller, make<LoginCampaignScene>(std::move(campaigns)));
}

LoginCampaignScene::LoginCampaignScene(std::vector<_LoginCampaignData> campaigns)
    : m_campaigns(std::move(campaigns)), m_sign(addTapSign(*this))
{
    KeypadLayer::addCallbackFuncNull(this);
    setTouchEnabled(true);
    showNext();
}

void LoginCampaignScene::showNext()
{
    constexpr float StrikeAfter = 1.3f, TouchAfter = 2;
    // The old frame goes first, and with it its cells. That is why m_cell is cleared too:
    // makeCells sets it again only if today has a present, and strikeStamp would otherwise use a
    // node that is gone.
    removeChild(std::exchange(m_frame, nullptr));
    m_cell = nullptr;
    const _LoginCampaignData& campaign = m_campaigns[m_next++];
    m_frame = placeMiddle(*this, PopupLib::open(PopupLib::Frame::Big, PopupLib::makeCongratulationRibbon()),
                          contentSize().middle());
    const Point middle = m_frame->contentSize().middle();
    if (const std::string banner = LoginCampaignLib::getBannerFullPath(campaign.banner_id);
        !Files::find(banner).empty())
        placeMiddle(*m_frame, Sprite::create(banner), middle + Point{0, 120})->setScale(0.9f);
    placeMiddle(*m_frame, makeHeading(campaign.day), middle);
    placeMiddle(*m_frame, makeCells(campaign), middle + Point{-33, 15});

    const auto& presents = campaign.campaign_content;
    // Days count from 1, presents from 0. A day of 0 becomes a huge unsigned number and fails the
    // test below, so both texts are left out. On day 3 of 7 the texts name presents 2 and 3; on
    // day 7 there is no next one and the closing words appear.
    const auto today = static_cast<size_t>(campaign.day - 1);
    if (today < presents.size()) {
        placeMiddle(*m_frame, makeText(nameOf(presents[today]) + "を獲得!", 18, Blue),
                    middle - Point{0, 120});
        const std::string next = today + 1 < presents.size()
                                     ? "下回的禮物是" + nameOf(presents[today + 1]) + "!"
                                     : "已經獲得全部的報酬了。";
        placeMiddle(*m_frame, makeText(next, 13, Black), middle - Point{0, 140});
    }
    // The stamp falls before touches are taken, so a tap can't remove the frame while its stamp is
    // still due.
    once(&LoginCampaignScene::strikeStamp, StrikeAfter);
    once(&LoginCampaignScene::answer, TouchAfter);
}

// The days in two rows, with what each brings; those that have passed are stamped.
RefPtr<Node> LoginCampaignScene::makeCells(const _LoginCampaignData& campaign)
{
    auto grid = Node::create();
    grid->setScale(0.87f);
    const auto& presents = campaign.campaign_content;
    Point place{-37, -3};
    for (int i = 0; i < Cells; ++i) {
        Node* cell = placeMiddle(*grid, Sprite::create("LoginBonus/Common/NumberFrame.png"), place);
        cell->setScale(CellScale);
        const Size size = cell->contentSize();
        const bool endsRow = i == UpperRow - 1 || i == Cells - 1;
        // Set for the next cell once this one is placed. For a cell of 60 by 80 the upper row has
        // x at -37, 18 and 73; then x starts again at -54 and y falls from -3 to -3 - 72 + 10 =
        // -65.
        place = i == UpperRow - 1 ? Point{-size.width * CellScale, place.y - size.height * CellScale + 10}
                                  : place + Point{size.width * CellScale + 1, 0};
        if (!endsRow)
            placeMiddle(*cell, Sprite::create("LoginBonus/Common/LoginArrow.png"),
                        {size.width, size.height / 2});
        const Point middle = size.middle() + Point{-2, 1};
        // A day without a present gets neither number nor stamp, and it can't become today's cell
        // either, since the rest of the loop is skipped.
        if (i >= static_cast<int>(presents.size())) {
            placeMiddle(*cell, Sprite::create("LoginBonus/Common/NoContent.png"), middle - Point{0, 1});
            continue;
        }
        const _LoginCampaignContent& present = presents[static_cast<size_t>(i)];
        if (auto thumbnail = RewardLib::makeRewardThum(present, present.num))
            placeMiddle(*cell, std::move(thumbnail), middle)->setScale(0.85f);
        auto badge = Sprite::create("LoginBonus/Common/NumberBgBlack.png");
        badge->setAnchor(1, 1);
        badge->setPosition(size.width - 7, size.height - 5);
        placeMiddle(*badge, makeNumber(i + 1), badge->contentSize().middle());
        cell->addChild(std::move(badge));
        // On day 4 the cells 0, 1 and 2 get a finished stamp, and cell 3 is remembered with its
        // design for the animated one.
        if (i < campaign.day - 1)
            placeMiddle(*cell, Sprite::create(fill("LoginBonus/LoginStamp%d.png", present.stamp_id)), middle)
                ->setScale(0.6f);
        if (i == campaign.day - 1) {
            m_cell = cell;
            m_stamp = present.stamp_id;
        }
    }
    return grid;
}

void LoginCampaignScene::strikeStamp()
{
    // Null when today has no cell with a present, for instance when the campaign's day lies beyond
    // its presents.
    if (!m_cell) return;
    m_cell->addChild(makeStruckStamp(1, nullptr, m_stamp))->setPosition(-5.5f, 0);
}

void LoginCampaignScene::touchBegan(const Touch&)
{
    // The visible sign is also the lock: hiding it at once makes further taps do nothing until it
    // shows again.
    if (!m_sign->isVisible()) return;
    m_sign->setVisible(false);
    if (m_next < m_campaigns.size()) return showNext();
    once(&LoginCampaignScene::goHome, 1);
}

void LoginCampaignScene::goHome()
{
    // Takes off this scene and whatever lies between it and the root, such as the calendar that
    // pushed it.
    Director::get().popToRoot();
}
