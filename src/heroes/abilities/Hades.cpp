#include "heroes/abilities/Hades.h"

#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/InterruptingCC.h"
#include "battle/skills/SkillController.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(HadesUltimateAbility,
         MEMBERS(ultTargetFinder, ultCreateDamageConfig, percentReduceDefense, reduceDefenseDuration,
                 delayBeforeVfx, delayBeforeDealDame, ultVfxSettings, CameShakeBefore, CameShakeAfter));

template <class Do>
void HadesUltimateAbility::ForEachInterruption(Do&& act) {
    if (!Owner_) return;
    for (const auto stopped : InterruptingCC::kEvents) act((*Owner_).*stopped);
}

void HadesUltimateAbility::Initialize(AbilityController&) {
    time_ = 0;
    isShown_ = false;
    if (!Owner_ || !ultTargetFinder) return Completed();
    targets_ = Find(ultTargetFinder);
    Shaker::Shake(CameShakeBefore);
    ForEachInterruption(
        [this](Event<void()>& stopped) { stopped.Add<&HadesUltimateAbility::Completed>(this); });
}

void HadesUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    time_ += deltaTime;
    if (!isShown_ && time_ >= delayBeforeVfx) {
        isShown_ = true;
        for (const Ref<ICharacter>& target : targets_) SpawnOn(ultVfxSettings, target, true);
    }
    if (time_ < delayBeforeVfx + delayBeforeDealDame) return;
    Collect();
    Completed();
}

void HadesUltimateAbility::Collect() {
    Characters hurt = targets_;  // without units that have died meanwhile
    std::erase_if(hurt, [](const Ref<ICharacter>& target) { return !target || !target->IsTargetable(); });
    if (ultCreateDamageConfig) ultCreateDamageConfig->Act(Owner_, hurt, {});
    if (Owner_->skillController)  // lets his other skill take their fury
        Owner_->skillController->DoAbilityFromAnotherAbilityHit(Owner_, hurt, {});
    Shaker::Shake(CameShakeAfter);
    if (percentReduceDefense <= 0) return;
    for (const Ref<ICharacter>& target : targets_)
        if (target)
            target->Give(Stat::Defense,
                         MakePooled<DebuffTimer_>(reduceDefenseDuration, -percentReduceDefense, 0.0f), this);
}

void HadesUltimateAbility::Exit(AbilityController&) {
    ForEachInterruption(
        [this](Event<void()>& stopped) { stopped.Remove<&HadesUltimateAbility::Completed>(this); });
    const bool hasStruck = time_ >= delayBeforeVfx + delayBeforeDealDame;
    if (!hasStruck) TurnOffVFX();  // or else the fields fade by themselves
}

}  // namespace talvenor
