#include "battle/skills/Ability.h"

#include <algorithm>
#include <typeinfo>

#include "battle/skills/AbilityController.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Transition.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

void Ability::Initialize(AbilityController&) {
    counterActionComplete = 0;
    CurrentState = KSkill::EState::Init;
    isCompleted_ = false;
    for (const auto& actions : ActionsController) {
        actions->Init();
        actions->Reset();
        actions->Done.Add<&Ability::CounterActionCompleted>(this);
    }
}

void Ability::DoActions(AbilityController& controller, float deltaTime) {
    if (ActionsController.empty()) isCompleted_ = true;
    for (size_t i = 0; i < ActionsController.size(); ++i)
        if (!ActionsController[i]->IsCompleted()) ActionsController[i]->DoActions(deltaTime, controller);
}

void Ability::CounterActionCompleted() {
    if (++counterActionComplete == ActionsController.size()) isCompleted_ = true;
}

template <class Controllers>
static bool NeedNoUpdates(const Controllers& controllers) {
    return std::ranges::all_of(controllers, [](const auto& actions) { return actions->NeedsNoUpdates(); });
}

bool Ability::NeedsNoUpdates() const {
    return typeid(*this) == typeid(Ability) && !isCompleted_ && NeedNoUpdates(ActionsController);
}
bool AbilityOverTime::NeedsNoUpdates() const {
    return typeid(*this) == typeid(AbilityOverTime) && !CheckCompletedAllActionOverTime() &&
           NeedNoUpdates(ActionsController) && NeedNoUpdates(ActionsOverTimeController);
}

void Ability::Exit(AbilityController&) {
    for (const auto& actions : ActionsController) {
        actions->Done.Remove<&Ability::CounterActionCompleted>(this);
        actions->Reset();
    }
}

void Ability::TurnOffVFX() {
    for (const auto& actions : ActionsController) actions->TurnOffVFX();
}

template <class Controllers>
static bool AreFree(const Controllers& controllers) {
    return std::ranges::all_of(controllers, [](const auto& actions) { return actions->IsFree(); });
}

bool Ability::IsFree() const { return BaseAbility::IsFree() && AreFree(ActionsController); }

void AbilityOverTime::Initialize(AbilityController& controller) {
    Ability::Initialize(controller);
    for (const auto& actions : ActionsOverTimeController) {
        actions->Init();
        actions->Reset();
    }
}

void AbilityOverTime::DoUpdate(AbilityController& controller, float deltaTime) {
    DoActions(controller, deltaTime);
    DoOTActions(controller, deltaTime);
}

void AbilityOverTime::DoOTActions(AbilityController& controller, float deltaTime) {
    for (size_t i = 0; i < ActionsOverTimeController.size(); ++i)
        if (!ActionsOverTimeController[i]->IsCompleted())
            ActionsOverTimeController[i]->DoUpdate(deltaTime, controller);
}

bool AbilityOverTime::CheckCompletedAllActionOverTime() const {
    for (const auto& actions : ActionsOverTimeController)
        if (!actions->IsCompleted()) return false;
    return true;
}

void AbilityOverTime::Exit(AbilityController& controller) {
    Ability::Exit(controller);
    for (const auto& actions : ActionsOverTimeController) actions->Reset();
}

void AbilityOverTime::TurnOffVFX() {
    Ability::TurnOffVFX();
    for (const auto& actions : ActionsOverTimeController) actions->TurnOffVFX();
}

bool AbilityOverTime::IsFree() const { return Ability::IsFree() && AreFree(ActionsOverTimeController); }

DESCRIBE(BaseAbility);
DESCRIBE(Ability, Extends<BaseAbility>(), MEMBERS(ActionsController));
DESCRIBE(AbilityOverTime, Extends<Ability>(), MEMBERS(ActionsOverTimeController));

}  // namespace talvenor
