#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/presentation/VFXOnRig.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

// Small parts that designers add to animated objects.

/// Does something to the animator when a state has been left.
class AtStateEnd : public Component {
public:
    std::string state;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual void StateLeft(Animator& animator) = 0;

private:
    void Left(AnimatorName left, int layer);
};

/// Switches a parameter off when the state has been left.
class AnimatorResetBoolAtEnd : public AtStateEnd {
public:
    std::string booleanVariableName;

protected:
    void StateLeft(Animator& animator) override { animator.SetBool(booleanVariableName, false); }
};

/// Resets a trigger when the state has been left, so that it doesn't act later.
class AnimatorResetTrigger : public AtStateEnd {
public:
    std::string triggerName;

protected:
    void StateLeft(Animator& animator) override { animator.ResetTrigger(triggerName); }
};

/// Lets an animation hide the object that it plays on.
class AnimEventTrigger : public Component {
public:
    void DeactiveGameObject() { Owner().SetActive(false); }
};

/// Gives one model other clips than its controller has, because the controller serves many models.
class CAnimationClipOverrides : public Component {
public:
    struct AnimationClipOverride {
        std::string clipNamed;
        AnimationClip overrideWith;
    };
    std::vector<AnimationClipOverride> clipOverrides;

    void OnFirstFrame() override;

private:
    std::unique_ptr<AnimatorController> own_;
};

/// Hides the flat shadow of its model at the highest quality.
class BlobShadow : public Component {
public:
    void OnEnabled() override;
};

/// Belongs on an object that a model holds. An event of the object's animation starts an animation of the
/// model.
class PropAnimationEvent : public Component {
public:
    std::function<Ref<Animator>()> GetAnimator;
    void RaiseEvent(const Text& state);
};

}  // namespace talvenor
