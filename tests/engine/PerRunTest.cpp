/*
 * Checks that ending a run destroys the values used in it, the last one first, and that a later
 * use starts with a fresh value.
 */
#include "engine/PerRun.h"

#include <gtest/gtest.h>

#include <string>

namespace {

std::string ended;

template <char Name>
struct Noted {
    int value = 0;
    ~Noted() { ended += Name; }
};

}  // namespace

TEST(PerRun, EndsWithTheRunTheLastOneFirst)
{
    ended.clear();
    static PerRun<Noted<'a'>> a;
    static PerRun<Noted<'b'>> b;
    a->value = 1;
    b->value = 2;
    EXPECT_EQ(a->value, 1);
    Run::end();
    EXPECT_EQ(ended, "ba");
    EXPECT_EQ(a->value, 0);
    Run::end();
    // Only a was used again since, so only it ends again.
    EXPECT_EQ(ended, "baa");
}
