#include "heroes/abilities/PullAbility.h"

#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/TargetableSystem.h"
#include "engine/scene/SceneObject.h"
#include "heroes/abilities/HeroHelpers.h"

namespace talvenor {

DESCRIBE(PullAbility, MEMBERS(FindTarget, HandFx, Speed, Duration, CameraShakeReached));

void PullAbility::Initialize(AbilityController& controller) {
    State = HookState::Wait;
    Target = nullptr;
    if (!Owner_ || !FindTarget) return Completed();
    const Characters found = Find(FindTarget);
    Target = found.empty() ? nullptr : found.front().As<BaseCharacter>();
    if (!Target) return Completed();
    OnTargetFound(controller, Target);
    TargetableSystem::Instance().SkillTarget(Owner_->UDID, Target->UDID);
    State = HookState::Fly;
    constexpr float kArrived = 1;
    hook_ = MakePooled<FollowTrajectory>(Owner_->Position(), Ref<SceneObject>(&Target->Owner()), Speed,
                                         kArrived, 0);
    hand_ = SpawnAt(HandFx, Owner_->Position());
}

void PullAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    // The target is gone, or has died before the hook arrived.
    if (!Target || (Target->IsDied() && State == HookState::Fly)) return Completed();
    if (State == HookState::Fly) {
        hook_->Calculate(deltaTime);
        if (hook_->IsCompleted()) {
            Shaker::Shake(CameraShakeReached);
            if (!Reached()) return Completed();
            State = HookState::PullingBack;
        }
    } else if (State == HookState::PullingBack && !IsPulling()) {
        State = HookState::Wait;
        TurnOffVFX();
        Pulled();
    }
    if (State == HookState::Wait) return;
    TurnTo(*Owner_, Target->Position(), 1);
    ShowHook();
}

void PullAbility::ShowHook() {
    if (!hand_) return;
    if (Target->IsDied()) {
        hand_ = nullptr;
        return TurnOffVFX();
    }
    const Vector3 hook = State == HookState::Fly ? hook_->Current() : Target->Position();
    VFXSettings::Stretch(hand_, Owner_->Position() + kUp, hook + kUp);
}

void PullAbility::Exit(AbilityController&) {
    if (Owner_ && Target) TargetableSystem::Instance().SkillRemoveTarget_(Owner_->UDID, Target->UDID);
    TurnOffVFX();
    State = HookState::Wait;
}

}  // namespace talvenor
