#include "heroes/abilities/BouncingOrb.h"

#include <algorithm>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(BouncingOrb, MEMBERS(Bounce, RadiusCollision, SpeedOrb, Finder, Damaged, VFX));

void BouncingOrb::Initialize(AbilityController&) {
    hitCount_ = 0;
    target_ = nullptr;
    way_ = nullptr;
    if (!Owner_) return Completed();
    orb_ = Owner_->Position();
    const Ref<ICharacter> first = FindFirst();
    if (!first || first->IsDied()) return Completed();
    FlyTo(first);
    Owner_->GetTransform().LookAt(first->Position());
    seen_ = SpawnAt(VFX, orb_ + kUp);
}

void BouncingOrb::FlyTo(const Ref<ICharacter>& unit) {
    constexpr float kTurns = 1;
    target_ = unit;
    if (!unit) return Completed();
    way_ = MakePooled<FollowTrajectory>(orb_, Ref<SceneObject>(&unit->Owner()), SpeedOrb, RadiusCollision,
                                        kTurns);
}

void BouncingOrb::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_) return Completed();
    orb_ = way_->Calculate(deltaTime);
    if (seen_) seen_->transform.SetPosition(orb_ + kUp);
    if (!way_->IsCompleted()) return;
    DoActions(controller, deltaTime);
    ++hitCount_;
    FlyTo(hitCount_ == Bounce ? nullptr : FindNext());
}

Characters BouncingOrb::UnitsNearOrb() const {
    Characters near = Find(Finder, orb_);
    std::erase(near, nullptr);
    return near;
}

Ref<ICharacter> BouncingOrb::OtherThanTarget(const Characters& units) const {
    const auto other = std::ranges::find_if(units, [&](const auto& unit) { return unit != target_; });
    return other == units.end() ? nullptr : Ref<ICharacter>(*other);
}

void BouncingOrb::TurnOffVFX() { TurnOff(VFX); }

void BouncingOrb::Exit(AbilityController&) {
    TurnOffVFX();
    seen_ = nullptr;
}

}  // namespace talvenor
