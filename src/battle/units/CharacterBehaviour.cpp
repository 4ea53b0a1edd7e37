#include "battle/units/CharacterBehaviour.h"

#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"

namespace talvenor {

void CharacterBehaviour::OnCreated() { Timer::Follow<&CharacterBehaviour::DoUpdate>(this); }
void CharacterBehaviour::OnDestroyed() { Timer::Leave<&CharacterBehaviour::DoUpdate>(this); }

void CharacterBehaviour::BeginBattle() {
    Timer::Leave<&CharacterBehaviour::DoUpdate>(this);
    Timer::Follow<&CharacterBehaviour::DoUpdate>(this);
    Next(BTState::Idle, intervalNextUpdateOnIdle);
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

void CharacterBehaviour::Next(BTState state, float wait) {
    currentState = state;
    Timer::Rest<&CharacterBehaviour::DoUpdate>(this, Timer::StepsIn(wait));
}

void CharacterBehaviour::DoUpdate() {
    BaseAIBehavior* ai = OwnerBaseAI();
    if (!ai) return;
    if (!ai->IsInBattle()) return Next(BTState::Idle, intervalNextUpdateOnIdle);
    BaseCharacter& unit = ai->Me();
    if (unit.IsDied() && !unit.IsGhosted() && !unit.IsResurrectting()) currentState = BTState::Die;

    switch (currentState) {
        case BTState::Idle:
            return Idle(*ai);
        case BTState::Die:
            ai->OnDie();
            return Next(BTState::Die, intervalNextUpdate);
        case BTState::DoUseSkill:
            if (!ai->CanUseSkill()) return Next(BTState::Idle, intervalNextUpdate);
            ai->DoUseSkill();
            return Next(BTState::DoUseSkill, intervalNextUpdate);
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
    Next(ai.IsTargetInRange() ? BTState::DoNormalAttack : BTState::DoFindAttackPointAndMove,
         intervalNextUpdate);
}

void CharacterBehaviour::Idle(BaseAIBehavior& ai) {
    ai.ForceIdle();
    if (ai.CanUseSkill()) return Next(BTState::DoUseSkill, intervalNextUpdate);
    BaseCharacter& unit = ai.Me();
    if ((unit.IsTaunted() || unit.IsForceAttackTargeted()) && ai.target())
        return SwitchStateInBasicAttack(ai);
    Next(BTState::DoFindTarget, intervalNextUpdate);
}

void CharacterBehaviour::FindTarget(BaseAIBehavior& ai) {
    if (ai.CanFindTarget()) {
        ai.DoFindTarget();
    } else if (!ai.Me().IsForceAttackTargeted()) {
        return Next(BTState::Idle, intervalNextUpdateOnIdle);
    }
    SwitchStateInBasicAttack(ai);
}

void CharacterBehaviour::Attack(BaseAIBehavior& ai) {
    if (ai.GoOnAttacking()) return Next(BTState::DoNormalAttack, intervalNextUpdate);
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
    if (!ai.CanDoNormalAttack()) return Next(BTState::Idle, intervalNextUpdateOnIdle);
    ai.DoNormalAttack();
    Next(BTState::DoNormalAttack, intervalNextUpdate);
}

void CharacterBehaviour::FindAttackPoint(BaseAIBehavior& ai) {
    if (!ai.DoFindAttackPoint()) return Next(BTState::Idle, intervalNextUpdateOnIdle);
    if (ai.isPathAvaiable()) return Next(BTState::MovingToAttackPoint, intervalNextMove);
    ai.AddNewException();
    Next(BTState::Idle, intervalNextUpdate);
}

void CharacterBehaviour::Moving(BaseAIBehavior& ai) {
    if (ai.CheckMoveFinished()) {
        if (ai.CanFindTarget()) ai.DoFindTarget();
        if (ai.IsTargetInRange()) {
            ai.ClearExceptionTargetCantBeAttack();
            return Next(BTState::DoNormalAttack, intervalNextUpdate);
        }
        ai.DoFindAttackPoint();
        if (ai.isPathAvaiable()) return Next(BTState::DoFindAttackPointAndMove, intervalNextUpdate);
        ai.AddNewException();
        return Next(BTState::Idle, intervalNextUpdateOnIdle);
    }
    if (!ai.CanMove()) return Next(BTState::Idle, intervalNextUpdateOnIdle);
    if (ai.CanFindTarget()) {
        Ref<IDamagedAble> found = ai.DoFindTargetGameObject();
        bool goesOn = ai.target() && (!found || found == ai.target());
        if (!goesOn) {
            ai.SetTarget(found);
            return Next(BTState::DoFindAttackPointAndMove, intervalNextUpdateOnIdle);
        }
    }
    Next(BTState::MovingToAttackPoint, intervalNextMove);
}

}  // namespace talvenor
