#pragma once

#include <gtest/gtest.h>

#include <string>

#include "engine/nodes/Node.h"

// A phone on which everything that the server has for download lies ready. No picture may be missing.
class ThumTest : public testing::Test {
protected:
    ThumTest();
    ~ThumTest() override;

    // The pictures and texts a node is made of, without the folders that all have in common. Digits count
    // once.
    static std::string pictures(const Node& node);
};
