#pragma once

#include <gtest/gtest.h>

#include "engine/Loop.h"

namespace talvenor {

/// Resets the engine before and after a test, so that it begins with an empty scene and a clock at zero.
struct EngineTest : testing::Test {
    EngineTest() { Loop::Reset(); }
    ~EngineTest() override { Loop::Reset(); }
};

}  // namespace talvenor
