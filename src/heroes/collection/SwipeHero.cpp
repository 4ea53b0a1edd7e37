#include "heroes/collection/SwipeHero.h"

#include <cmath>

#include "assets/audio/SfxManager.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Animator.h"
#include "engine/text/Format.h"
#include "foundation/ExtensionMethods.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigHero.h"

namespace talvenor {

DESCRIBE(SwipeHero, MEMBERS(rotateSpeed));

void SwipeHero::SetCurrentTarget(const Ref<SceneObject>& model, const ConfigHeroRecord& hero) {
    StopRoutines();
    flagPlaySfx_ = true;
    currentModel_ = model;
    AnimController_ = model ? model->Get<CharacterAnimatorController>() : nullptr;
    heroId_ = hero.id;
    if (AnimController_) AnimController_->OnForceIdle();  // he may have been hidden while he moved
}

void SwipeHero::OnDrag(const PointerEvent& event) {
    if (!currentModel_) return;
    constexpr float kRadian = 0.017453292f;
    Transform& model = currentModel_->transform;
    model.SetLocalRotation(FromEuler({0, -rotateSpeed * event.moved.x * kRadian, 0}) * model.LocalRotation());
}

void SwipeHero::Say(std::string_view sound) {
    if (std::exchange(flagPlaySfx_, false)) SfxManager::Play2D(Format(sound, heroId_));
}

void SwipeHero::OnTapHero() {
    if (!AnimController_ || !AnimController_->targetAnimator) return;
    if (AnimController_->targetAnimator->IsIn("Move")) return;
    StopRoutines();
    AnimController_->ResetTrigger();
    AnimController_->ResetBool();
    const bool isAttack = heroId_ == kDinger || heroId_ == kTimble;  // they have no movement for their skill
    switch (const int movement = GenericExtension::rng().Int(0, 4); movement > 1 && isAttack ? 0 : movement) {
        case 0:
            AnimController_->OnStartAttack(0, nullptr);
            Say("SFX_Hero_{0}_Attack");
            break;
        case 1:
            AnimController_->OnVictory();
            Say("SFX_Hero_{0}_Dialog_Select");
            break;
        default:
            AnimController_->OnStartPerformSkill(0.4f);
            Say("SFX_Hero_{0}_Ultimate_Perform");
    }
    Run(ReturnToIdle());
}

/// Waits until the animation has played once.
Routine SwipeHero::ReturnToIdle() {
    const Ref<Animator> animator = AnimController_->targetAnimator;
    co_await Until([animator] {
        const float time = animator ? animator->NormalizedTime() : 1;
        return time - std::floor(time) > 0.9f;
    });
    if (!AnimController_) co_return;
    AnimController_->ResetBool();
    AnimController_->ResetTrigger();
    if (animator) animator->CrossFade("Idle", 0.15f);
    flagPlaySfx_ = true;
}

}  // namespace talvenor
