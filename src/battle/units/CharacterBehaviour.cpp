#include "battle/units/CharacterBehaviour.h"

#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"

namespace talvenor {

// The intervals in steps.
static const int kNextUpdate = Timer::StepsIn(CharacterBehaviour::intervalNextUpdate),
                 kNextUpdateOnIdle = Timer::StepsIn(CharacterBehaviour::intervalNextUpdateOnIdle),
                 kNextMove = Timer::StepsIn(CharacterBehaviour::intervalNextMove);

void CharacterBehaviour::OnCreated() { Timer::Follow<&CharacterBehaviour::DoUpdate>(this); }
void CharacterBehaviour::OnDestroyed() { Timer::Leave<&CharacterBehaviour::DoUpdate>(this); }

void CharacterBehaviour::BeginBattle() {
    Timer::Leave<&CharacterBehaviour::DoUpdate>(this);
    Timer::Follow<&CharacterBehaviour::DoUpdate>(this);
    Next(BTState::Idle, kNextUpdateOnIdle);
}

BaseAIBehavior* CharacterBehaviour::OwnerBaseAI() {
    if (!ai_) ai_ = Owner().Get<BaseAIBehavior>();
    return ai_.Get();
}

bool CharacterBehaviour::ForceAttack() {
    BaseAIBehavior* ai = OwnerBaseAI();
    if (!ai || (!ai->Me().IsTaunted() && !ai->Me().IsForceAttackTargeted())) return false;
    return ai->target() && ai->target()->BeTargetedByNormalAttack();
}

void CharacterBehaviour::OnResurrect() { Next(BTState::Idle, kNextUpdateOnIdle); }

void CharacterBehaviour::Next(BTState state, int steps) {
    currentState = state;
    Timer::Rest<&CharacterBehaviour::DoUpdate>(this, steps);
}

void CharacterBehaviour::DoUpdate() {
    BaseAIBehavior* ai = OwnerBaseAI();
    if (!ai) return;
    if (!ai->IsInBattle()) return Next(BTState::Idle, kNextUpdateOnIdle);
    BaseCharacter& unit = ai->Me();
    if (unit.IsDied() && !unit.IsGhosted() && !unit.IsResurrectting()) currentState = BTState::Die;

    switch (currentState) {
        case BTState::Idle:
            return Idle(*ai);
        case BTState::Die:
            ai->OnDie();
            return Next(BTState::Die, kNextUpdate);
        case BTState::DoUseSkill:
            if (!ai->CanUseSkill()) return Next(BTState::Idle, kNextUpdate);
            ai->DoUseSkill();
            return Next(BTState::DoUseSkill, kNextUpdate);
        case BTState::DoFindTarget:
            return FindTarget(*ai);
        case BTState::DoNormalAttack:
            return Attack(*ai);
        case BTState::DoFindAttackPointAndMove:
            return FindAttackPoint(*ai);
        case BTState::MovingToAttackPoint:
            return Moving(*ai);
    }
}

void CharacterBehaviour::SwitchStateInBasicAttack(BaseAIBehavior& ai) {
    Next(ai.IsTargetInRange() ? BTState::DoNormalAttack : BTState::DoFindAttackPointAndMove, kNextUpdate);
}

void CharacterBehaviour::Idle(BaseAIBehavior& ai) {
    ai.ForceIdle();
    if (ai.CanUseSkill()) return Next(BTState::DoUseSkill, kNextUpdate);
    BaseCharacter& unit = ai.Me();
    if ((unit.IsTaunted() || unit.IsForceAttackTargeted()) && ai.target())
        return SwitchStateInBasicAttack(ai);
    Next(BTState::DoFindTarget, kNextUpdate);
}

void CharacterBehaviour::FindTarget(BaseAIBehavior& ai) {
    if (ai.CanFindTarget()) {
        ai.DoFindTarget();
    } else if (!ai.Me().IsForceAttackTargeted()) {
        return Next(BTState::Idle, kNextUpdateOnIdle);
    }
    SwitchStateInBasicAttack(ai);
}

void CharacterBehaviour::Attack(BaseAIBehavior& ai) {
    if (ai.GoOnAttacking()) return Next(BTState::DoNormalAttack, kNextUpdate);
    if (ForceAttack()) {
        if (!ai.IsTargetInRange()) {  // decides again at the next step
            currentState = BTState::DoFindAttackPointAndMove;
            return;
        }
    } else if (ai.CanFindTarget() || ai.Recheck) {
        ai.Recheck = false;
        Ref<IDamagedAble> found = ai.DoFindTargetGameObject();
        if (found && found != ai.target()) {
            ai.SetTarget(found);
            return SwitchStateInBasicAttack(ai);
        }
    }
    if (!ai.CanDoNormalAttack()) return Next(BTState::Idle, kNextUpdateOnIdle);
    ai.DoNormalAttack();
    Next(BTState::DoNormalAttack, kNextUpdate);
}

void CharacterBehaviour::FindAttackPoint(BaseAIBehavior& ai) {
    if (!ai.DoFindAttackPoint()) return Next(BTState::Idle, kNextUpdateOnIdle);
    if (ai.isPathAvaiable()) return Next(BTState::MovingToAttackPoint, kNextMove);
    ai.AddNewException();
    Next(BTState::Idle, kNextUpdate);
}

void CharacterBehaviour::Moving(BaseAIBehavior& ai) {
    if (ai.CheckMoveFinished()) {
        if (ai.CanFindTarget()) ai.DoFindTarget();
        if (ai.IsTargetInRange()) {
            ai.ClearExceptionTargetCantBeAttack();
            return Next(BTState::DoNormalAttack, kNextUpdate);
        }
        ai.DoFindAttackPoint();
        if (ai.isPathAvaiable()) return Next(BTState::DoFindAttackPointAndMove, kNextUpdate);
        ai.AddNewException();
        return Next(BTState::Idle, kNextUpdateOnIdle);
    }
    if (!ai.CanMove()) return Next(BTState::Idle, kNextUpdateOnIdle);
    if (ai.CanFindTarget()) {
        Ref<IDamagedAble> found = ai.DoFindTargetGameObject();
        bool goesOn = ai.target() && (!found || found == ai.target());
        if (!goesOn) {
            ai.SetTarget(found);
            return Next(BTState::DoFindAttackPointAndMove, kNextUpdateOnIdle);
        }
    }
    Next(BTState::MovingToAttackPoint, kNextMove);
}

}  // namespace talvenor
