#pragma once

#include "ui/animations/StagedScene.h"

// What every draw shows: a crystal breaks, a flag tells a moment early when something rare is in it, and
// there it is. Whatever else was drawn follows, each after a tap. At the end all lie in a frame, and Next
// leads on. EventGachaAnimScene, whose boxes give other things beside characters, shows how it is used.
class DrawShow : public StagedScene {
public:
    struct Drawn {
        // Empty for what is no character.
        _CharaData chara;
        // Each comes in a light of its own: DEF_RARE_N to UR, and what has none of these.
        int rarity = 0;
        bool hasFlag = false;
        bool isNew = false;
    };
    // Which rarities a draw for this currency announces by a flag: DEF_GACHA_TYPE_GAME, REAL or EVENT.
    static bool announces(int8_t gachaType, int rarity);

protected:
    // Whether a tap leads past what is playing, or only on from where the show waits for it.
    enum class Taps { Skip, GoOn };
    // Begins by itself. With nothing drawn it comes to the empty frame at once.
    explicit DrawShow(std::vector<Drawn> drawn, Taps taps = Taps::Skip);

    // Characters fall in by themselves. Other things are shown here, and hidden when the next one comes.
    virtual void reveal(size_t) {}
    virtual void hide() {}

    // What the frame at the end shows of each, two in a row: a card, or a button.
    virtual Block makeCard(size_t index);
    // The frame stands. Its button can be switched off for a while.
    virtual void listed() {}
    void setNextEnabled(bool enabled) { m_next->setEnabled(enabled); }
    // The screen after this one, which leaveTo opens with the music.
    virtual void next() = 0;

    const Drawn& drawn(size_t index) const { return m_drawn[index]; }
    // The middle of whatever is revealed.
    Point place() const;

private:
    void played() override;
    std::vector<Stage> stages();
    void breakCrystal();
    void show();
    void showAll();

    std::vector<Drawn> m_drawn;
    Taps m_taps;
    size_t m_shown = 0;
    CharaAnimLib* m_chara = nullptr;
    Animation* m_badge;
    MenuItem* m_next = nullptr;
};
