#include "battle/skills/AbilityController.h"

#include <algorithm>
#include <utility>

#include "battle/skills/Ability.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/AbilityStarts.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/Skill.h"
#include "battle/skills/Transition.h"
#include "battle/units/CCharacter.h"
#include "engine/time/Clock.h"
#include "foundation/Timer.h"

namespace talvenor {

void AbilityController::Init(const std::shared_ptr<Skill>& skill) {
    SkillRef = skill;
    SetCharacterOwner(skill->owner);
}

void AbilityController::SetInitState(const Ref<BaseAbility>& state) { cachingInit_ = copies_.Make(state); }

bool AbilityController::PrepareNextUse(const Ref<BaseAbility>& state) {
    // The ability that ended in this step may be the one that asks for the next use.
    if (!isCompleted_ || currentState_ || endedAt_ >= Clock::Steps() || !copies_.AreFree()) return false;
    owner = nullptr;
    caster_ = nullptr;
    dameModifyerByCasting.clear();
    OnCompleted.Clear();
    OnAbilityBeforeStart.Clear();
    OnAbilityAfterStart.Clear();
    copies_.Renew();
    SetInitState(state);
    return true;
}

void AbilityController::StartAbility() {
    Timer::Leave<&AbilityController::DoUpdate>(this);  // its last use may still run
    Timer::Follow<&AbilityController::DoUpdate>(this);
    isUpdatePaused_ = false;
    isCompleted_ = false;
    OnAbilityBeforeStart(*this, cachingInit_);
    if (cachingInit_) AbilityStarts::Before(*this, *cachingInit_);
    ChangeToState(cachingInit_);
    OnAbilityAfterStart(*this, cachingInit_);
    if (cachingInit_) AbilityStarts::After(*this, *cachingInit_);
}

void AbilityController::ChangeToState(const Ref<BaseAbility>& state) {
    if (std::exchange(isUpdatePaused_, false)) Timer::Follow<&AbilityController::DoUpdate>(this);
    Timer::Wake<&AbilityController::DoUpdate>(this);  // the last state may have slept
    if (currentState_) currentState_->Exit(*this);
    if (currentState_ != cachingInit_) copies_.GiveBack(currentState_);
    currentState_ = state;
    if (Ref<BaseAbility> entered = currentState_) {
        entered->EnterState(*this);
        entered->DoUpdate(*this, AbilityManager::DELTATIME());
    }
    if (!currentState_) return OnEnd();
    // Synergies and passive skills for the whole battle act at once, and then need no steps.
    const auto* ability = dynamic_cast<const Ability*>(currentState_.Get());
    if (!ability || !ability->NeedsNoUpdates()) return;
    isUpdatePaused_ = true;
    Timer::Leave<&AbilityController::DoUpdate>(this);
}

void AbilityController::DoUpdate(float deltaTime) {
    BaseAbility* const state = currentState_.Get();
    if (!state) return;
    if (const Transition* const transition = state->CheckTransition(*this)) {
        ChangeToCopyOf(transition->TrueState);
    } else if (state->IsCompleted()) {
        ChangeToState(nullptr);
    } else {
        state->DoUpdate(*this, deltaTime);
    }
}

void AbilityController::OnEnd() {
    if (currentState_) currentState_->Exit(*this);
    marker_ = nullptr;
    isCompleted_ = true;
    endedAt_ = Clock::Steps();
    Timer::Leave<&AbilityController::DoUpdate>(this);
    OnCompleted();
}

void AbilityController::OnDestroyed() { Timer::Leave<&AbilityController::DoUpdate>(this); }

void AbilityController::TurnOffAllVFXCurrentAbility() {
    if (currentState_) currentState_->TurnOffVFX();
}

void AbilityController::SetCaster(const Ref<IAbilityExecuter>& caster) {
    caster_ = caster;
    if (Ref<ICharacter> unit = caster.As<ICharacter>()) owner = unit;
}

void AbilityController::SetCharacterOwner(const Ref<ICharacter>& unit) {
    owner = unit;
    caster_ = unit;
}

void AbilityController::SwitchCaster(const Ref<CCharacter>& caster) {
    if (auto state = currentState_.As<IAbilitySwitchOwner>()) state->SwitchCaster(caster);
    SetCaster(caster);
}

Ref<IEntity> AbilityController::Marker() const { return marker_ ? marker_ : Ref<IEntity>(caster_); }

void AbilityController::AddModifier(const Ref<IVisitor>& modifier) {
    if (std::ranges::find(dameModifyerByCasting, modifier) == dameModifyerByCasting.end())
        dameModifyerByCasting.push_back(modifier);
}

const Visitors& AbilityController::GetAllModifier() {
    // Lasting effects call this in every step, and mostly the modifiers haven't changed since the battle
    // began.
    const ICharacter* const unit = owner.Get();
    if (!unit || !dameModifyerByCasting.empty() || powerVersion_ != unit->PowerVersion()) GatherModifiers();
    return allModifier_;
}

void AbilityController::GatherModifiers() {
    allModifier_.clear();
    powerVersion_ = 0;
    if (!owner) return;
    allModifier_ = owner->GetPowerSpellFactor();
    allModifier_.insert(allModifier_.end(), dameModifyerByCasting.begin(), dameModifyerByCasting.end());
    if (dameModifyerByCasting.empty()) powerVersion_ = owner->PowerVersion();
}

}  // namespace talvenor
