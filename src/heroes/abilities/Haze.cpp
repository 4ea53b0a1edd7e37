#include "heroes/abilities/Haze.h"

#include <algorithm>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

using KSkill::HazeAbility1Trigger;
using KSkill::UseAnotherSkilllTrigger;
DESCRIBE(HazeAbility1Trigger, Extends<UseAnotherSkilllTrigger>(), Member<&Self::IsInitBattle>());
DESCRIBE(HazeUltimateAbility, Member<&Self::Bounce>(), Member<&Self::RadiusCollision>(), Member<&Self::SpeedOrb>(),
         Member<&Self::Finder>(), Member<&Self::Damaged>(), Member<&Self::Slow>(), Member<&Self::VFX>(),
         Member<&Self::IsLevel3>(), Member<&Self::PercentIncrease>());

// --- Cold snap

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

// --- Wandering orb

void HazeUltimateAbility::Initialize(AbilityController&) {
    reached_ = 0;
    caching_.clear();
    target_ = nullptr;
    way_ = nullptr;
    if (!Owner_) return Completed();
    orb_ = Owner_->Position();
    FlyToNext();
    if (!target_) return;
    Owner_->GetTransform().LookAt(target_->Position());
    seen_ = VFX ? VFX->SpawnAt(orb_ + kUp) : nullptr;
}

void HazeUltimateAbility::FlyToNext() {
    constexpr float kTurns = 1;
    target_ = reached_ == Bounce ? nullptr : FindNext();
    if (!target_) return Completed();
    way_ = MakePooled<FollowTrajectory>(orb_, Ref<SceneObject>(&target_->Owner()), SpeedOrb, RadiusCollision,
                                        kTurns);
}

/// Those it hasn't reached yet come first. It likes to go where they stand close together.
Ref<ICharacter> HazeUltimateAbility::FindNext() const {
    Characters near;
    if (Finder) Finder->Func(Owner_, orb_, near);
    Ref<ICharacter> next;
    for (const Ref<ICharacter>& unit : near) {
        if (!unit || std::ranges::find(caching_, unit, &Slowed::unit) != caching_.end()) continue;
        if (!next || Distance(unit->Position(), next->Position()) < Distance(next->Position(), orb_))
            next = unit;
    }
    if (next) return next;
    const auto other = std::ranges::find_if(near, [&](const auto& unit) { return unit && unit != target_; });
    return other == near.end() ? nullptr : Ref<ICharacter>(*other);
}

void HazeUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_) return Completed();
    orb_ = way_->Calculate(deltaTime);
    if (seen_) seen_->transform.SetPosition(orb_ + kUp);
    if (!way_->IsCompleted()) return;
    DoActions(controller, deltaTime);
    ++reached_;
    if (Controller_ && !isCompleted_) FlyToNext();  // a hit may have ended the battle
}

void HazeUltimateAbility::DoActions(AbilityController& controller, float) {
    if (!target_) return;
    Visitors extra = controller.GetAllModifier();
    if (IsLevel3) {
        growth_.factor = 1 + PercentIncrease * static_cast<float>(reached_);
        growth_.normalizeTime = 1;
        extra.push_back(&growth_);
    }
    if (Damaged) Damaged->Act(Owner_, {target_}, extra);
    if (target_ && Controller_) SlowDown(target_);
}

void HazeUltimateAbility::SlowDown(const Ref<ICharacter>& unit) {
    const auto known = std::ranges::find(caching_, unit, &Slowed::unit);
    if (known != caching_.end()) {
        known->slow->ResetTimer();
        unit->OnResetSoft(known->slow, Owner_, unit);
        return;
    }
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), unit);
    const SoftToken slow = MakePooled<SoftCCValueTimer>(Slow);
    caching_.push_back({unit, slow});
    unit->DoModifyAttackSpeed(slow, Owner_);
}

void HazeUltimateAbility::TurnOffVFX() { TurnOff(VFX); }

void HazeUltimateAbility::Exit(AbilityController&) {
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    TurnOffVFX();
    seen_ = nullptr;
    caching_.clear();
}

}  // namespace talvenor
