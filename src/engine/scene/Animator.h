#pragma once

#include <string_view>

#include "engine/core/Event.h"
#include "engine/describe/Asset.h"
#include "engine/describe/Enum.h"
#include "engine/scene/Component.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// The name of a state or parameter, as a hash. Keep one for a name that is used often.
struct AnimatorName {
    int32_t hash = 0;

    constexpr AnimatorName(int32_t hash) : hash(hash) {}
    constexpr AnimatorName(std::string_view name) {
        uint32_t h = 2166136261u;
        for (char c : name) h = (h ^ static_cast<uint8_t>(c)) * 16777619u;
        hash = static_cast<int32_t>(h);
    }
    constexpr AnimatorName(const char* name) : AnimatorName(std::string_view(name)) {}
    AnimatorName(const std::string& name) : AnimatorName(std::string_view(name)) {}
    bool operator==(const AnimatorName&) const = default;
};

/// Calls the operation of this name on the components of the animator's object, at a moment of an animation.
struct AnimationEvent {
    float time = 0;  // in seconds of the clip
    Text operation;
    Text text;       // the argument, if the operation takes a text
    int number = 0;  // the argument, if it takes a number
};

struct AnimationClip {
    Text name;
    float length = 0.3f;
    bool isLooping = false;
    List<AnimationEvent> events = kEmpty;
};

struct AnimatorState {
    Text name;
    AnimationClip clip;
    Text speed;  // a parameter that multiplies the speed once it is set
};

ENUM(AnimatorTest, int, True, False, Greater, Less, Equal)
/// A condition on a parameter, for a transition. The transition resets the triggers in its conditions.
struct AnimatorCondition {
    Text parameter;
    AnimatorTest test = AnimatorTest::True;
    float value = 0;
};

struct AnimatorTransition {
    Text from;  // any other state when empty
    Text to;
    List<AnimatorCondition> conditions = kEmpty;
    bool atEnd = false;  // not before the state has been played to its end
};

/// The states of an animator and the transitions between them. It begins in the first state.
class AnimatorController : public Asset {
public:
    List<AnimatorState> states = kEmpty;
    List<AnimatorTransition> transitions = kEmpty;

    const AnimatorState* Find(AnimatorName name) const;
    /// Replaces the clip of this name in every state that plays it.
    void ReplaceClip(std::string_view name, const AnimationClip& clip);
};

/// Knows which state a model or screen is in, and for how long; renderers choose the pose by that. A state
/// that the controller does not have can be played as well; it lasts 0.3 s.
class Animator final : public Component {
public:
    Ref<AnimatorController> controller;
    float speed = 1;          // negative values play backwards
    bool isUnscaled = false;  // goes on while the game pauses

    Event<void(AnimatorName state, int layer)> OnStateEntered;
    Event<void(AnimatorName state, int layer)> OnStateLeft;

    void SetBool(AnimatorName parameter, bool value) { Set(parameter, value); }
    void SetInt(AnimatorName parameter, int value) { Set(parameter, static_cast<float>(value)); }
    void SetFloat(AnimatorName parameter, float value) { Set(parameter, value); }
    void SetTrigger(AnimatorName parameter) { Set(parameter, 1, true); }
    void ResetTrigger(AnimatorName parameter) { Set(parameter, 0, true); }
    bool GetBool(AnimatorName parameter) const { return GetFloat(parameter) != 0; }
    int GetInt(AnimatorName parameter) const { return static_cast<int>(GetFloat(parameter)); }
    float GetFloat(AnimatorName parameter) const;

    /// Switches to a state at once. `start` is where in the state it begins, 0 to 1.
    void Play(AnimatorName state, int layer = 0, float start = 0);
    /// Does the same as Play, but renderers blend the old pose into the new one within `seconds`.
    void CrossFade(AnimatorName state, float seconds, int layer = 0, float start = 0);

    bool IsIn(AnimatorName state, int layer = 0) const;
    AnimatorName State(int layer = 0) const;
    /// Returns a number for comparisons: if it has changed, the current state is new, or has begun again.
    int PlayCount(int layer = 0) const { return Current(layer).plays; }
    /// Returns how many seconds the cross-fade to the current state takes.
    float Fade(int layer = 0) const { return Current(layer).fade; }
    /// Returns how often the state has been played through, with the current round as a fraction. For a state
    /// that does not loop, the result stays just below 1.
    float NormalizedTime(int layer = 0) const;
    /// Returns the length of the current state, in seconds at normal speed.
    float Length(int layer = 0) const;
    /// Returns the clip of the current state, or null if the controller does not have that state.
    const AnimationClip* Clip(int layer = 0) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    struct Parameter {
        AnimatorName name;
        float value;
        bool isTrigger;
    };
    struct Layer {
        AnimatorName state = 0;
        float time = 0;  // in seconds of the clip; keeps growing in a loop
        int plays = 0;
        float fade = 0;
    };

    void Set(AnimatorName parameter, float value, bool isTrigger = false);
    const Parameter* Find(AnimatorName parameter) const;
    Layer Current(int layer) const;
    const AnimatorState* Data(int layer) const;
    void GoOn(int layer, float seconds);
    void Follow();
    bool Holds(const AnimatorCondition& condition) const;

    std::vector<Parameter> parameters_;
    std::vector<Layer> layers_;
};

}  // namespace talvenor
