#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "battle/skills/Ability.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/ActionController.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/Transition.h"

namespace talvenor {

/// An ability that determines the cast point of all its controllers.
class AbilitySharedPrev : public Ability {
public:
    bool IsUpdatePrev = false;                      // the point is computed at every request
    bool IgnoreDelayTimeOfActionController = true;  // the point is computed when the state is entered
    Ref<PrevFindPositionToPerform> PrevShared;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
    Vector3 FindPrevPoint(const Ref<IEntity>& entity);

private:
    static constexpr float kUnknown = -std::numeric_limits<float>::infinity();
    Vector3 PrevCaching{kUnknown};
};

/// A state with transitions to others.
class StateAbility : public AbilityOverTime {
public:
    std::vector<std::shared_ptr<TransitionCondition>>
        Transitions;  // asked at every step; the first "yes" counts
    std::vector<std::shared_ptr<TransitionTrigger>>
        TriggerTransitions;  // change the state as soon as they fire
    bool IsTurnOffVFXWHenInterup = false;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
    Transition* CheckTransition(AbilityController& controller) override;
};

/// Waits for its triggers before it acts.
class LazyAbility : public Ability {
public:
    std::vector<Ref<AbilityTrigger>> Triggers;
    TypeCondition condition{};

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    bool IsTrigged() const;

private:
    void CountTrigger(AbilityController&) { ++countTrigged; }
    std::vector<Ref<AbilityTrigger>> TriggersCopies;
    size_t countTrigged = 0;
};

}  // namespace talvenor
