/*
 * Sells premium currency for money and holds purchases back until the publisher has told the
 * monthly card's days. The constructor lists the products and asks; waitForCard() looks for the
 * answer every frame, stores it, redraws the rows, shows what the last purchase brought and then
 * calls unlock(). Taps pass through takes(), which lets one through and closes again. After a
 * failed question it keeps the tap instead, asks anew, and unlock() replays it. Purchases reopen
 * the gate through resume(), the history through unlock().
 */
#include "shop/ShopLomixScene.h"

#include <algorithm>
#include <utility>

#include "core/DefineLib.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "engine/data/Fill.h"
#include "publisher/cObjectManager.h"
#include "records/shop/AccountGradeLib.h"
#include "shop/PaymentPopups.h"
#include "shop/PointBuy.h"
#include "shop/ShopRow.h"
#include "shop/ShopScene.h"
#include "ui/popups/Popup.h"

namespace {

// What a monthly card brings at once, for how many days, and on each of them.
constexpr int CardPoints = 500, CardDays = 30, CardPointsADay = 150;
// A card may be renewed in its last days.
constexpr int LastDays = 3;

bool isCard(const _SettlementData& product)
{
    return product.top == SettlementLib::MonthlyCardTop;
}

bool isOff(const _SettlementData& product)
{
    // With 4 days left the card can't be bought, with 3 it can. Other products are not affected.
    return isCard(product) && SettlementLib::getMonthlyCardData() > LastDays;
}

std::vector<_SettlementData> collectProducts()
{
    std::vector<_SettlementData> products = SettlementLib::getAllSettlementData();
    // Highest top first; products with the same top keep the order that SettlementLib gave them.
    std::ranges::stable_sort(products, std::greater(), &_SettlementData::top);
    return products;
}

std::string describeCard(int days)
{
    // Zero days or fewer means that no card is running, so the text tells what one brings.
    if (days <= 0) return fill("獲得%d鑽，且連續%d天領取%d鑽。", CardPoints, CardDays, CardPointsADay);
    return fill(days <= LastDays ? "月卡剩餘 %d 天，可再續購了！" : "月卡剩餘 %d 天（小於 3 天可續購）",
                days);
}

// What a product brings beyond the worth of its price, by that of the first one.
std::string describeBonus(const _SettlementData& product)
{
    const _SettlementData base = SettlementLib::getSettlementData(0);
    // If the first product gives 60 for 30, one that gives 330 for 150 is worth 150 / 30 * 60 =
    // 300, and the bonus is 30. The division is whole, so a price of 100 counts as three times the
    // base. A base price of 0 would divide by zero and yields no bonus instead.
    const int32_t bonus = base.price > 0 ? product.point - product.price / base.price * base.point : 0;
    return bonus < 1 ? "　" : fill("%d鑽石＋加贈 %d鑽石", product.point - bonus, bonus);
}

// With all that stands on it.
void dim(Node& node)
{
    // Brings each colour part to about 65 percent: 255 becomes 166, 200 becomes 130. Alpha stays
    // as it is.
    const auto dimmed = [](uint8_t part) { return static_cast<uint8_t>(part * 166 / 255); };
    const Color own = node.color();
    node.setColor({dimmed(own.r), dimmed(own.g), dimmed(own.b), own.a});
    for (auto& child : node.children()) dim(*child);
}

RefPtr<Node> makeRow(const _SettlementData& product)
{
    auto row = ShopRow{.icon = Sprite::create("Shop/LomixIcon.png"),
                       .name = Sprite::create(isCard(product) ? "Shop/LomixBuyRedLabel2.png"
                                                              : "Shop/LomixBuyRedLabel.png"),
                       .points = product.point,
                       .text = isCard(product) ? describeCard(SettlementLib::getMonthlyCardData())
                                               : describeBonus(product),
                       .price = product.price,
                       .isMoney = true}
                   .make();
    using namespace Actions;
    // A card that can be bought pulses briefly in each cycle of five seconds: 2.3 of rest, 0.4 of
    // scaling, 2.3 of rest. dim() reaches the children too, so it has to come after make() has put
    // them on the row.
    if (isOff(product))
        dim(*row);
    else if (isCard(product))
        row->run(forever(sequence({delay(2.3f), scaleTo(0.1f, 1.1f), scaleTo(0.1f, 1), scaleTo(0.1f, 0.9f),
                                   scaleTo(0.1f, 1), delay(2.3f)})));
    return row;
}

}  // namespace

ShopLomixScene::ShopLomixScene()
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "ShopLabel.png", Align::Left);
    auto history = LayoutLib::makeWindow(LayoutLib::Window::Cream, Pixels{176, 50});
    auto words = Sprite::create("Menu/PurchaseHistory.png");
    // Leaves 10 pixels of the window's width free, and keeps the words at 0.8 of their size or
    // less.
    words->setScale(std::min(0.8f, (history->width() - 10) / words->width()));
    history->addChild(std::move(words))->setPosition(history->contentSize().middle());
    addToBar(MenuItem::create(std::move(history), bind(this, &ShopLomixScene::openHistory)), Align::Right);
    addRows<_SettlementData>({.collect = collectProducts,
                              .make = makeRow,
                              .tapped = [this](const _SettlementData& product) { choose(product); },
                              .isOff = isOff},
                             16);
    // The rows already stand by now, made from the days known so far; the answer has them redrawn.
    askForCard();
}

