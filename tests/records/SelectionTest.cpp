/*
 * Checks how a selection limits and numbers its ids, and how a list of rules turns an entry into
 * labels. A Selection takes its limit, first mark and way of replacing from the options it is made
 * with. standingBy goes through the rules in order, so their place in the table is part of the
 * result.
 */
#include "records/Selection.h"

#include <gtest/gtest.h>

#include "records/Standing.h"

using Ids = std::vector<uint32_t>;
using enum ThumLabelLib::Label;

TEST(Selection, KeepsTheOrderAndItsMarksMoveUp)
{
    Selection sale({.most = 3});
    // The second 8 is passed over and 10 finds no place left, so five calls leave three ids.
    for (uint32_t id : {7, 8, 8, 9, 10}) sale.add(id);
    EXPECT_EQ(sale.ids(), (Ids{7, 8, 9}));
    EXPECT_TRUE(sale.isFull());
    sale.remove(7);
    // Marks follow the present place: with 7 gone, 8 has 1 and 9 has 2.
    EXPECT_EQ(sale.markOf(9), 2);
    EXPECT_EQ(sale.markOf(7), Selection::None);

    // The base of a power-up is marked 0, its materials from 1 on.
    Selection powerup({.most = 11, .firstMark = 0});
    powerup.add(7);
    powerup.add(8);
    EXPECT_EQ(powerup.markOf(7), 0);
    EXPECT_EQ(powerup.markOf(8), 1);

    Selection weapon({.most = 1, .firstMark = 0, .replaces = true});
    weapon.add(7);
    // With replaces, a selection that holds its one id still does not count as full, and the next
    // id takes its place.
    EXPECT_FALSE(weapon.isFull());
    weapon.add(8);
    EXPECT_EQ(weapon.ids(), Ids{8});
}

TEST(Standing, TheRulesCountInTheirOrder)
{
    struct Entry {
        bool isLocked, isInParty, isAtHome, isFull;
    };
    // Dimmed ends the list, so nothing follows it. SubParty hides AllExplore but lets LvMax stand
    // beside it. Dimmed and LvMax switch the entry off, the other two do not.
    static constexpr StandingRule<int, Entry> Rules[] = {
        {Dimmed, [](auto&, auto& entry) { return entry.isLocked; }},
        {SubParty, [](auto&, auto& entry) { return entry.isInParty; }},
        {AllExplore, [](auto&, auto& entry) { return entry.isAtHome; }},
        {LvMax, [](auto&, auto& entry) { return entry.isFull; }},
    };
    const struct {
        Entry entry;
        std::vector<ThumLabelLib::Label> labels;
        bool isOff;
    } cases[] = {
        {{false, false, false, false}, {}, false},
        {{true, true, true, true}, {Dimmed}, true},
        {{false, true, true, false}, {SubParty}, false},
        {{false, false, true, false}, {AllExplore}, false},
        {{false, true, true, true}, {SubParty, LvMax}, true},
    };
    for (const auto& [entry, labels, isOff] : cases) {
        const Standing standing = standingBy(Rules, 0, entry);
        EXPECT_EQ(standing.labels, labels);
        EXPECT_EQ(standing.isOff(), isOff);
    }
}
