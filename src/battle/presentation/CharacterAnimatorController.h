#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace talvenor {

class Animator;
class BaseCharacter;
class CCharacter;
class SceneObject;

/// Turns what a unit does into states of its model's animator. Nobody else talks to that animator. Without
/// one, as in a battle without a display, nothing happens.
class CharacterAnimatorController : public Component {
public:
    Ref<Animator> targetAnimator;
    bool IsChannelingPerform = false;  // which of the two perform states comes next

    void OnCreated() override;
    void OnDisabled() override;

    void Subscribe(const Ref<BaseCharacter>& unit);
    void Unsubscribe(const Ref<BaseCharacter>& unit);

    void OnStartAttack(int attackIndex, const Ref<SceneObject>& target);
    void UpdateSpeedAnimWhenAttack();
    void OnEndAttack();
    void OnStartMove(float clipSpeed);
    void OnEndMove();
    void OnStun();
    void OnEndStun();
    void OnVictory();
    void OnStartIdle();
    void OnForceIdle();
    void OnResetAnim(const Ref<BaseCharacter>& unit);
    void OnDead(const Ref<CCharacter>& unit);
    void ForceAnimDead();
    void OnResurrect(const Ref<CCharacter>& unit, bool forceAnimIdle);

    void OnSetSkillIndex(int index);
    void OnStartCastSkill(float duration);
    void OnEndCastSkill();
    void OnStartPerformSkill(float duration);
    void OnEndPerformSkill();
    void SetPerforming(bool value);

    void ResetTrigger();
    void ResetBool();

private:
    bool IsIdle() const;
    void Fade(std::string_view state, float seconds);
    Routine Die(Ref<CCharacter> unit);

    Ref<BaseCharacter> subscribedTo_;
    RoutineHandle deathRoutine_;
};

}  // namespace talvenor
