/*
 * Runs a timed curse that turns healing into damage. Initialize hooks the enemies alive at that
 * moment, DoUpdate counts the time until the ability completes, and Exit takes off the hooks and
 * the effect. Between them, each hooked unit's incoming HP passes through RecalculateHPReceieve.
 */
#include "spare/skills/RoyalAmbassador.h"

#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/abilities/HeroHelpers.h"

namespace talvenor {

DESCRIBE(RoyalAmbassadorAbility,
         MEMBERS(createDamageConfig, percentDameFromHeal, typeDameFromHeal, duration,
                 royalAmbassadorVfxSettings));

void RoyalAmbassadorAbility::Initialize(AbilityController& controller) {
    currentDuration_ = 0;
    if (!Owner_) return Completed();
    SpawnOn(royalAmbassadorVfxSettings, Owner_, false, 0, duration);
    const Characters enemies = LivingEnemies(*Owner_);
    // Units that join the enemies later are not hooked, because the list is taken once.
    for (const Ref<ICharacter>& unit : enemies) allEnemies_.AddOnce(this, unit);
    if (createDamageConfig && !enemies.empty())
        createDamageConfig->Act(Owner_, enemies, controller.GetAllModifier());
}

void RoyalAmbassadorAbility::DoUpdate(AbilityController&, float deltaTime) {
    if ((currentDuration_ += deltaTime) > duration) Completed();
}

float RoyalAmbassadorAbility::RecalculateHPReceieve(const Ref<ICharacter>& victim, float hp) {
    // With percentDameFromHeal at 50, a heal of 200 deals 50 * 200 / 100 = 100 damage.
    if (hp > 0) SkillDamage::Deal(Owner_, victim, percentDameFromHeal * hp / 100, typeDameFromHeal);
    return 0;
}

void RoyalAmbassadorAbility::Exit(AbilityController&) {
    allEnemies_.Clear(this);
    TurnOffVFX();
}

}  // namespace talvenor
