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

/// Makes a boss strike harder the more damage it has taken. At DamageMilestone[k] damage its rage reaches the
/// level EnrageMilestone[k]. Up to the next milestone, every DamageDealtToReachNextEnrage[k + 1] damage adds
/// a level.
class EnrageAbility : public KSkill::Action {
public:
    float Factor = 0;  // the share of its own attack damage that each level adds
    std::vector<uint32_t> DamageMilestone, EnrageMilestone;
    std::vector<uint32_t> DamageDealtToReachNextEnrage;  // index k + 1 applies after milestone k

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override;

private:
    /// Returns the rage level for this damage, or -1 if there is none.
    int64_t LevelAt(uint32_t damage) const;
    void UpdateStats(const Ref<BossCharacter>& boss, int damage);

    UnitHook<&BossCharacter::OnBossTakeDamaged, &EnrageAbility::UpdateStats> hurt_;
    AppliedTokens<Stat> strength_;
};

/// Hurts enemies, and turns those without a timed shield to stone, which makes them take more damage.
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

/// Hurts enemies, and mesmerises those that no CreateShield action protects.
class KissofDeathAbility : public HeroAbility {
public:
    Ref<TargetBehaviour> Finder;
    float TimeMesmerize = 0;
    Ref<KSkill::Action> Damaged_;

    void DoUpdate(AbilityController& controller, float deltaTime) override;
};

}  // namespace talvenor
