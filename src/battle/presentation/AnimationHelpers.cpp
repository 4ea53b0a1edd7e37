#include "battle/presentation/AnimationHelpers.h"

#include "battle/units/BaseCharacter.h"
#include "config/ConfigHeroSkin.h"
#include "config/GameConfigManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

// --- IntoVictory

void IntoVictory::OnEnabled() {
    Animator* animator = Owner().Get<Animator>();
    if (!animator) return;
    animator->OnStateEntered.Add<&IntoVictory::Entered>(this);
    animator->OnStateLeft.Add<&IntoVictory::Left>(this);
}
void IntoVictory::OnDisabled() {
    _EffectVictory.RemoveAll();
    Animator* animator = Owner().Get<Animator>();
    if (!animator) return;
    animator->OnStateEntered.Remove<&IntoVictory::Entered>(this);
    animator->OnStateLeft.Remove<&IntoVictory::Left>(this);
}
int IntoVictory::SkinId() const {
    if (const BaseCharacter* unit = Owner().GetInParents<BaseCharacter>()) return unit->skinId;
    int skinId = 0;  // a model in a screen tells its skin only by its name
    for (const ConfigHeroSkinRecord* skin : GameConfigManager::configHeroSkin->Records())
        if (skin->name.find(Owner().name) != std::string::npos) skinId = skin->id;
    return skinId;
}
void IntoVictory::Entered(AnimatorName state, int) {
    if (state != AnimatorName("Victory")) return;
    _EffectVictory.RemoveAll();  // it starts anew
    _EffectVictory.SpawnOn(GetTransform(), true, SkinId());
}
void IntoVictory::Left(AnimatorName state, int) {
    if (state == AnimatorName("Victory")) _EffectVictory.RemoveAll();
}

// --- AnimatorResetBoolAtEnd

void AnimatorResetBoolAtEnd::OnEnabled() {
    if (Animator* animator = Owner().Get<Animator>())
        animator->OnStateLeft.Add<&AnimatorResetBoolAtEnd::Left>(this);
}
void AnimatorResetBoolAtEnd::OnDisabled() {
    if (Animator* animator = Owner().Get<Animator>())
        animator->OnStateLeft.Remove<&AnimatorResetBoolAtEnd::Left>(this);
}
void AnimatorResetBoolAtEnd::Left(AnimatorName left, int) {
    if (left == AnimatorName(state)) Owner().Get<Animator>()->SetBool(booleanVariableName, false);
}

// --- CAnimationClipOverrides

void CAnimationClipOverrides::OnFirstFrame() {
    Animator* animator = Owner().Get<Animator>();
    if (!animator || !animator->controller) return;
    own_ = std::make_unique<AnimatorController>();
    own_->states = animator->controller->states;
    own_->transitions = animator->controller->transitions;
    for (const AnimationClipOverride& other : clipOverrides)
        own_->ReplaceClip(other.clipNamed, other.overrideWith);
    animator->controller = own_.get();
}

void PropAnimationEvent::RaiseEvent(const Text& state) {
    constexpr int kPropLayer = 3;
    const Ref<Animator> animator = GetAnimator ? GetAnimator() : nullptr;
    if (animator && animator->Owner().IsShown()) animator->Play(std::string_view(state), kPropLayer);
}

DESCRIBE(IntoVictory, Member<&Self::_EffectVictory>());
DESCRIBE(AnimatorResetBoolAtEnd, Member<&Self::state>(), Member<&Self::booleanVariableName>());
using AnimationClipOverride = CAnimationClipOverrides::AnimationClipOverride;
DESCRIBE(AnimationClipOverride, Member<&Self::clipNamed>(), Member<&Self::overrideWith>());
DESCRIBE(CAnimationClipOverrides, Member<&Self::clipOverrides>());
DESCRIBE(PropAnimationEvent, Operation<&Self::RaiseEvent>());

}  // namespace talvenor
