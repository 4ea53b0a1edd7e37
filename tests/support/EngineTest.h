#pragma once

#include <gtest/gtest.h>

#include "engine/Loop.h"

namespace talvenor {

/// A test that begins with an empty scene and a clock at zero, and leaves nothing behind.
struct EngineTest : testing::Test {
    EngineTest() { Loop::Reset(); }
    ~EngineTest() override { Loop::Reset(); }
};

}  // namespace talvenor
