/*
 * Swaps the animator controller of each target and puts the old one back on Remove or Reset, with
 * caching_ holding the old one in between.
 */
#include "spare/skills/ChangeAnimatorContorller.h"

#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/BaseController.h"

namespace talvenor::KSkill {
namespace {

talvenor::Animator* AnimatorOf(const Ref<ICharacter>& unit) {
    const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
    const Ref<CharacterAnimatorController> looks = hero ? hero->Controller().CharAnimator() : nullptr;
    return looks ? looks->targetAnimator.Get() : nullptr;
}

}  // namespace

void ChangeAnimatorContorller::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        // The qualified name is needed because plain Animator means the member here.
        talvenor::Animator* animator = AnimatorOf(target);
        if (!animator) continue;
        // Saved on the first Act alone. If a second Act came before Remove, saving again would
        // record the replacement as the original, and the unit wouldn't get its own back.
        if (!caching_.Contains(target)) caching_[target] = animator->controller;
        animator->controller = Animator;
    }
}
// Leaves the entry in caching_, because Reset calls this while it iterates over the map; the
// callers drop it.
void ChangeAnimatorContorller::GiveBack(const Ref<ICharacter>& unit) {
    const Ref<AnimatorController>* before = caching_.Find(unit);
    talvenor::Animator* animator = AnimatorOf(unit);
    if (before && animator) animator->controller = *before;
}
void ChangeAnimatorContorller::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        GiveBack(target);
        caching_.Remove(target);
    }
}
void ChangeAnimatorContorller::Reset() {
    for (const auto& [unit, _] : caching_) GiveBack(unit);
    caching_.clear();
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(ChangeAnimatorContorller, MEMBERS(Animator));
}  // namespace talvenor
