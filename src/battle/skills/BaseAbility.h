#pragma once

#include "battle/skills/KScriptableObject.h"
#include "engine/describe/Enum.h"

namespace talvenor {

class AbilityController;
class Transition;

namespace KSkill {
ENUM(EState, int, Init, Enter, Processing, ExiState)
}

/// One state of the small state machine that an AbilityController runs. The abilities of heroes, signatures,
/// synergies and artifacts derive from it. A state is entered, advanced step by step, and left. It may be
/// entered again, so Initialize has to restore everything to how it was at first.
class BaseAbility : public KScriptableObject {
public:
    KSkill::EState CurrentState = KSkill::EState::Init;
    float Progress = 0;

    virtual void Initialize(AbilityController& controller) = 0;
    virtual void EnterState(AbilityController& controller) {
        CurrentState = KSkill::EState::Enter;
        isCompleted_ = false;
        Initialize(controller);
    }
    virtual void DoUpdate(AbilityController& controller, float deltaTime) = 0;
    virtual void DoActions(AbilityController&, float) {}
    virtual bool IsCompleted() { return isCompleted_; }
    /// Returns true if the unit may do something else, although the ability goes on.
    virtual bool IsOwnerFree() const { return false; }
    virtual void Exit(AbilityController& controller) = 0;
    /// Returns the transition to take now, or null.
    virtual Transition* CheckTransition(AbilityController&) { return nullptr; }
    virtual void TurnOffVFX() = 0;

protected:
    bool isCompleted_ = false;
};

}  // namespace talvenor
