/*
 * Shows three popups around the purchase of premium currency: the bonus campaign's progress, the
 * gifts for a first purchase, and a raised account grade. The campaign and the grade are read from
 * stored records when their popup opens, while the first-purchase gifts are passed in by the
 * caller. Shared helpers set content into framed windows and make gold buttons, and the popups
 * lead on to the info page, the present box or the purchase history.
 */
#include "shop/PaymentPopups.h"

#include "core/DefineLib.h"
#include "core/Sound.h"
#include "core/Str.h"
#include "engine/data/Fill.h"
#include "records/shop/AccountGradeLib.h"
#include "records/shop/ShopLib.h"
#include "ui/Banner.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/thumbnails/RewardThum.h"
#include "ui/WaitSceneChange.h"

namespace {

using LayoutLib::Window;

constexpr Pixels BonusFrame{621, 896};
constexpr Pixels BannerSize{561, 220};
// The width of the windows inside the campaign's frame, equal to the banner's so that their edges
// line up.
constexpr float Width = 561;

// A brown window, with its content in the middle.
RefPtr<Node> inWindow(RefPtr<Node> content, Pixels size, Window window = Window::Brown)
{
    auto frame = LayoutLib::makeWindow(window, size);
    content->setAnchor(0.5f, 0.5f);
    placeMiddle(*frame, std::move(content), frame->contentSize().middle());
    return frame;
}

RefPtr<Node> makeNow(const _ShopPaymentBonusData& campaign)
{
    // The second icon is mirrored so that the pair flanks the total symmetrically.
    auto mirrored = Sprite::create("Shop/LomixIcon.png");
    mirrored->setMirrored(true);
    auto amount = makeColumn({Sprite::create("Shop/PaymentBonus/NowLomix.png"),
                              sideBySide({NumberLib::makeBigNum(campaign.point_now, true),
                                          Sprite::create("Shop/PaymentBonus/GoldLomix.png")})});
    return inWindow(
        sideBySide({Sprite::create("Shop/LomixIcon.png"), std::move(amount), std::move(mirrored)}, 10),
        {Width, 174});
}

RefPtr<Node> makeNext(const _ShopPaymentBonusData& campaign)
{
    constexpr Pixels size{Width, 229};
    // A next goal of 0 or less means that no reward remains. The window keeps its size, so the
    // popup's layout stays the same.
    if (campaign.point_next <= 0) return inWindow(makeText("已經獲得所有的報酬了。", 12, Black), size);
    const _Define& d = define();
    const int8_t kind = campaign.reward_kind;
    // These kinds are counted as things, name first: "可獲得X×3". The others are amounts, number
    // first: "可獲得500X".
    const bool isThing = kind == d.DEF_REWARD_KIND_CHARA || kind == d.DEF_REWARD_KIND_WEAPON ||
                         kind == d.DEF_REWARD_KIND_MATERIAL || kind == d.DEF_REWARD_KIND_ITEM;
    // Shows the distance to the goal, not the goal itself: with 1200 points now and the next
    // reward at 3000, it reads 1800.
    auto missing = sideBySide({NumberLib::makeBigNum(campaign.point_next - campaign.point_now, true),
                               Sprite::create("Shop/PaymentBonus/GoldLomix.png")});
    missing->setScale(0.6f);
    auto line = sideBySide({Sprite::create("Shop/PaymentBonus/More.png"), std::move(missing),
                            Sprite::create("Shop/PaymentBonus/Buy.png")});
    auto thumbnail =
        RewardLib::makeRewardThum(kind, uint32_t(campaign.reward_pri_id), campaign.reward_tribe_id,
                                  campaign.reward_attr_id, campaign.reward_rare_id);
    const std::string text = isThing ? fill("可獲得%s×%d", campaign.reward_name, campaign.reward_num)
                                     : fill("可獲得%d%s", campaign.reward_num, campaign.reward_name);
    std::vector<Block> blocks{std::move(line)};
    // A reward may have no thumbnail; then the line and the text stand alone.
    if (thumbnail) blocks.emplace_back(std::move(thumbnail));
    blocks.emplace_back(text, 12);
    return inWindow(makeColumn(blocks, 4), size);
}

// A gold button in words of its own.
PopupButton goldButton(const char* words, PopupAction action)
{
    // The button's face is a node built here, whereas the close buttons below give only a
    // picture's path.
    return {inWindow(Sprite::create(words), {450, 50}, Window::Gold), std::move(action)};
}

}  // namespace

