#include <gtest/gtest.h>

#include <iostream>

namespace {

// Chance decides what some tests here do. A failure says how to repeat it.
class Seed : public testing::EmptyTestEventListener {
    void OnTestPartResult(const testing::TestPartResult& result) override
    {
        if (result.failed())
            std::cout << "--gtest_random_seed=" << testing::UnitTest::GetInstance()->random_seed() << '\n';
    }
};

const bool isTold = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new Seed);
    return true;
}();

}  // namespace
