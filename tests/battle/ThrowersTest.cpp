#include <gtest/gtest.h>

#include "battle/services/ViewUltimate.h"
#include "battle/units/BaseController.h"
#include "support/Battle.h"

// What the skills of heroes who throw and shoot promise.
namespace talvenor {
namespace {

TEST(FellowRaven, HealsWhoStandsOnTheWayBack) {
    Battle battle({Hero("FellowRaven").Level(130).At(2, 0).Fury(100), Dummy().Level(130).At(2, 2),
                   Dummy().Level(130).At(5, 2)},
                  {Dummy().Level(130).At(2, 4)});
    for (size_t ally : {1, 2}) {
        battle.Mine(ally)->SetRecovery(0);
        battle.Mine(ally)->SetCurrentHp(1000);
    }
    battle.Run(5);
    EXPECT_GT(Lost(battle.Enemy(0)), 0);
    EXPECT_GT(battle.Mine(1)->CurrentHp(), 1000);
    EXPECT_EQ(battle.Mine(2)->CurrentHp(), 1000);
}

TEST(FellowRaven, GainsFuryFromWhoeverFallsNearHim) {
    Battle battle({Hero("FellowRaven").Level(130).Idle().At(2, 0)},
                  {Dummy().At(2, 2), Dummy().At(2, 6), Dummy().At(5, 6)});
    battle.Run(1.5f);
    for (const auto& [enemy, fury] : {std::pair<size_t, float>(1, 0), {0, 30}}) {
        battle.Enemy(enemy)->ImDead();
        battle.Run(0.2f);
        EXPECT_EQ(battle.Mine()->Fury(), fury);
    }
}

TEST(Bomber, BurstsAMomentAfterTheBombHasLanded) {
    Battle battle({Hero("Bomber").Level(130).At(2, 0).Fury(100)},
                  {Dummy().Level(130).At(2, 4), Dummy().Level(130).At(3, 4)});
    battle.Run(1.2f);
    EXPECT_EQ(Lost(battle.Enemy(0)), 0);
    battle.Run(1.2f);
    EXPECT_GT(Lost(battle.Enemy(0)), 0);
    EXPECT_GT(Lost(battle.Enemy(1)), 0);
    EXPECT_NE(battle.Enemy()->GridPoint(), Vector2Int(2, 4));  // thrown back
}

TEST(Dinger, FiresOneMoreRocketForEveryMachine) {
    const auto rockets = [](const char* ally) {
        Battle battle({Hero("Dinger").Level(130).At(2, 0).Fury(100), Hero(ally).Idle().At(5, 0)},
                      {Dummy().Level(200).At(2, 5)});
        int hits = 0;
        const Subscription told = ViewUltimate::OnHitCharacters.Add(
            [&](ViewUltimate::Tag tag, ViewUltimate::Owner, const Characters&) {
                hits += tag->A_Tag() == AbilityTag::DingerUltimate;
            });
        battle.Run(5);
        ViewUltimate::OnHitCharacters.Remove(told);
        return hits;
    };
    const int without = rockets("Bram");
    EXPECT_GT(without, 3);
    EXPECT_EQ(rockets("Bomber"), without + 1);
}

TEST(Faegon, ShootsThroughEverybodyInARow) {
    Battle battle({Hero("Faegon").Level(130).At(2, 0).Fury(100)},
                  {Dummy().Level(130).At(2, 2), Dummy().Level(130).At(2, 4), Dummy().Level(130).At(5, 4)});
    battle.Run(1.8f);
    EXPECT_GT(Lost(battle.Enemy(0)), 0);
    EXPECT_GT(Lost(battle.Enemy(1)), 0);
    EXPECT_EQ(Lost(battle.Enemy(2)), 0);
}

TEST(Dusk, PullsHisJavelinsOutAtEveryFourthHit) {
    Battle battle({Hero("Dusk").Level(130).Idle().At(2, 0)}, {Dummy().Level(200).At(2, 3)});
    std::string story;
    for (int hit = 0; hit < 8; ++hit) {
        battle.Enemy()->Controller().TakeDamagedFromProjectile(SetOut(battle.Mine(), battle.Enemy()));
        battle.Run(0.1f);
        story += battle.Enemy()->IsStunned() ? '!' : '.';
        battle.Run(1);
    }
    EXPECT_EQ(story, "...!...!");
}

}  // namespace
}  // namespace talvenor
