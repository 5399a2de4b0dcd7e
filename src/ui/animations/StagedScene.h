#pragma once

#include <functional>
#include <string>
#include <vector>

#include "records/chara/CharaLib.h"
#include "ui/animations/CharaAnimLib.h"
#include "ui/Column.h"
#include "ui/popups/PopupLib.h"

// A show in stages: films that play the same sections together, and a character between them. A tap hurries
// it on, and at the end it tells in a frame what has come of it.
//
//     GrowthShow::GrowthShow(const _CharaData& base)
//     {
//         addFilm("Powerup/PowerupBack/PowerUpBack.sam");
//         addChara(base, {0, -16});
//         addFilm("Powerup/PowerupFront/PowerUpFront.sam");
//         play({{"start", [this] { act(CharaAnimLib::Fall); }},
//               {"success", [this] { celebrate(); }, Lasts::Frame, Goal},
//               {"success_repeat", nullptr, Lasts::UntilTap}});
//     }
class StagedScene : public Layer, public AnimationListener {
protected:
    StagedScene();

    enum class Lasts {
        Section,
        // The next one takes its place at once.
        Frame,
        // It goes round.
        UntilTap
    };
    struct Stage {
        std::string section;
        std::function<void()> begins = nullptr;
        Lasts lasts = Lasts::Section;
        // Where a tap during the stages before leads.
        bool isGoal = false;
        // Seconds before a tap counts, for what nobody should miss.
        float tapsAfter = 0;
    };
    static constexpr bool Goal = true;
    // The first time it begins a moment later. Once all have been played, others may follow.
    void play(std::vector<Stage> stages);
    // The last stage is over.
    virtual void played() = 0;

    // Each stands before those added earlier, in the middle. The first film's sections give the time.
    Animation* addFilm(const std::string& path);
    // The character is not to be seen before it acts.
    CharaAnimLib* addChara(const _CharaData& chara, Point fromMiddle, float scale = 1);
    // It does this once and stands. From then on it makes the gesture after standing twice, over and over;
    // who has failed stays so.
    void act(const char* section, const char* gesture = nullptr);

    // The frame, with what stands in it one below the other, and a button that leads on.
    MenuItem* showResult(PopupLib::Frame frame, const std::vector<Block>& lines, std::function<void()> closed,
                         const char* button = "Popup/Button/Close.png");
    // To the next screen, with the music that was stopped for the show.
    void leaveTo(RefPtr<Scene> next);

    void animationEnded(int id, const std::string& section) override;
    static constexpr int FilmId = 1, CharaId = 2;
    void touchEnded(const Touch& touch) override;

private:
    const Stage* stage() const { return m_place < m_stages.size() ? &m_stages[m_place] : nullptr; }
    void begin() { goTo(0); }
    void goOn() { goTo(m_place + 1); }
    void goTo(size_t place);
    void awaitTap();
    void moveChara(const std::string& ended);

    Animation* m_sign;
    std::vector<Stage> m_stages;
    size_t m_place = 0;
    std::vector<Animation*> m_films;
    CharaAnimLib* m_chara = nullptr;
    const char* m_gesture = nullptr;
    int m_stood = 0;
};
