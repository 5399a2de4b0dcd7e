/*
 * Checks who may answer a pop-up, when, and what each answer leads to. Asking puts a Caller at the
 * root and ask() shows a pop-up over it, waiting until it takes answers. The tests then send
 * touches, button taps or the back key and look at the callback counters and at which screen is on
 * top. Callbacks decide for themselves whether to close the pop-up, push another scene or pop to
 * the root.
 */
#include "ui/popups/Popup.h"

#include "tests/Game.h"

namespace {

// Where the button stands.
constexpr Point Yes{224, 202};

class Caller final : public Layer {};

// A screen that asks, over a home of its own.
class Asking : public Game {
public:
    Asking()
    {
        run(0.1);
        Director::get().replace(Scene::with(make<Caller>()));
        run(0.1);
    }
    // The wait is part of the contract: a touch sent right after showPopup() would not be
    // answered. A test that needs the unready pop-up calls showPopup() itself.
    Popup* ask(PopupContent content)
    {
        showPopup(*screen<Caller>(), std::move(content));
        run(1);
        return screen<Popup>();
    }
    void backKey()
    {
        back();
        run(0.1);
    }
};

}  // namespace

TEST(Popup, TwoQuickTapsAreOneYes)
{
    Asking game;
    int yes = 0, closed = 0;
    const PopupContent content{.lines = {"確定要繼續嗎？"},
                               .yes =
                                   [&](Popup& popup) {
                                       ++yes;
                                       // The pop-up is not closed but covered, so it is there
                                       // again after pop() and can be answered once more.
                                       StillScene::push<Caller>(popup);
                                   },
                               .closed = [&](Popup&) { ++closed; }};
    ASSERT_TRUE(game.ask(content));
    // No time runs between the two taps, so the second arrives before the new scene has had a
    // frame.
    for (int tap = 0; tap < 2; ++tap) {
        Director::get().touchDown(Yes);
        Director::get().touchUp(Yes);
    }
    game.run(0.1);
    EXPECT_EQ(yes, 1);

    // Whoever comes back may say it again, or close it.
    Director::get().pop();
    game.run(1);
    game.tap("Popup/Button/Yes.png");
    game.run(0.1);
    EXPECT_EQ(yes, 2);
    Director::get().pop();
    game.run(1);
    // Here the back key closes the pop-up as a refusal would, and closed is called although yes
    // was called twice before.
    game.backKey();
    EXPECT_TRUE(game.screen<Caller>());
    EXPECT_EQ(closed, 1);
}

// The tap that opens a question may be one of many.
TEST(Popup, NobodyAnswersBeforeReading)
{
    Asking game;
    int yes = 0;
    showPopup(*game.screen<Caller>(), {.lines = {"確定要繼續嗎？"}, .yes = [&](Popup&) { ++yes; }});
    // The taps go on for 2, twice as long as ask() waits, and still none counts. The delay
    // therefore cannot run from the opening alone; tapping keeps the pop-up shut.
    for (int tap = 0; tap < 20; ++tap) {
        game.run(0.1);
        Director::get().touchDown(Yes);
        Director::get().touchUp(Yes);
    }
    EXPECT_EQ(yes, 0);
    game.answer("Yes");
    game.run(0.1);
    EXPECT_EQ(yes, 1);
}

TEST(Popup, TheOneWayOnIsTheBackKeysToo)
{
    Asking game;
    // The callback pops to the root, so the second round starts from the same Caller as the first.
    for (const char* way : {"button", "back key"}) {
        SCOPED_TRACE(way);
        int calls = 0;
        game.ask({.lines = {"快取資料已刪除"}, .next = [&](Popup&) {
                      ++calls;
                      Director::get().popToRoot();
                  }});
        way == std::string_view("button") ? game.tap("Popup/Button/Next.png") : game.back();
        game.run(0.1);
        EXPECT_TRUE(game.screen<Caller>());
        EXPECT_EQ(calls, 1);
    }
}

