#pragma once

#include <vector>

#include "core/StillScene.h"
#include "ui/lists/DrumrollLib.h"
#include "ui/lists/DrumrollTableView.h"

// One or two drums at the bottom of the screen, over a still picture of the list that opened them. A tap on a
// selected row confirms all drums; one above them, or the back key, cancels. What was chosen goes into a
// file, which the list reads when it runs again.
class DrumrollPopup : public Layer {
public:
    void touchBegan(const Touch& touch) override;

protected:
    struct Face {
        std::vector<std::string> captions;
        int selected;
    };
    explicit DrumrollPopup(std::vector<Face> faces);

    virtual void choose(const std::vector<int>& rows) = 0;
    virtual void cancel();

private:
    void confirm();

    Node* m_background;
    std::vector<DrumrollTableView*> m_drums;
};

// How a list is filtered and sorted.
class DrumrollWhereSort final : public DrumrollPopup {
public:
    explicit DrumrollWhereSort(SortList list);

private:
    void choose(const std::vector<int>& rows) override;

    SortList m_list;
};

// Where an expedition party goes.
class DrumrollExploreStage final : public DrumrollPopup {
public:
    explicit DrumrollExploreStage(int party);

private:
    void choose(const std::vector<int>& rows) override { DrumrollLib::writeExploreStage(m_party, rows[0]); }

    int m_party;
};

// By what a party or the weapons are chosen automatically.
class DrumrollAuto final : public DrumrollPopup {
public:
    explicit DrumrollAuto(DrumrollLib::Auto what);

private:
    void choose(const std::vector<int>& rows) override { DrumrollLib::writeAuto(m_what, rows[0]); }
    void cancel() override;

    DrumrollLib::Auto m_what;
};
