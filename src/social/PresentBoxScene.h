#pragma once

#include "ui/lists/ListScreen.h"

// The gift box: what the player may take, one by one or all that the filter shows.
class PresentBoxScene final : public ListScreen {
public:
    // The limit is that of a kind of things, of which not all could be taken.
    explicit PresentBoxScene(bool hasReachedLimit = false);

private:
    std::vector<struct _PresentData> gifts() const;
    void addButtons();
    void collected() override;
    void accept(const _PresentData& gift);
    void askForAll();
    void acceptAll(Layer& popup, int choice);
    void tellLimit();

    MenuItem* m_all = nullptr;
    Node* m_count = nullptr;
    Point m_countPlace;
};

// What was taken in the last two weeks.
class PresentBoxHistoryScene final : public ListScreen {
public:
    PresentBoxHistoryScene();

private:
    void goBack() override;
};
