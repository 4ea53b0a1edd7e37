#include <gtest/gtest.h>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/services/KeppyMarkedManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

void TakeDamage(const Battle::Unit& unit, float amount, const Battle::Unit& by = nullptr) {
    unit->OnTakeSkillDamage({.amount = amount, .type = DamageType::Pure, .attacker = by});
}

TEST(Keepy, FindsAPartOfWhatHeLostByWalkingAndByKilling) {
    Battle battle({Hero("Keepy").Idle().At(2, 2).Level(130)}, {Dummy(), Dummy()});
    const Battle::Unit& keepy = battle.Mine();
    const auto regains = [&](auto&& by) {
        battle.Run(0.2f);
        const float before = Lost(keepy);
        TakeDamage(keepy, 1000);
        const float hurt = Lost(keepy);
        battle.Run(0.2f);
        EXPECT_EQ(Lost(keepy), hurt);
        by();
        battle.Run(0.2f);
        return (hurt - Lost(keepy)) / (hurt - before);
    };
    EXPECT_NEAR(regains([&] {
                    keepy->SetPosition(BoardGeometryHexagon::KPointFromGrid({2, 5}));
                }),
                0.28f, 0.01f);
    battle.Enemy()->SetCurrentHp(1);
    EXPECT_NEAR(regains([&] { TakeDamage(battle.Enemy(), 1, keepy); }), 0.28f, 0.01f);
    EXPECT_EQ(regains([&] { TakeDamage(battle.Enemy(1), 1e8f); }), 0);
}

TEST(Keepy, TakesFuryOnceFromEachOnHisWay) {
    Battle battle({Hero("Keepy").At(2, 2).Level(130).Fury(100)},
                  {Dummy().At(2, 3).Level(130).Fury(80), Dummy().At(2, 5).Level(130)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
    battle.Run(3);
    EXPECT_GT(Lost(battle.Enemy()), Lost(battle.Enemy(1)) * 1.1f) << "the fury taken hurts";
    EXPECT_NEAR(battle.Enemy()->Fury() - battle.Enemy(1)->Fury(), 60, 5);
    EXPECT_FALSE(battle.Mine()->IsCantBeChosen());
}

TEST(KeppyMarks, LetNothingSaveAUnitFromThoseTheyAreFor) {
    for (const bool isAll : {false, true})
        for (const bool isFriend : {false, true}) {
            Battle battle({Dummy(), Dummy()}, {Dummy()});
            const Battle::Unit &victim = battle.Enemy(), &attacker = battle.Mine(isFriend ? 0 : 1);
            KeppyMarkedManager::Apply(victim, {battle.Mine()}, 2, nullptr, isAll);
            const bool counts = isAll || isFriend;
            victim->DoIgnoreAllDamage(std::make_shared<CCValueTimer>(9.0f), victim);
            victim->OnDodgeNormalAttack.Add(victim, [] { return true; });
            Strike(attacker, victim);
            EXPECT_EQ(Lost(victim) > 0, counts);
            victim->ResetCCData();
            victim->DoImmortal(std::make_shared<CCValueTimer>(9.0f), victim);
            TakeDamage(victim, 1e8f, attacker);
            EXPECT_EQ(victim->CurrentHp(), counts ? 0 : 1);
            battle.Run(2.1f);
            EXPECT_FALSE(KeppyMarkedManager::IsMarked(victim));
        }
}

}  // namespace
}  // namespace talvenor
