#include "spare/AnimationHelpers.h"

#include "assets/ParticleQuality.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/units/BaseCharacter.h"
#include "engine/describe/Describe.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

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
