#include <gtest/gtest.h>

#include "model/rules/BaseAttribute.h"

namespace talvenor {

TEST(BaseAttribute, ScalesInSinglePrecisionAndRoundsHalvesToEven) {
    EXPECT_EQ(BaseAttribute{.maxHP = 1005}.Copy(1.3f).maxHP, 1306);
    EXPECT_EQ(BaseAttribute{.maxHP = 1015}.Copy(1.3f).maxHP, 1320);  // 1319 when worked out in double
}

TEST(BaseAttribute, OnlyGearAddsItsAttackSpeedAsItIs) {
    BaseAttribute hero{.atkSpeed = 0.8f}, armed = hero;
    hero.AddAttribute({.atkSpeed = 0.25f}, false);
    armed.AddAttribute({.atkSpeed = 0.25f}, true);
    EXPECT_FLOAT_EQ(hero.atkSpeed, 1.0f);
    EXPECT_FLOAT_EQ(armed.atkSpeed, 1.05f);
}

TEST(BaseAttribute, HugeStatsStayAtTheLimit) {
    BaseAttribute hero{.maxHP = 2'000'000'000};
    hero.ApplyGear({.maxHP = 1'000'000'000});
    EXPECT_EQ(hero.maxHP, 2147483647);
}

}  // namespace talvenor