void showPaymentBonus(Layer& shop)
{
    const _ShopPaymentBonusData campaign = ShopLib::readPaymentBonusData();
    auto frame = LayoutLib::makeWindow(Window::BeigeFrame, BonusFrame);
    frame->setScale(0.1f);
    // The frame grows from a tenth to full size, or to less where the shop's layer is too low.
    // With a frame height of 448 and a layer height of 400 it ends at 400 / 458, about 0.87, which
    // leaves a margin.
    frame->run(Actions::scaleTo(0.25f, std::min(1.0f, shop.height() / (frame->height() + 10))));
    auto banner =
        MenuItem::create(Banner::create(ShopLib::getPaymentBonusBannerFullPath(campaign.bnr_id), BannerSize),
                         bind(&shop, [&shop, id = campaign.info_id](MenuItem* pressed) {
                             Sound::playEffect("SE/All/ContentDecision.wav");
                             // The info page is opened over the layer now on top, normally this
                             // popup, and over the shop if the current scene has no such layer.
                             auto* popup = dynamic_cast<Layer*>(Director::get().scene()->layer());
                             Director::get().push(routes().info(popup ? *popup : shop, uint32_t(id)));
                             // Enabled again, so that the banner can be pressed once more after
                             // the info page is left.
                             pressed->setEnabled(true);
                         }));
    // The stored text marks its line breaks with "#n".
    auto detail = makeText(Str::strReplace(campaign.detail, "#n", "\n"), 12, Black);
    showPopup(shop, {.frame = std::move(frame),
                     .lines = {{std::move(banner)},
                               {inWindow(std::move(detail), {Width, 93})},
                               {makeNow(campaign)},
                               {makeNext(campaign)}}});
}

void showFirstPayment(Layer& shop, const std::vector<RewardData>& rewards)
{
    std::vector<RefPtr<Node>> thumbnails;
    // Rewards without a thumbnail are skipped. If none is left, the popup shows the thanks without
    // a row of pictures.
    for (const RewardData& reward : rewards)
        if (auto thumbnail = RewardLib::makeRewardThum(reward)) thumbnails.push_back(std::move(thumbnail));
    std::vector<Block> lines{
        {fill("感謝您購買%s\n獎勵道具已經送至禮物盒了！", define().DEF_NAME_POINT_LOMIX), 11}};
    if (!thumbnails.empty()) lines.emplace_back(sideBySide(thumbnails, 5));
    showPopup(
        shop,
        {.frame = PopupLib::makeTitledFrame("初次購買獎勵"),
         .lines = std::move(lines),
         .buttons = {goldButton("Shop/GoToPresentBox.png",
                                [](Popup& popup) { WaitSceneChange::change(popup, routes().presentBox()); }),
                     {"Popup/Button/Close.png"}}});
}

void showNewGrade(Layer& shop)
{
    // The new grade's record must have been stored before this is called, since its name is read
    // here.
    auto name = makeText(AccountGradeLib::readSetData().name, 13, Red);
    // Text is measured in layout units but the window's size is in pixels, hence the scale: a
    // height of 20 at scale 2 gives 50 with the margin. It must be measured before name is moved
    // away.
    const float height = name->height() * Director::get().contentScale() + 10;
    showPopup(
        shop,
        {.frame = PopupLib::open(PopupLib::Frame::Normal, PopupLib::makeCongratulationRibbon()),
         .lines = {{"恭喜\n這位客人您的帳號特典", 11},
                   {inWindow(std::move(name), {450, height})},
                   {"已升級完成了。", 11},
                   {"※特典的內容等情報，請由選單中的\n「購買紀錄」來確認。", 11, Red}},
         .buttons = {goldButton("Shop/GoToPaymentHistory.png",
                                [](Popup& popup) { Director::get().push(routes().purchaseHistory(popup)); }),
                     {"Popup/Button/Close.png"}}});
}
