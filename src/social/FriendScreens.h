#pragma once

#include "records/home/FriendLib.h"
#include "ui/lists/ListScreen.h"

// The friends' three screens lead to one another by tabs.
enum class FriendTab { List, Applications, Search };

// The player's friends. A tap on one asks whether to end the friendship.
class FriendListScene final : public ListScreen {
public:
    FriendListScene();

private:
    void askToRemove(const _FriendData& player);
};

// Those who would like to be.
class FriendApplyScene final : public ListScreen {
public:
    FriendApplyScene();

private:
    void answer(const _FriendData& player);
    void askToRejectAll();
};

// The player's own number, and a box for another one's.
class FriendSearchScene final : public Screen {
public:
    FriendSearchScene();

private:
    void search();

    class EditBox* m_box;
    MenuItem* m_button;
};

// Fetches the friends, and shows them.
RefPtr<Scene> openFriends();
// The card of a player who is no friend yet, with the question whether to apply.
RefPtr<Scene> offerFriendship(Layer& caller, const _FriendData& player);
