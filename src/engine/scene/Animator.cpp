#include "engine/scene/Animator.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/values/FindBy.h"

namespace talvenor {
namespace {
constexpr float kMissingLength = 0.3f;
constexpr float kTransition = 0.15f;  // seconds
}  // namespace

DESCRIBE(AnimationEvent, MEMBERS(time, operation, text, number));
DESCRIBE(AnimationClip, MEMBERS(name, length, isLooping, events));
DESCRIBE(AnimatorState, MEMBERS(name, clip, speed));
DESCRIBE(AnimatorCondition, MEMBERS(parameter, test, value));
DESCRIBE(AnimatorTransition, MEMBERS(from, to, conditions, atEnd));
DESCRIBE(AnimatorController, MEMBERS(states, transitions));
DESCRIBE(Animator, MEMBERS(controller, speed, isUnscaled));

const AnimatorState* AnimatorController::Find(AnimatorName name) const {
    for (const AnimatorState& state : states)
        if (AnimatorName(state.name) == name) return &state;
    return nullptr;
}

void AnimatorController::ReplaceClip(std::string_view name, const AnimationClip& clip) {
    for (AnimatorState& state : states)
        if (state.clip.name == name) state.clip = clip;
}

void Animator::Set(AnimatorName parameter, float value, bool isTrigger) {
    if (Parameter* known = FindBy(parameters_, &Parameter::name, parameter))
        *known = {parameter, value, isTrigger};
    else
        parameters_.push_back({parameter, value, isTrigger});
}

const Animator::Parameter* Animator::Find(AnimatorName parameter) const {
    return FindBy(parameters_, &Parameter::name, parameter);
}

float Animator::GetFloat(AnimatorName parameter) const {
    const Parameter* found = Find(parameter);
    return found ? found->value : 0;
}

void Animator::Play(AnimatorName state, int layer, float start) { CrossFade(state, 0, layer, start); }

void Animator::CrossFade(AnimatorName state, float seconds, int layer, float start) {
    if (layer < 0) layer = 0;
    AnimatorName left = State(layer);
    if (layers_.size() <= static_cast<size_t>(layer)) layers_.resize(layer + 1);
    Layer& playing = layers_[layer];
    playing.state = state;
    playing.time = start * Length(layer);
    playing.fade = seconds;
    ++playing.plays;
    if (left != 0) OnStateLeft(left, layer);
    OnStateEntered(state, layer);
}

/// Returns what a layer is playing. Before anything is played, that is the beginning of the controller's
/// first state.
Animator::Layer Animator::Current(int layer) const {
    if (layer >= 0 && static_cast<size_t>(layer) < layers_.size()) return layers_[layer];
    bool isFirst = layer == 0 && controller && !controller->states.empty();
    return {isFirst ? AnimatorName(controller->states[0].name) : AnimatorName(0)};
}
const AnimatorState* Animator::Data(int layer) const {
    return controller ? controller->Find(Current(layer).state) : nullptr;
}

AnimatorName Animator::State(int layer) const { return Current(layer).state; }
bool Animator::IsIn(AnimatorName state, int layer) const { return State(layer) == state; }

const AnimationClip* Animator::Clip(int layer) const {
    const AnimatorState* data = Data(layer);
    return data ? &data->clip : nullptr;
}
float Animator::Length(int layer) const {
    const AnimationClip* clip = Clip(layer);
    return clip ? clip->length : kMissingLength;
}

float Animator::NormalizedTime(int layer) const {
    const AnimationClip* clip = Clip(layer);
    float length = Length(layer), share = length > 0 ? Current(layer).time / length : 1;
    return clip && clip->isLooping ? share : std::clamp(share, 0.0f, 0.9999f);
}

void Animator::OnEnabled() {
    if (layers_.empty() && State() != 0) Play(State());
}
void Animator::OnDisabled() {
    if (!Owner().IsShown()) layers_.clear();  // begins anew when it is shown again
}

void Animator::OnFrame() {
    OnEnabled();  // it may have got its controller only now
    float seconds = isUnscaled ? Clock::UnscaledFrameTime() : Clock::FrameTime();
    for (size_t layer = 0; layer < layers_.size(); ++layer) GoOn(static_cast<int>(layer), seconds);
    if (controller && !layers_.empty()) Follow();
}

void Animator::GoOn(int layer, float seconds) {
    const AnimatorState* data = Data(layer);
    float rate = speed;
    if (data && !data->speed.empty())
        if (const Parameter* factor = Find(data->speed)) rate *= factor->value;
    float length = Length(layer), from = layers_[layer].time, to = from + seconds * rate;
    if (!data || !data->clip.isLooping) to = std::clamp(to, 0.0f, std::max(length, from));
    layers_[layer].time = to;
    if (!data || to <= from || data->clip.events.empty()) return;

    // Events at the very end of a clip that doesn't loop are raised with its last step.
    int plays = layers_[layer].plays;
    const AnimationClip& clip = data->clip;
    int firstLoop = clip.isLooping ? static_cast<int>(from / length) : 0;
    int lastLoop = clip.isLooping ? static_cast<int>(to / length) : 0;
    for (int loop = firstLoop; loop <= lastLoop; ++loop) {
        for (size_t i = 0; i < clip.events.size(); ++i) {
            float time = clip.events[i].time + static_cast<float>(loop) * length;
            bool isDue = from <= time && (time < to || (!clip.isLooping && to >= length));
            if (!isDue) continue;
            AnimationEvent event = clip.events[i];
            if (event.operation.empty()) continue;
            Owner().Call(event.operation);
            Owner().Call(event.operation, event.number);
            Owner().Call(event.operation, std::string_view(event.text));
            if (static_cast<size_t>(layer) >= layers_.size() || layers_[layer].plays != plays) return;
        }
    }
}

bool Animator::Holds(const AnimatorCondition& condition) const {
    float value = GetFloat(condition.parameter);
    switch (condition.test) {
        case AnimatorTest::True:
            return value != 0;
        case AnimatorTest::False:
            return value == 0;
        case AnimatorTest::Greater:
            return value > condition.value;
        case AnimatorTest::Less:
            return value < condition.value;
        case AnimatorTest::Equal:
            return value == condition.value;
    }
    return false;
}

void Animator::Follow() {
    for (const AnimatorTransition& transition : controller->transitions) {
        if (!transition.from.empty() && !IsIn(transition.from)) continue;
        if (transition.from.empty() && IsIn(transition.to)) continue;
        if (transition.atEnd && NormalizedTime() < 0.9999f) continue;
        if (!std::ranges::all_of(transition.conditions, [&](const auto& c) { return Holds(c); })) continue;
        for (const AnimatorCondition& condition : transition.conditions)
            for (Parameter& parameter : parameters_)
                if (parameter.isTrigger && parameter.name == condition.parameter) parameter.value = 0;
        return CrossFade(transition.to, kTransition);
    }
}

}  // namespace talvenor
