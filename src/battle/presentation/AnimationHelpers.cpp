#include "battle/presentation/AnimationHelpers.h"

#include "assets/ParticleQuality.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/units/BaseCharacter.h"
#include "engine/describe/Describe.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"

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

// --- AtStateEnd

void AtStateEnd::OnEnabled() {
    if (Animator* animator = Owner().Get<Animator>()) animator->OnStateLeft.Add<&AtStateEnd::Left>(this);
}
void AtStateEnd::OnDisabled() {
    if (Animator* animator = Owner().Get<Animator>()) animator->OnStateLeft.Remove<&AtStateEnd::Left>(this);
}
void AtStateEnd::Left(AnimatorName left, int) {
    if (left == AnimatorName(state)) StateLeft(*Owner().Get<Animator>());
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

// --- On models and what they hold

void BlobShadow::OnEnabled() {
    auto* model = Owner().Get<ChessPrefabTransformInformation>();
    const int quality = ParticleQuality::qualityLevel();
    constexpr int kUltra = static_cast<int>(QualityLevel::Ultra);
    if (!model || quality > kUltra) return;
    if (quality == kUltra)
        model->HideShadow();
    else
        model->ShowShadow();
}

void PropAnimationEvent::RaiseEvent(const Text& state) {
    constexpr int kPropLayer = 3;
    const Ref<Animator> animator = GetAnimator ? GetAnimator() : nullptr;
    if (animator && animator->Owner().IsShown()) animator->Play(std::string_view(state), kPropLayer);
}

DESCRIBE(IntoVictory, MEMBERS(_EffectVictory));
DESCRIBE(AtStateEnd, MEMBERS(state));
DESCRIBE(AnimatorResetBoolAtEnd, Extends<AtStateEnd>(), MEMBERS(booleanVariableName));
DESCRIBE(AnimatorResetTrigger, Extends<AtStateEnd>(), MEMBERS(triggerName));
DESCRIBE(AnimEventTrigger, Operation<&Self::DeactiveGameObject>());
using AnimationClipOverride = CAnimationClipOverrides::AnimationClipOverride;
DESCRIBE(AnimationClipOverride, MEMBERS(clipNamed, overrideWith));
DESCRIBE(CAnimationClipOverrides, MEMBERS(clipOverrides));
DESCRIBE(BlobShadow);
DESCRIBE(PropAnimationEvent, Operation<&Self::RaiseEvent>());

}  // namespace talvenor