TEST(Popup, TheBackKeyTakesBackAYesOfTheSameMoment)
{
    Asking game;
    bool isYes = false;
    game.ask({.lines = {"確定要繼續嗎？"}, .yes = [&](Popup&) { isYes = true; }});
    // The finger goes down on Yes but lifts after the back key. A button acts on lifting, so the
    // refusal comes first and yes must stay uncalled.
    Director::get().touchDown(Yes);
    game.run(0.1);
    Director::get().backKey();
    Director::get().touchUp(Yes);
    game.run(0.1);
    EXPECT_TRUE(game.screen<Caller>());
    EXPECT_FALSE(isYes);
}

TEST(Popup, NothingIsCalledOnAScreenThatHasGone)
{
    Asking game;
    int calls = 0;
    const PopupAction count = [&](Popup&) { ++calls; };
    {
        // This caller is in no scene, and its reference here ends with the block. The pop-up
        // outlives it, and its buttons must still close it without calling back; the Caller found
        // afterwards is the one at the root.
        auto caller = make<Caller>();
        Director::get().push(
            popupOver(*caller, {.lines = {"確定要繼續嗎？"}, .yes = count, .closed = count}));
    }
    game.run(1);
    game.tap("Popup/Button/Yes.png");
    game.tap("Popup/Button/No.png");
    game.run(0.1);
    EXPECT_TRUE(game.screen<Caller>());
    EXPECT_EQ(calls, 0);
}

TEST(Popup, WhoLacksThePriceIsLedToTheShop)
{
    Asking game;
    bool isBought = false;
    // The price is 300. Holding 300 asks the plain question and Yes buys; holding 250 lacks 50, so
    // the text names the gap and Yes opens the shop instead of calling yes.
    for (int held : {300, 250}) {
        const Price price{300, held, "鑽石", [] { return Scene::with(make<Layer>()); }};
        game.ask({.lines = {price.question("確定要使用嗎？")},
                  .yes =
                      [&](Popup& popup) {
                          isBought = true;
                          popup.close();
                      },
                  .price = price});
        EXPECT_TRUE(game.sees(held < 300 ? "50鑽石不足。\n要購買鑽石嗎？" : "確定要使用嗎？"));
        game.tap("Popup/Button/Yes.png");
        game.run(3);
        EXPECT_EQ(isBought, held == 300);
        EXPECT_EQ(game.screen<Caller>() != nullptr, held == 300);
        isBought = false;
    }
    // The shop stands alone, with neither the pop-up nor the caller beneath it.
    EXPECT_EQ(Director::get().depth(), 1u);
}

TEST(Popup, WhatCannotBeHasNoYes)
{
    Asking game;
    // A refusal outweighs the yes callback: the button is left out even though there is something
    // to call.
    game.ask({.lines = {"要擴充嗎？"}, .yes = [](Popup&) {}, .refusal = "已達上限"});
    EXPECT_TRUE(game.sees("已達上限"));
    EXPECT_FALSE(game.sees("Popup/Button/Yes.png"));
    game.tap("Popup/Button/No.png");
    game.run(0.1);
    EXPECT_TRUE(game.screen<Caller>());
}

TEST(Popup, TheLargestKeepsItsRibbonOnALowScreen)
{
    Asking game;
    constexpr Size Low{320, 480};
    Director::get().setDesignSize(Low);
    auto frame = PopupLib::makeCheckFrame(PopupLib::Frame::Big);
    // Taken before the frame is moved into the content. The pointer stays valid because the pop-up
    // keeps the node alive.
    const Node* ribbon = frame->children().front().get();
    game.ask({.frame = std::move(frame)});
    // The top edge of the ribbon has to lie within the height of 480; the tenth allows for
    // rounding.
    EXPECT_LE(ribbon->pointToWorld({0, ribbon->height()}).y, Low.height + 0.1f);
}
