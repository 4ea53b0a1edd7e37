/*
 * Tests whether an ability should move to another state. The first two look at the present
 * situation whenever they are asked. The others subscribe to events of the owner in Init and
 * unsubscribe in Exit; their handlers receive no controller, so Init stores it in controller_ and
 * the handler passes it to Decide. Decide then both tests and raises the transition.
 */
#include "spare/skills/TransitionTests.h"

#include "battle/skills/AbilityController.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/InterruptingCC.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacterManager.h"

namespace talvenor {

bool AloneTransitionCondition::Decide(AbilityController& controller) {
    if (!controller.owner || !controller.owner->IsAlive()) return false;
    int alive = 0;
    // Counts the owner too, so 1 means that no teammate lives. With one living ally the sum is 2
    // and the answer is false. Null entries add nothing.
    for (const Ref<ICharacter>& unit : CCharacterManager::Instance().GetAllCharacter())
        alive += unit && unit->IsAlive() && unit->IdTeam() == controller.owner->IdTeam();
    return alive == 1;
}

bool StateCompletedTransition::Decide(AbilityController& controller) {
    // Without a current state the answer is false.
    return controller.CurrentState() && controller.CurrentState()->IsCompleted();
}

void NormalAttackCompletedTransition::Init(AbilityController& controller) {
    controller_ = &controller;
    // Forgets an attack from an earlier run, which would otherwise let the first Decide pass at
    // once.
    isAttackCompleted_ = false;
    if (Ref<BaseCharacter> hero = controller.owner.As<BaseCharacter>())
        hero->DamageDealOnViaNormalAttack.Add<&NormalAttackCompletedTransition::Check>(this);
}
void NormalAttackCompletedTransition::Exit(AbilityController& controller) {
    if (Ref<BaseCharacter> hero = controller.owner.As<BaseCharacter>())
        hero->DamageDealOnViaNormalAttack.Remove<&NormalAttackCompletedTransition::Check>(this);
    // A late call of Check then only sets the flag and raises nothing.
    controller_ = nullptr;
}
void NormalAttackCompletedTransition::Reset() {
    AbilityTrigger::Reset();
    isAttackCompleted_ = false;
}
void NormalAttackCompletedTransition::Check(const Ref<BaseCharacter>&, const ResultDamaged&) {
    // Set before Decide, which refuses while the flag is down.
    isAttackCompleted_ = true;
    if (controller_) Decide(*controller_);
}
bool NormalAttackCompletedTransition::Decide(AbilityController& controller) {
    if (!isAttackCompleted_) return false;
    TrueRaise(controller);
    // Reads the flag again instead of returning true: if TrueRaise has led to Reset, the result is
    // false.
    return isAttackCompleted_;
}

void CCInterupDecision::Init(AbilityController& controller) {
    controller_ = &controller;
    if (!controller.owner) return;
    // Init and Exit loop over the same list, so each event added is also removed.
    for (const auto event : InterruptingCC::kEvents)
        ((*controller.owner).*event).Add<&CCInterupDecision::Check>(this);
}
void CCInterupDecision::Exit(AbilityController& controller) {
    if (!controller.owner) return;
    for (const auto event : InterruptingCC::kEvents)
        ((*controller.owner).*event).Remove<&CCInterupDecision::Check>(this);
}
void CCInterupDecision::Check() {
    if (controller_) Decide(*controller_);
}
bool CCInterupDecision::Decide(AbilityController& controller) {
    // The event only prompts this test; Holds asks whether the owner is really under such control
    // now. RaiseOnce stands last because it acts, and must not run unless the tests before it
    // pass.
    return controller.owner && InterruptingCC::Holds(*controller.owner) && RaiseOnce(controller);
}

void HPTriggerDecision::Init(AbilityController& controller) {
    // Resets before subscribing, so no event can arrive between the two and have its result wiped.
    Reset();
    controller_ = &controller;
    if (controller.owner) controller.owner->OnPrevCalculateHp.Add<&HPTriggerDecision::Check>(this);
}
void HPTriggerDecision::Exit(AbilityController& controller) {
    if (controller.owner) controller.owner->OnPrevCalculateHp.Remove<&HPTriggerDecision::Check>(this);
}
void HPTriggerDecision::Check(const Ref<ICharacter>&, int, int after) {
    // Decide compares this stored value, not the owner's current HP, so it must be set first.
    AfterCalculateHpPercent = after;
    if (controller_) Decide(*controller_);
}
bool HPTriggerDecision::Decide(AbilityController& controller) {
    // The comparison comes first, so nothing is raised while it fails.
    return KSkillHelper::Result(static_cast<float>(AfterCalculateHpPercent), Percent, Relative) &&
           RaiseOnce(controller);
}

void CharacterDeadTrigger::Init(AbilityController& controller) {
    Reset();
    controller_ = &controller;
    if (controller.owner) controller.owner->OnRealDead.Add<&CharacterDeadTrigger::IsDead>(this);
}
void CharacterDeadTrigger::Exit(AbilityController& controller) {
    if (controller.owner) controller.owner->OnRealDead.Remove<&CharacterDeadTrigger::IsDead>(this);
    // From here on IsDead does nothing, even if it is still called.
    controller_ = nullptr;
}
void CharacterDeadTrigger::IsDead(const Ref<ICharacter>&) {
    if (controller_) Decide(*controller_);
}
bool CharacterDeadTrigger::Decide(AbilityController& controller) {
    // Checks the owner's state itself, so a call that does not come from the death event gives a
    // right answer too.
    return controller.owner && !controller.owner->IsAlive() && RaiseOnce(controller);
}

DESCRIBE(AloneTransitionCondition, Extends<AbilityDecision>());
DESCRIBE(StateCompletedTransition, Extends<AbilityDecision>());
DESCRIBE(NormalAttackCompletedTransition, Extends<AbilityTrigger>());
DESCRIBE(CCInterupDecision, Extends<AbilityTrigger>());
// Relative and Percent are the settings; the HP value is filled in by Check while running.
DESCRIBE(HPTriggerDecision, Extends<AbilityTrigger>(), MEMBERS(Relative, Percent));
DESCRIBE(CharacterDeadTrigger, Extends<AbilityTrigger>());

}  // namespace talvenor
