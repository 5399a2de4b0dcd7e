#pragma once

#include "records/quest/QuestChoice.h"
#include "tests/home/Homecoming.h"

// What a player does that asks the server for something: the screen on which it begins, and the commands that
// lead up to the request.
struct Deed {
    const char* path;
    std::function<RefPtr<Scene>()> from;
    std::vector<std::string> commands;
    // Whether the server does something that must not be done twice.
    bool acts = true;
};

// A tap, also where nobody takes it.
inline void touch(Game& game, Point place)
{
    Director::get().touchDown(place);
    game.tick(2);
    Director::get().touchUp(place);
    game.tick(1);
}

// Presses whatever leads on or away, as somebody does who wants to be at home. False when nothing leads
// there.
inline bool findHome(Game& game)
{
    // From what is most above to what a screen has at its edge.
    constexpr const char* Ways[] = {"Popup/Button/Giveup.png",    "Popup/Button/Close.png",
                                    "Popup/Button/Next.png",      "Popup/Button/Cancel.png",
                                    "Popup/Button/No.png",        "Adv/SkipButton.png",
                                    "All/Footer/MypageButton.png"};
    for (int tries = 0; tries < 60; ++tries) {
        game.run(0.8);
        if (game.screen<MypageScene>()) return true;
        const auto way = std::ranges::find_if(Ways, [&](const char* picture) { return game.sees(picture); });
        if (game.sees("真的要放棄嗎？")) {
            game.tap("Popup/Button/Yes.png");
        } else if (way != std::end(Ways)) {
            game.tap(*way);
        } else if (game.sees("Title/Migration.png")) {
            touch(game, {160, 200});
        } else {
            const Scene* before = Director::get().scene();
            game.back();
            game.run(0.5);
            // Shows end by a tap, and a battle by its pause button.
            if (Director::get().scene() != before) continue;
            touch(game, {160, 60});
        }
    }
    ADD_FAILURE() << game.console().execute("tree");
    return false;
}

// Someone who has come far, and has all that it takes to do what players do.
class Veteran : public Homecoming {
public:
    Veteran()
    {
        for (const char* command :
             {"win 12", "win 1003",
              "give 2:5:8,2:49:4,1:34:5,1:31:4,1:33:8,1:28:2,3:1:60,3:2:60,3:7:40,3:13:9,5:0:200000,6:0:50"})
            EXPECT_EQ(server().command(command), "");
        restart();
        comeHome();
    }

    // Commands of the console, one after the other, each as soon as a new screen would hear it. One that
    // begins with "if" taps only what is there.
    void obey(const std::vector<std::string>& commands)
    {
        for (std::string command : commands) {
            run(0.8);
            if (command.starts_with("if ") && !sees(command.substr(3))) continue;
            if (command.starts_with("if ")) command.replace(0, 2, "tap");
            const std::string answer = console().execute(command);
            if (answer.find("error") != answer.npos)
                ADD_FAILURE() << command << ": " << answer << console().execute("tree");
        }
    }

    void begin(const Deed& deed)
    {
        Director::get().replaceAll(deed.from());
        Director::get().applyChanges();
        obey(deed.commands);
    }

    bool findHome() { return ::findHome(*this); }
};
