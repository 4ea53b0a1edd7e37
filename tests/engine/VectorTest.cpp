#include <gtest/gtest.h>

#include <bit>

#include "engine/math/Vector.h"

namespace talvenor {

TEST(Vectors, HaveTheSameAnglesToTheLastBitWhateverTheCLibrary) {
    EXPECT_EQ(Angle(kForward, kForward), 0);
    EXPECT_EQ(Angle(kForward, kForward + kRight), 45);
    EXPECT_EQ(Angle(kForward, kUp), 90);
    EXPECT_EQ(Angle(kForward, -kForward), 180);
    uint32_t all = 0;
    for (float x = 1; x < 1000; ++x)
        for (const float z : {-300.0f, 200.0f, 700.0f})
            all = all * 31 + std::bit_cast<uint32_t>(Angle(kForward, {x, 0, z}));
    EXPECT_EQ(all, 728741337u);
}

}  // namespace talvenor
