#pragma once

#include <memory>
#include <vector>

#include "battle/actions/Burns.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// The more a boss has been hurt, the harder it strikes. Its rage grows by levels: from so much damage on it
/// is at least so high, and grows by one with each further amount.
class EnrageAbility : public KSkill::Action {
public:
    float Factor = 0;  // of its own attack damage, for each level
    std::vector<uint32_t> DamageMilestone, EnrageMilestone;
    std::vector<uint32_t> DamageDealtToReachNextEnrage;  // after milestone k, the value of k + 1 holds

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override;

private:
    /// -1 where no level is known.
    int64_t LevelAt(uint32_t damage) const;
    void UpdateStats(const Ref<BossCharacter>& boss, int damage);

    UnitHook<&BossCharacter::OnBossTakeDamaged, &EnrageAbility::UpdateStats> hurt_;
    Placed<Stat> strength_;
};

/// Turns to stone whom no timed shield protects, and stone breaks easily.
class PetrifyingGazeAbility : public HeroAbility {
public:
    Ref<KSkill::Action> createDamageConfig;
    float stoneDuration = 0;
    float percentDameTakenIncrease = 0;
    Ref<TargetBehaviour> targetFinder;
    std::shared_ptr<VFXSettings> petrifyingGazeVfxSettings;

    void Initialize(AbilityController& controller) override;
};

/// Hurts all enemies, breaks their shields and sets them on fire.
class HellishRageAbility : public HeroAbility {
public:
    Ref<KSkill::Action> createDamageConfig, breakShieldConfig;
    IgniteBurned igniteBurnedConfig;
    std::shared_ptr<VFXSettings> hellishRageBurnVfxSettings;

    void DoUpdate(AbilityController& controller, float deltaTime) override;
};

/// Hurts, and turns the heads of all who have no shield.
class KissofDeathAbility : public HeroAbility {
public:
    Ref<TargetBehaviour> Finder;
    float TimeMesmerize = 0;
    Ref<KSkill::Action> Damaged_;

    void DoUpdate(AbilityController& controller, float deltaTime) override;
};

}  // namespace talvenor
