#include "heroes/abilities/MrsHazard.h"

#include <algorithm>

#include "battle/board/KMathf.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseAIBehavior.h"

namespace talvenor {

DESCRIBE(MrsHazardAbility1, Extends<BouncingOrb>(),
         MEMBERS(AngleBounce, IsLevel3, PercentCrit, CriticalFactor, CriticalFlat));

void MrsHazardAbility1::Initialize(AbilityController& controller) {
    caching_.clear();
    BouncingOrb::Initialize(controller);
}

/// Returns the enemy that MrsHazard attacks, or else the nearest one in her attack range.
Ref<ICharacter> MrsHazardAbility1::FindFirst() const {
    if (const Ref<IDamagedAble> attacked = BaseAIBehavior::AttackedBy(*Owner_)) return attacked;
    Characters near;
    FinderCharacter::FindDontIgnoreUnTargetable(Owner_, Owner_->Position(), Owner_->AttackRange(),
                                                RelationShip::Enemies, near);
    return FinderCharacter::FindNearestCharacter(Owner_->Position(), near);
}

void MrsHazardAbility1::DoActions(AbilityController& controller, float) {
    if (!target_ || target_->IsDied()) return;
    Visitors extra = controller.GetAllModifier();
    if (IsLevel3 && hitCount_ > 0) {
        critical_.PercentCrit = PercentCrit;
        critical_.factor = CriticalFactor;
        critical_.flat = CriticalFlat;
        critical_.normalizeTime = 1;
        extra.push_back(&critical_);
    }
    const Ref<ICharacter> unit = target_;
    if (std::ranges::find(caching_, unit) == caching_.end()) caching_.push_back(unit);
    if (Damaged) Damaged->Act(Owner_, {unit}, extra);
}

/// Returns the next enemy for the orb, if possible one that it hasn't reached yet.
Ref<ICharacter> MrsHazardAbility1::FindNext() const {
    Characters near = UnitsNearOrb();
    if (target_) {
        const Vector3 ahead = target_->GetTransform().Forward();
        std::erase_if(near, [&](const Ref<ICharacter>& unit) {
            return KMathf::Angle(ahead, target_->Position() - unit->Position()) > AngleBounce;
        });
    }
    const auto fresh = std::ranges::find_if(
        near, [&](const auto& unit) { return std::ranges::find(caching_, unit) == caching_.end(); });
    return fresh != near.end() ? *fresh : OtherThanTarget(near);
}

void MrsHazardAbility1::Exit(AbilityController& controller) {
    BouncingOrb::Exit(controller);
    caching_.clear();
}

}  // namespace talvenor
