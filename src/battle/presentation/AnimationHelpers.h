#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/presentation/VFXOnRig.h"
#include "engine/scene/Animator.h"

namespace talvenor {

// Small parts that designers put beside an Animator.

/// Shows an effect as long as a model celebrates.
class IntoVictory : public Component {
public:
    VFXOnRig _EffectVictory;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    int SkinId() const;
    void Entered(AnimatorName state, int layer);
    void Left(AnimatorName state, int layer);
};

/// Switches a parameter off when a state has been left.
class AnimatorResetBoolAtEnd : public Component {
public:
    std::string state, booleanVariableName;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Left(AnimatorName left, int layer);
};

/// Gives one model other clips than its controller has: the controller itself serves many models.
class CAnimationClipOverrides : public Component {
public:
    struct AnimationClipOverride {
        std::string clipNamed;
        AnimationClip overrideWith;  // one without a name shows nothing
    };
    std::vector<AnimationClipOverride> clipOverrides;

    void OnFirstFrame() override;

private:
    std::unique_ptr<AnimatorController> own_;
};

/// Lets the animation of a thing that a model holds set off one of the model's own.
class PropAnimationEvent : public Component {
public:
    std::function<Ref<Animator>()> GetAnimator;
    void RaiseEvent(const Text& state);
};

}  // namespace talvenor
