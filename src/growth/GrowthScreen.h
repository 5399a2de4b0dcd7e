#pragma once

#include "growth/CharaPickScreen.h"
#include "ui/popups/Popup.h"

// Where a character grows by others, who are gone afterwards. The player first chooses the one who grows, the
// base, and then the materials.
class GrowthScreen : public CharaPickScreen {
protected:
    struct Look {
        const char* title;
        // "On.png" and "Off.png" follow.
        const char* startButton;
        // What the hint says until there is a base.
        const char* hint;
        SortList bases;
        SortList materials;
    };
    GrowthScreen(const Look& look, int materials);

    // Shows the list, with this base chosen if it can still be one. Called last.
    void begin(uint32_t base);
    bool hasBase() const { return !picks().isEmpty(); }
    // An empty record until there is one.
    const _CharaData& base() const { return m_rules.base; }
    // Here its totals are known, too.
    std::vector<_DetailData> baseWithWeapon() const;
    std::vector<_CharaData> materials() const;

    virtual void baseChosen(uint32_t u_id) = 0;
    // What the materials would do; asked before anything is drawn.
    virtual void count() {}
    virtual int64_t price() const = 0;
    // Experience that the materials give.
    virtual int64_t gain() const { return 0; }
    // Badges and notes, below the base and below the start button.
    virtual std::vector<RefPtr<Node>> baseNotes() const = 0;
    virtual std::vector<RefPtr<Node>> startNotes() const = 0;
    virtual void start() = 0;

    struct Check {
        PopupLib::Frame frame;
        // The base, and what comes of it.
        RefPtr<Node> status;
        std::vector<Block> notes;
        // Something rare goes: the player is asked once more, with this in red.
        std::string warning = {};
        const char* button;
        PopupAction act;
    };
    // Shows who grows, the materials and the price before it happens.
    void askBefore(Check check);
    // As requests carry them.
    Dictionary keys() const;

private:
    void picksChanged() override;
    void takeBack(uint32_t id) override;
    bool stays(uint32_t id) override;
    void goBack() override;
    void drawPanel();
    RefPtr<MenuItem> makeStartButton();
    void showBase();

    Look m_look;
    int m_places;
    Sprite* m_panel;
    Node* m_parts = nullptr;
};
