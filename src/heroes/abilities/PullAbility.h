#pragma once

#include <memory>
#include <string>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/targeting/Trajectory.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// The base of ultimates that throw a hook on a chain at an enemy, strike when it arrives, and then pull: the
/// hero to the enemy or the enemy to the hero. The hook is only a point; hand and chain are effects.
class PullAbility : public HeroAbility {
public:
    Ref<TargetBehaviour> FindTarget;  // the first unit found is the target
    std::shared_ptr<VFXSettings> HandFx;
    float Speed = 12;       // of the hook
    float Duration = 0.3f;  // of the pull
    std::string CameraShakeReached;

    /// Raised before the hook is thrown, for signature items.
    Event<void(AbilityController&, const Ref<BaseCharacter>& target)> OnTargetFound;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(HandFx); }

protected:
    enum class HookState { Wait, Fly, PullingBack };

    /// Called when the hook arrives. Returns true if a pull begins; then Pulled is called as soon as
    /// IsPulling returns false.
    virtual bool Reached() = 0;
    virtual bool IsPulling() const = 0;
    virtual void Pulled() = 0;

    HookState State = HookState::Wait;
    Ref<BaseCharacter> Target;

private:
    void ShowHook();
    std::shared_ptr<FollowTrajectory> hook_;
    Ref<SceneObject> hand_;
};

}  // namespace talvenor
