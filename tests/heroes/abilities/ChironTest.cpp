#include <gtest/gtest.h>

#include "battle/services/ShieldManager.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Chiron, HasAShieldAfterEnoughLessonsThatHitsBack) {
    Battle battle({Hero("Chiron").Idle().Level(12)}, {Dummy()});
    const Battle::Unit& chiron = battle.Mine();
    const auto isShielded = [&] {
        const auto shields = ShieldManager::Instance().Comp(chiron);
        return shields && shields->Total() > 0;
    };
    for (int blow = 1; blow <= 8; ++blow) {
        EXPECT_FALSE(isShielded()) << blow;
        Strike(battle.Enemy(), chiron);
    }
    EXPECT_TRUE(isShielded());
    const float struckBack = Lost(battle.Enemy());
    EXPECT_GT(struckBack, 0) << "it takes the blow that brought it";
    Strike(battle.Enemy(), chiron);
    EXPECT_GT(Lost(battle.Enemy()), struckBack);
    chiron->OnTakeSkillDamage({.amount = 10, .type = DamageType::Magical});  // nobody to hit back at
    battle.Run(6);
    EXPECT_FALSE(isShielded());
    EXPECT_EQ(battle.errors, "");
}

TEST(Chiron, HealsMoreTheMoreHeHasLearnt) {
    const auto healed = [](int lessons) {
        Battle battle({Hero("Chiron").At(2, 2).Level(12), Dummy().Level(130)}, {Dummy()});
        battle.Run(0.1f);
        for (int blow = 0; blow < lessons; ++blow) Strike(battle.Enemy(), battle.Mine());
        battle.Mine(1)->SetRecovery(0);
        battle.Mine(1)->SetCurrentHp(1000);
        battle.Mine()->SetFury(100);
        battle.Run(1.5f);
        return battle.Mine(1)->CurrentHp() - 1000;
    };
    EXPECT_GT(healed(0), 100);
    EXPECT_NEAR(healed(10) / healed(0), 2, 0.1f);
}

}  // namespace talvenor
