/*
 * Declares an ability that hooks the HP gains of enemies and answers them with damage, for a
 * limited time.
 */
#pragma once

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Curses all enemies: for a while healing hurts them.
class RoyalAmbassadorAbility : public HeroAbility {
public:
    Ref<KSkill::Action> createDamageConfig;  // the damage that it begins with
    // In percent, unlike a fraction: 50 means half of the heal.
    float percentDameFromHeal = 0;
    DamageType typeDameFromHeal{};
    // In the unit of deltaTime. The ability completes once the elapsed time is greater than this,
    // not when it is equal.
    float duration = 0;
    std::shared_ptr<VFXSettings> royalAmbassadorVfxSettings;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(royalAmbassadorVfxSettings); }

private:
    float RecalculateHPReceieve(const Ref<ICharacter>& victim, float hp);

    float currentDuration_ = 0;
    // Filled in Initialize and cleared in Exit; a hook left behind would go on changing heals.
    UnitHook<&CCharacter::PreReceiveHp, &RoyalAmbassadorAbility::RecalculateHPReceieve> allEnemies_;
};

}  // namespace talvenor
