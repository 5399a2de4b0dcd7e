/*
 * Holds the chosen stage, the helper and the parties on offer while the player decides who fights.
 * An Entry pairs a party with its members, and the panel, member and detail methods all receive
 * that same pair, so what is drawn and what is opened from it agree on the index of a member.
 */
#pragma once

#include "engine/Clock.h"
#include "records/chara/PartyLib.h"
#include "records/quest/QuestChoice.h"
#include "records/quest/QuestLib.h"
#include "ui/Screen.h"

class SlidingPages;

// Which party fights, together with the helper: the last screen before a battle.
class QuestPartyScene final : public Screen {
public:
    explicit QuestPartyScene(const QuestChoice& choice);

private:
    struct Entry {
        _PartyData party;
        // With the helper at the end.
        std::vector<_DetailData> members;

        bool isComplete() const;
    };

    RefPtr<Node> makePanel(const Entry& entry);
    RefPtr<Node> makeMember(const Entry& entry, size_t index);
    RefPtr<Node> makeBestTime();
    RefPtr<Node> makeRevivalNote() const;
    void showDetails(const Entry& entry, size_t index);
    void showStart();
    void start();
    void leaveForBattle();
    void showAnew();
    void goBack() override;

    QuestChoice m_choice;
    StageTerms m_terms;
    _QuestHelpUser m_helper;
    std::vector<Entry> m_entries;
    SlidingPages* m_pages;
    // Set once when the scene is built and const from then on; a scene built anew starts with a
    // new time.
    const int64_t m_openedAt = Clock::ticks();
    MenuItem* m_start;
};
