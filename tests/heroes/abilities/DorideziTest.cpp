#include <gtest/gtest.h>

#include "spare/skills/DorideziSign0UltimateDamageNormalize.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Doridezi, FreezesWhoeverIsLeftInHisBlizzard) {
    Battle battle({Hero("Doridezi").At(2, 1).Level(130).Fury(100)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(3, 4).Level(130)});
    const Battle::Unit &inside = battle.Enemy(0), &gone = battle.Enemy(1);
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), inside);
    const float speed = inside->AttackSpeed();
    battle.Run(2);
    EXPECT_LT(inside->AttackSpeed(), speed);
    EXPECT_LT(gone->AttackSpeed(), speed);
    gone->SetPosition({99, 0, 99});
    battle.Run(1.1f);
    EXPECT_EQ(gone->AttackSpeed(), speed);
    int thaws = 0;
    bool wasFrozen = false;
    for (int step = 0; step < 50; ++step) {
        battle.Run(0.1f);
        thaws += wasFrozen && !inside->IsStunned();
        wasFrozen = inside->IsStunned();
        EXPECT_FALSE(gone->IsStunned());
    }
    EXPECT_GE(thaws, 1);
    EXPECT_LT(inside->AttackSpeed(), speed) << "still cold";
    EXPECT_EQ(battle.errors, "");
}

TEST(Doridezi, BitesOnceWhenArmed) {
    Battle battle({Hero("Doridezi").Idle().Level(130)}, {Dummy().Level(130)});
    DorideziSign0UltimateDamageNormalize bite;
    DamagedHasVistior hit(100);
    bite.CalculateExtraWithData(hit, battle.Enemy());
    EXPECT_EQ(Lost(battle.Enemy()), 0);
    bite.LoadData(battle.Mine(), 5, 1000);
    bite.CalculateExtraWithData(hit, battle.Enemy());
    const float lost = Lost(battle.Enemy());
    EXPECT_GT(lost, 0);
    bite.CalculateExtraWithData(hit, battle.Enemy());
    EXPECT_EQ(Lost(battle.Enemy()), lost);
}

}  // namespace talvenor
