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
static bool AreResting(const Controllers& controllers) {
    return std::ranges::all_of(controllers, [](const auto& actions) { return actions->IsResting(); });
}

bool Ability::IsResting() const {
    return typeid(*this) == typeid(Ability) && !isCompleted_ && AreResting(ActionsController);
}
bool AbilityOverTime::IsResting() const {
    return typeid(*this) == typeid(AbilityOverTime) && !CheckCompletedAllActionOverTime() &&
           AreResting(ActionsController) && AreResting(ActionsOverTimeController);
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

Vector3 AbilitySharedPrev::FindPrevPoint(const Ref<IEntity>& entity) {
    if ((IsUpdatePrev || PrevCaching == Vector3(kUnknown)) && PrevShared)
        PrevCaching = PrevShared->Func(entity);
    return PrevCaching;
}

void AbilitySharedPrev::Initialize(AbilityController& controller) {
    PrevCaching = Vector3(kUnknown);
    if (IgnoreDelayTimeOfActionController) FindPrevPoint(controller.Marker());
    Ability::Initialize(controller);
    for (const auto& actions : ActionsController)
        actions->ModifyPrevPoint.Add<&AbilitySharedPrev::FindPrevPoint>(this);
}

void AbilitySharedPrev::Exit(AbilityController& controller) {
    for (const auto& actions : ActionsController)
        actions->ModifyPrevPoint.Remove<&AbilitySharedPrev::FindPrevPoint>(this);
    Ability::Exit(controller);
}

void StateAbility::Initialize(AbilityController& controller) {
    AbilityOverTime::Initialize(controller);
    for (const auto& transition : TriggerTransitions) transition->Init(controller);
    for (const auto& transition : Transitions) transition->Init(controller);
}

Transition* StateAbility::CheckTransition(AbilityController& controller) {
    for (const auto& transition : Transitions)
        if (transition->Decision(controller)) return transition.get();
    return nullptr;
}

void StateAbility::Exit(AbilityController& controller) {
    AbilityOverTime::Exit(controller);
    if (IsTurnOffVFXWHenInterup) TurnOffVFX();
    for (const auto& transition : TriggerTransitions) transition->Exit(controller);
    for (const auto& transition : Transitions) transition->Exit(controller);
}

void LazyAbility::Initialize(AbilityController& controller) {
    countTrigged = 0;
    if (TriggersCopies.empty())
        for (const Ref<AbilityTrigger>& trigger : Triggers) TriggersCopies.push_back(CopyForBattle(trigger));
    for (const Ref<AbilityTrigger>& trigger : TriggersCopies) {
        trigger->Init(controller);
        trigger->TrueRaise.Add<&LazyAbility::CountTrigger>(this);
    }
    Ability::Initialize(controller);
}

void LazyAbility::Exit(AbilityController& controller) {
    for (const Ref<AbilityTrigger>& trigger : TriggersCopies) {
        if (!trigger) continue;
        trigger->TrueRaise.Remove<&LazyAbility::CountTrigger>(this);
        trigger->Exit(controller);
    }
    Ability::Exit(controller);
}

bool LazyAbility::IsTrigged() const {
    return condition == TypeCondition::AND ? countTrigged >= Triggers.size() : countTrigged > 0;
}

void LazyAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (IsTrigged()) Ability::DoUpdate(controller, deltaTime);
}

bool ProximityAbility::IsProximity(const Ref<CCharacter>& caster) {
    near_.clear();
    Finder_->Func(caster, caster->Position(), near_);
    return static_cast<int>(near_.size()) >= AmountAvailable;
}

DESCRIBE(BaseAbility);
DESCRIBE(Ability, Extends<BaseAbility>(), MEMBERS(ActionsController));
DESCRIBE(AbilityOverTime, Extends<Ability>(), MEMBERS(ActionsOverTimeController));
DESCRIBE(AbilitySharedPrev, Extends<Ability>(),
         MEMBERS(IsUpdatePrev, IgnoreDelayTimeOfActionController, PrevShared));
DESCRIBE(StateAbility, Extends<AbilityOverTime>(),
         MEMBERS(Transitions, TriggerTransitions, IsTurnOffVFXWHenInterup));
DESCRIBE(ProximityAbility, Extends<BaseAbility>(), Member<&Self::Finder_>("Finder"),
         MEMBERS(AmountAvailable, Duration), Member<&Self::Interval_>("Interval"));
DESCRIBE(LazyAbility, Extends<Ability>(), MEMBERS(Triggers, condition));

}  // namespace talvenor
