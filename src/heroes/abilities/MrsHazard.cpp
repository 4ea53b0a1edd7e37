#include "heroes/abilities/MrsHazard.h"

#include <algorithm>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(MrsHazardAbility1, Member<&Self::Bounce>(), Member<&Self::RadiusCollision>(), Member<&Self::SpeedOrb>(),
         Member<&Self::Finder>(), Member<&Self::AngleBounce>(), Member<&Self::Damaged>(), Member<&Self::VFX>(),
         Member<&Self::IsLevel3>(), Member<&Self::PercentCrit>(), Member<&Self::CriticalFactor>());

void MrsHazardAbility1::Initialize(AbilityController&) {
    reached_ = 0;
    caching_.clear();
    way_ = nullptr;
    target_ = Owner_ ? FindFirst() : nullptr;
    if (!target_ || target_->IsDied()) return Completed();
    orb_ = Owner_->Position();
    Owner_->GetTransform().LookAt(target_->Position());
    seen_ = VFX ? VFX->SpawnAt(orb_ + kUp) : nullptr;
    FlyTo(target_);
}

/// Whom she attacks, or else the nearest enemy that her attacks reach.
Ref<ICharacter> MrsHazardAbility1::FindFirst() const {
    if (const Ref<IDamagedAble>& attacked = Owner_->Controller().target()) return attacked;
    Characters near;
    FinderCharacter::FindAOECharacterDontIgnoreUntargetable(Owner_, Owner_->Position(), Owner_->AttackRange(),
                                                            RelationShip::Enemies, near);
    return FinderCharacter::FindNearestCharacter(Owner_->Position(), near);
}

void MrsHazardAbility1::FlyTo(const Ref<ICharacter>& unit) {
    constexpr float kTurns = 1;
    target_ = unit;
    if (!unit) return Completed();
    way_ = MakePooled<FollowTrajectory>(orb_, Ref<SceneObject>(&unit->Owner()), SpeedOrb, RadiusCollision,
                                        kTurns);
}

void MrsHazardAbility1::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_ || !way_) return Completed();
    orb_ = way_->Calculate(deltaTime);
    if (seen_) seen_->transform.SetPosition(orb_ + kUp);
    if (!way_->IsCompleted()) return;
    DoActions(controller, deltaTime);
    if (!Controller_ || isCompleted_) return;  // that hit has ended the battle
    ++reached_;
    FlyTo(reached_ == Bounce ? nullptr : FindNext(controller));
}

void MrsHazardAbility1::DoActions(AbilityController& controller, float) {
    if (!target_ || target_->IsDied()) return;
    Visitors extra = controller.GetAllModifier();
    if (IsLevel3 && reached_ > 0) {
        critical_.PercentCrit = PercentCrit;
        critical_.factor = CriticalFactor;
        critical_.normalizeTime = 1;
        extra.push_back(&critical_);
    }
    const Ref<ICharacter> unit = target_;
    if (std::ranges::find(caching_, unit) == caching_.end()) caching_.push_back(unit);
    if (Damaged) Damaged->Act(Owner_, {unit}, extra);
}

/// Those it hasn't reached yet come first.
Ref<ICharacter> MrsHazardAbility1::FindNext(AbilityController&) const {
    Characters near;
    if (Finder) Finder->Func(Owner_, orb_, near);
    if (target_) {
        const Vector3 ahead = target_->GetTransform().Forward();
        std::erase_if(near, [&](const Ref<ICharacter>& unit) {
            const Vector3 way = unit ? target_->Position() - unit->Position() : kOrigin;
            return !unit || (Distance(way, kOrigin) > 0 && Angle(ahead, way) > AngleBounce);
        });
    }
    const auto fresh = std::ranges::find_if(
        near, [&](const auto& unit) { return std::ranges::find(caching_, unit) == caching_.end(); });
    if (fresh != near.end()) return *fresh;
    const auto other = std::ranges::find_if(near, [&](const auto& unit) { return unit != target_; });
    return other == near.end() ? nullptr : Ref<ICharacter>(*other);
}

void MrsHazardAbility1::TurnOffVFX() { TurnOff(VFX); }

void MrsHazardAbility1::Exit(AbilityController&) {
    TurnOffVFX();
    seen_ = nullptr;
    caching_.clear();
}

}  // namespace talvenor
