#include <gtest/gtest.h>

#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/BaseAbility.h"
#include "heroes/abilities/Tomee.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

float Shot(float hp, bool* kills = nullptr) {
    Battle battle({Hero("Tomee").At(2, 1).Level(130)}, {Dummy().At(2, 5).Level(130), Dummy().At(0, 6)});
    const Battle::Unit& victim = battle.Enemy();
    battle.Run(0.1f);
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), victim);
    victim->SetCurrentHp(hp * static_cast<float>(victim->MaxHP()));
    const float before = victim->CurrentHp();
    AbilityManager& abilities = AbilityManager::Instance();
    AbilityController& shot =
        abilities.AddExtraAbility(battle.Mine(), abilities.GetAbility("TomeeUltimate_Lv3"));
    static int killed;
    killed = 0;
    shot.OnAbilityBeforeStart.Add([](AbilityController&, const Ref<BaseAbility>& ability) {
        ability.As<TomeeUltimateAbility>()->OnUltKillTarget.Add([](const Ref<ICharacter>&) { ++killed; });
    });
    shot.StartAbility();
    battle.Run(2);
    EXPECT_TRUE(shot.IsCompeleted());
    EXPECT_EQ(killed, victim->IsDied());
    if (kills) *kills = killed;
    return before - victim->CurrentHp();
}

TEST(Tomee, ShootsTheNearlyDoneHarderAndTellsOfAKill) {
    const float full = Shot(1);
    EXPECT_GT(full, 100);
    EXPECT_NEAR(Shot(0.34f) / full, 2, 0.2f);
    bool kills = false;
    Shot(0.02f, &kills);
    EXPECT_TRUE(kills);
}

}  // namespace
}  // namespace talvenor