void ShopLomixScene::askForCard()
{
    // Closes the gate for as long as the question runs. On this path it opens again in unlock(),
    // after a good answer.
    m_isReady = false;
    if (Vantrel::cObjectManager::get().send(Vantrel::MonthlyCard,
                                            {{"uid", share().ownId}, {"action", "surplus_day"}}))
        everyFrame(&ShopLomixScene::waitForCard);
    else
        hearNoCard(Vantrel::Answer::NoResponse);
}

void ShopLomixScene::hearNoCard(int code)
{
    // The popup appears only if a tap was waiting, so a failure while the page opens stays quiet
    // until the player taps something. Taking the tap out of m_tap also keeps a later answer from
    // replaying it.
    m_isUnanswered = true;
    if (std::exchange(m_tap, nullptr))
        showPopup(*this, {.frame = PopupLib::makeTitledFrame("錯誤"),
                          .lines = {{PopupLib::createConnectErrorMessage(code), 12}}});
}

// Then the player hears what the last purchase has brought besides.
void ShopLomixScene::waitForCard()
{
    const Vantrel::Answer& answer = Vantrel::cObjectManager::get().answer(Vantrel::MonthlyCard);
    if (answer.isWaiting()) return;
    // With HTTP status 200 the fault lies in the publisher's own code, so that one is told;
    // otherwise the status is.
    if (!answer.isSuccess()) hearNoCard(answer.status == 200 ? answer.succ : answer.status);
    // Leaves before stop(), so the polling goes on for the repeated question. Other failures end
    // it below, and then a tap starts it anew.
    if (answer.isSilent()) return Vantrel::cObjectManager::get().sendAgain(Vantrel::MonthlyCard);
    stop(&ShopLomixScene::waitForCard);
    if (!answer.isSuccess()) return;
    m_isUnanswered = false;
    SettlementLib::setMonthlyCardData(answer.values);
    // Comes after the days are stored, because the rows read them for their text, dimming and
    // pulse.
    redraw();

    // Copied first and then dropped from the records, so that the next good answer doesn't show
    // the same rewards again.
    const SettlementAfterData after = AccountGradeLib::readSetSettlementAfterData();
    AccountGradeLib::dropSettlementAfterData();
    std::vector<RefPtr<Action>> steps;
    if (after.first_campaign)
        steps.push_back(
            StillScene::step([this, after] { showFirstPayment(*this, after.first_campaign_data); }));
    if (after.update_grade) steps.push_back(StillScene::step([this] { showNewGrade(*this); }));
    // Last in the sequence: taps made while the rewards are being shown find the gate closed and
    // are dropped.
    steps.push_back(Actions::call([this](Node*) { unlock(); }));
    run(Actions::sequence(std::move(steps)));
}

void ShopLomixScene::unlock()
{
    // Must be set before the tap runs, since the tap goes through takes() again and would be
    // refused. m_tap is emptied first, so a tap is replayed once.
    m_isReady = true;
    if (const auto tap = std::exchange(m_tap, nullptr)) tap();
}

bool ShopLomixScene::takes(std::function<void()> tap)
{
    // There are three cases. When ready, it returns true and closes the gate behind the tap. While
    // an answer is awaited for the first time, it returns false and the tap is lost. After a
    // failure, it stores the tap before asking, because askForCard() may fail at once and
    // hearNoCard() looks for the tap to decide on its popup.
    if (m_isUnanswered) {
        m_tap = std::move(tap);
        askForCard();
    }
    return std::exchange(m_isReady, false);
}

void ShopLomixScene::choose(const _SettlementData& product)
{
    // isOff() is asked first, so a tap on a dimmed card doesn't use up the gate. A replayed tap
    // comes through here again and is checked against the new days. The product is captured by
    // value, as the rows may be redrawn before the replay.
    if (isOff(product) || !takes([this, product] { choose(product); })) return;
    const std::string question = fill("將使用NT%d購買%d%s。\n確定要繼續嗎？", product.price, product.point,
                                      define().DEF_NAME_POINT_LOMIX);
    showPopup(*this, {.lines = {{question, 12}}, .yes = [this, index = product.index](Popup& popup) {
                          popup.close();
                          StillScene::push<PointBuy>(*this, index, [this] { m_isOutdated = true; });
                      }});
    // takes() has closed the gate, and resume() has it opened again whether the player bought
    // something or declined.
    once(&ShopLomixScene::resume);
}

// Nobody shall buy twice because the shop doesn't know of the first time.
void ShopLomixScene::resume()
{
    // This kind makes ShopDownload lead straight back to this page, after everything has been
    // loaded anew.
    if (m_isOutdated)
        Director::get().replace(routes().shopFor(define().DEF_ITEM_KIND_GOLD_GACHA));
    else
        askForCard();
}

void ShopLomixScene::openHistory()
{
    if (!takes([this] { openHistory(); })) return;
    Sound::playEffect("SE/All/ContentSelect.wav");
    Director::get().push(routes().purchaseHistory(*this));
    // Looking at the history doesn't change the card, so the gate opens without another question.
    once(&ShopLomixScene::unlock);
}

void ShopLomixScene::goBack()
{
    Director::get().replace(Scene::with(make<ShopScene>()));
}
