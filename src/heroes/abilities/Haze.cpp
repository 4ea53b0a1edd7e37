#include "heroes/abilities/Haze.h"

#include <algorithm>

#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"

namespace talvenor {

using KSkill::HazeAbility1Trigger;
using KSkill::UseAnotherSkilllTrigger;
DESCRIBE(HazeAbility1Trigger, Extends<UseAnotherSkilllTrigger>(), MEMBERS(IsInitBattle));
DESCRIBE(HazeUltimateAbility, Extends<BouncingOrb>(), MEMBERS(Slow, IsLevel3, PercentIncrease));

// --- Ability "Cold Snap"

void HazeAbility1Trigger::Init(Skill& skill) {
    UseAnotherSkilllTrigger::Init(skill);
    hasKilled_ = false;
    isFirst_ = IsInitBattle;
    if (isFirst_) Fire();
    isFirst_ = false;
}
bool HazeAbility1Trigger::Decide(Skill& skill) {
    return hasKilled_ || isFirst_ || UseAnotherSkilllTrigger::Decide(skill);
}
void HazeAbility1Trigger::Check(const Ref<ICharacter>&, const Ref<ICharacter>&) {
    hasKilled_ = true;
    Fire();
}
void HazeAbility1Trigger::Reset() {
    UseAnotherSkilllTrigger::Reset();
    hasKilled_ = false;
}

// --- Ultimate "Wandering Orb"

void HazeUltimateAbility::Initialize(AbilityController& controller) {
    caching_.clear();
    BouncingOrb::Initialize(controller);
}

/// Returns the unit that the orb flies to next. Prefers units that it hasn't reached yet, and among them
/// units that stand close together.
Ref<ICharacter> HazeUltimateAbility::FindNext() const {
    const Characters near = UnitsNearOrb();
    Ref<ICharacter> next;
    for (const Ref<ICharacter>& unit : near) {
        if (std::ranges::find(caching_, unit, &Slowed::unit) != caching_.end()) continue;
        if (!next || Distance(unit->Position(), next->Position()) < Distance(next->Position(), orb_))
            next = unit;
    }
    return next ? next : OtherThanTarget(near);
}

void HazeUltimateAbility::DoActions(AbilityController& controller, float) {
    if (!target_) return;
    Visitors extra = controller.GetAllModifier();
    if (IsLevel3) {
        growth_.factor = 1 + PercentIncrease * static_cast<float>(hitCount_);
        growth_.normalizeTime = 1;
        extra.push_back(&growth_);
    }
    if (Damaged) Damaged->Act(Owner_, {target_}, extra);
    SlowDown(target_);
}

void HazeUltimateAbility::SlowDown(const Ref<ICharacter>& unit) {
    const auto known = std::ranges::find(caching_, unit, &Slowed::unit);
    if (known != caching_.end()) {
        unit->Restart(known->slow, Owner_);
        return;
    }
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), unit);
    const SoftToken slow = MakePooled<SoftCCValueTimer>(Slow);
    caching_.push_back({unit, slow});
    unit->Give(Stat::AttackSpeed, slow, Owner_);
}

void HazeUltimateAbility::Exit(AbilityController& controller) {
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    BouncingOrb::Exit(controller);
    caching_.clear();
}

}  // namespace talvenor
