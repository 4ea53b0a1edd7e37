#include "heroes/abilities/HeroAbility.h"

#include "battle/skills/Action.h"
#include "engine/describe/References.h"
#include "foundation/Timer.h"

namespace talvenor {

void HeroAbility::EnterState(AbilityController& controller) {
    Owner_ = controller.owner.As<BaseCharacter>();
    Controller_ = &controller;
    BaseAbility::EnterState(controller);
}

void HeroAbility::Completed() {
    isCompleted_ = true;
    Wake();
}
void HeroAbility::Sleep() {
    if (Controller_) Timer::Rest<&AbilityController::DoUpdate>(Controller_.Get());
}
void HeroAbility::Wake() {
    if (Controller_) Timer::Wake<&AbilityController::DoUpdate>(Controller_.Get());
}

Characters HeroAbility::Find(const Ref<TargetBehaviour>& rule) const {
    return Owner_ ? Find(rule, Owner_->Position()) : Characters();
}
Characters HeroAbility::Find(const Ref<TargetBehaviour>& rule, Vector3 place) const {
    Characters found;
    if (rule && Owner_) rule->Func(Owner_, place, found);
    return found;
}

SoftToken HeroAbility::Give(Unit unit, Stat stat, float percent, float flat, Kind kind, float seconds) {
    const auto token = MakePooled<SoftCCValueTimer>(seconds, percent, flat, false, kind);
    Give(unit, stat, token);
    return token;
}
void HeroAbility::TakeBack(Unit unit, Stat stat) {
    given_.TakeBackIf([&](const auto& given) { return given.unit == unit && given.value == stat; });
}

void HeroAbility::CopyParts() {
    const Description* type = Description::Of(typeid(*this));
    ForEachReference(*type, dynamic_cast<void*>(this), [this](const Type& link, void* place) {
        if (auto* action = dynamic_cast<KSkill::Action*>(link.reference->get(place)))
            link.reference->set(place, CopyForBattle(Ref<KSkill::Action>(action)).Get());
    });
}

}  // namespace talvenor
