#include "heroes/abilities/BossAbilities.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "battle/actions/ShieldActions.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"
#include "heroes/abilities/HeroHelpers.h"

namespace talvenor {

DESCRIBE(EnrageAbility, MEMBERS(Factor, DamageMilestone, EnrageMilestone, DamageDealtToReachNextEnrage));
DESCRIBE(PetrifyingGazeAbility,
         MEMBERS(createDamageConfig, stoneDuration, percentDameTakenIncrease, targetFinder,
                 petrifyingGazeVfxSettings));
DESCRIBE(HellishRageAbility,
         MEMBERS(createDamageConfig, breakShieldConfig, igniteBurnedConfig, hellishRageBurnVfxSettings));
DESCRIBE(KissofDeathAbility, MEMBERS(Finder, TimeMesmerize), Member<&Self::Damaged_>("_Damaged"));

// --- Ability "Enrage"

void EnrageAbility::Act(KSkill::Caster, const Characters& targets, const Visitors&) {
    constexpr float kLongestFight = 360;  // seconds
    for (const Ref<ICharacter>& unit : targets) {
        const Ref<BossCharacter> boss = unit.As<BossCharacter>();
        if (!boss || hurt_.Contains(boss)) continue;
        strength_.Add(boss, Stat::AttackDamage, MakePooled<SoftCCValueTimer>(kLongestFight, 0.0f, 0.0f),
                      boss);
        hurt_.Add(this, boss);
    }
}

int64_t EnrageAbility::LevelAt(uint32_t damage) const {
    const auto total = static_cast<float>(damage);
    const size_t ranges = std::min({std::max<size_t>(DamageMilestone.size(), 1) - 1, EnrageMilestone.size(),
                                    std::max<size_t>(DamageDealtToReachNextEnrage.size(), 1) - 1});
    for (size_t k = 0; k < ranges; ++k) {
        if (total < static_cast<float>(DamageMilestone[k]) ||
            total > static_cast<float>(DamageMilestone[k + 1]))
            continue;
        const uint32_t step = DamageDealtToReachNextEnrage[k + 1];
        if (step == 0) return -1;
        return EnrageMilestone[k] + (std::max(damage, DamageMilestone[k]) - DamageMilestone[k]) / step;
    }
    return -1;
}

void EnrageAbility::UpdateStats(const Ref<BossCharacter>& boss, int) {
    const int64_t level = LevelAt(boss->DamagedReceive);
    if (level < 0) return;
    for (const auto& entry : strength_.Entries())
        if (entry.unit == boss)
            entry.token->flatValue = boss->OriginAttackDamge * (Factor * static_cast<float>(level));
    boss->TotalEnrage = static_cast<uint32_t>(level);
    boss->OnChangedTotalEnrage(boss->TotalEnrage);
}

void EnrageAbility::Reset() {
    strength_.TakeBackAll();
    hurt_.Clear(this);
}

// --- Ultimate "Petrifying Gaze"

static bool HasTimedShield(const Ref<ICharacter>& unit) {
    return std::ranges::any_of(ShieldManager::Instance().ShieldSystem.AllShields(),
                               [&](const ShieldRef& shield) {
                                   return shield->isTimed && shield->Target == unit && shield->Amount > 0;
                               });
}

void PetrifyingGazeAbility::Initialize(AbilityController& controller) {
    Completed();
    if (!Owner_ || !targetFinder) return;
    const Characters targets = Find(targetFinder);
    if (createDamageConfig) createDamageConfig->Act(Owner_, targets, controller.GetAllModifier());
    SpawnOn(petrifyingGazeVfxSettings, Owner_);
    for (const Ref<ICharacter>& unit : targets) {
        if (!unit || unit->IsDied() || HasTimedShield(unit)) continue;
        unit->DoStone(MakePooled<CCValueTimer>(stoneDuration), this);
        if (!unit->IsIntoStone()) continue;
        unit->Give(Stat::DamageReduction,
                   MakePooled<DebuffTimer_>(stoneDuration, 0.0f, -percentDameTakenIncrease), Owner_);
    }
}

// --- Ability "Hellish Rage"

void HellishRageAbility::DoUpdate(AbilityController& controller, float) {
    if (isCompleted_) return;
    Completed();
    if (!Owner_) return;
    const Characters targets = LivingEnemies(*Owner_);
    for (const Ref<KSkill::Action>& action : {createDamageConfig, breakShieldConfig})
        if (action) action->Act(Owner_, targets, controller.GetAllModifier());
    for (const Ref<ICharacter>& unit : targets) {
        if (!unit || unit->IsDied()) continue;
        BurnedDamagedManager::Apply(Owner_, unit, igniteBurnedConfig.DeepCopy());
        SpawnOn(hellishRageBurnVfxSettings, unit);
    }
}

// --- Ultimate "Kiss of Death"

static bool IsShielded(const Ref<ICharacter>& unit) {
    return std::ranges::any_of(
        ShieldManager::Instance().ShieldAction,
        [&](const Ref<KSkill::CreateShield>& action) { return action && action->IsContains(unit); });
}

void KissofDeathAbility::DoUpdate(AbilityController& controller, float) {
    if (isCompleted_) return;
    Completed();
    const Ref<IEntity> middle = controller.Marker();
    if (!Owner_ || !Finder || !middle) return;
    const Characters targets = Find(Finder, middle->Position());
    if (Damaged_) Damaged_->Act(Owner_, targets, controller.GetAllModifier());
    for (const Ref<ICharacter>& unit : targets)
        if (unit && unit->IsAlive() && !IsShielded(unit))
            unit->DoMesmerize(MakePooled<CCValueTimer>(TimeMesmerize), Owner_);
}

}  // namespace talvenor
