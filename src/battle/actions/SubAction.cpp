#include "battle/actions/SubAction.h"

#include <algorithm>

#include "battle/actions/ProjectileAction.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/units/CCharacter.h"

namespace talvenor::KSkill {
namespace {

template <class A>
bool AllCompleted(const std::vector<Ref<A>>& actions) {
    return !actions.empty() &&
           std::ranges::all_of(actions, [](const Ref<A>& action) { return !action || action->IsCompleted; });
}

}  // namespace

// --- SubAction

void SubAction::DoSubAct(Caster caster, const Characters& targets, const Visitors& extra) {
    ActAll(subActionsBasedOnTargetBeaviour, caster, targets, extra);
}
void SubAction::RemoveSubAct(Caster caster, const Characters& targets, const Visitors& extra) {
    Each(subActionsBasedOnTargetBeaviour, [&](Action& action) { action.Remove(caster, targets, extra); });
}
void SubAction::ResetSubAct() {
    Each(subActionsBasedOnTargetBeaviour, [](Action& action) { action.Reset(); });
}

// --- SubActionOT

const Characters& SubActionOT::Find(Caster caster, const Ref<ICharacter>& around) {
    found_.clear();
    if (FindCharacter && around) FindCharacter->Func(caster, around->Position(), found_);
    return found_;
}

void SubActionOT::DoSubAct(Caster caster, const Characters& targets, const Visitors& extra) {
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i], casterUnit = caster.As<ICharacter>();
        Find(caster, target);
        const Ref<ICharacter> ignored = ignore == EFinderIgnore::Target   ? target
                                        : ignore == EFinderIgnore::Caster ? casterUnit
                                                                          : nullptr;
        std::erase(found_, ignored);
        Each(subActionsBasedOnTargetBeaviour, [&](ActionOverTime& action) {
            if (auto* projectiles = dynamic_cast<ProjectileAction_*>(&action)) {
                const bool fromTarget = PositionCalculate == ETypeAddNewAbilityToTarget::Target;
                projectiles->SetLaunchFrom(fromTarget ? Ref<IEntity>(target) : Ref<IEntity>(caster));
                projectiles->IgnoreUnit(fromTarget ? target : ignored);
            }
            action.Start(caster, found_, extra);
        });
    }
}

void SubActionOT::DoSubUpdate(Caster caster, const Characters& targets, float deltaTime,
                              const Visitors& extra) {
    for (size_t i = 0; i < targets.size(); ++i) {
        Find(caster, targets[i]);
        Each(subActionsBasedOnTargetBeaviour,
             [&](ActionOverTime& action) { action.DoUpdate(caster, found_, deltaTime, extra); });
    }
}
void SubActionOT::RemoveSubAct(Caster caster, const Characters& targets, const Visitors& extra) {
    for (size_t i = 0; i < targets.size(); ++i) {
        Find(caster, targets[i]);
        Each(subActionsBasedOnTargetBeaviour,
             [&](ActionOverTime& action) { action.Remove(caster, found_, extra); });
    }
}
void SubActionOT::ResetSubAct() {
    Each(subActionsBasedOnTargetBeaviour, [](ActionOverTime& action) { action.Reset(); });
}
bool SubActionOT::IsCompleted() const { return AllCompleted(subActionsBasedOnTargetBeaviour); }

// --- SubActionOTBasedOnTargets

void SubActionOTBasedOnTargets::DoSubAct(Caster caster, const Characters& targets, const Visitors& extra) {
    Each(subActionsBasedOnTargetBeaviour, [&](ActionOverTime& action) {
        if (auto* projectiles = dynamic_cast<ProjectileAction_*>(&action)) projectiles->SetLaunchFrom(caster);
        action.Start(caster, targets, extra);
    });
}
void SubActionOTBasedOnTargets::DoSubUpdate(Caster caster, const Characters& targets, float deltaTime,
                                            const Visitors& extra) {
    Each(subActionsBasedOnTargetBeaviour,
         [&](ActionOverTime& action) { action.DoUpdate(caster, targets, deltaTime, extra); });
}
void SubActionOTBasedOnTargets::RemoveSubAct(Caster caster, const Characters& targets,
                                             const Visitors& extra) {
    Each(subActionsBasedOnTargetBeaviour,
         [&](ActionOverTime& action) { action.Remove(caster, targets, extra); });
}
void SubActionOTBasedOnTargets::ResetSubAct() {
    Each(subActionsBasedOnTargetBeaviour, [](ActionOverTime& action) { action.Reset(); });
}
bool SubActionOTBasedOnTargets::IsCompleted() const { return AllCompleted(subActionsBasedOnTargetBeaviour); }

// --- ActionSubAbility

template <class Do>
void ActionSubAbility::ForEachTarget(Caster caster, const Characters& targets, Do&& act) {
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target) continue;
        found_.clear();
        if (FindCharacter) FindCharacter->Func(caster, target->Position(), found_);
        if (IsIgnoreMaker) std::erase(found_, target);
        Each(subActionsBasedOnTargetBeaviour, act);
    }
}

void ActionSubAbility::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    for (const Ref<ICharacter>& target : targets)
        if (target) SpawnAt(EffectAtPosition, target->Position());
    ForEachTarget(caster, targets, [&](Action& action) { action.Act(caster, found_, extra); });
}
void ActionSubAbility::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    ForEachTarget(caster, targets, [&](Action& action) { action.Remove(caster, found_, extra); });
    TurnOff(EffectAtPosition);
}
void ActionSubAbility::Reset() {
    Each(subActionsBasedOnTargetBeaviour, [](Action& action) { action.Reset(); });
}

// --- ActionReceiveFromAnotherAbility

void ActionReceiveFromAnotherAbility::Act(Caster, const Characters& targets, const Visitors&) {
    given_.clear();
    for (const Ref<ICharacter>& target : targets) {
        if (!target || !target->skillController) continue;
        given_.push_back({target, CopyForBattle(subAction)});
        target->skillController->ActionsFromAnotherSkill.push_back(given_.back().action);
    }
}
void ActionReceiveFromAnotherAbility::TakeBack(const Given& given) {
    if (given.target && given.target->skillController)
        std::erase(given.target->skillController->ActionsFromAnotherSkill, given.action);
}
void ActionReceiveFromAnotherAbility::Remove(Caster, const Characters& targets, const Visitors&) {
    std::erase_if(given_, [&](const Given& given) {
        if (std::ranges::find(targets, given.target) == targets.end()) return false;
        TakeBack(given);
        return true;
    });
}
void ActionReceiveFromAnotherAbility::Reset() {
    for (const Given& given : given_) TakeBack(given);
    given_.clear();
}

// --- AddNewAbility

void StartAbilities(const std::vector<Ref<BaseAbility>>& abilities, Caster caster,
                    const Ref<ICharacter>& target, ETypeAddNewAbilityToTarget whose,
                    ETypeAddNewAbilityToTarget where, const std::shared_ptr<VFXSettings>& effect) {
    const auto chosen = [&](ETypeAddNewAbilityToTarget type) {
        return type == ETypeAddNewAbilityToTarget::Tracker ? caster : Ref<IAbilityExecuter>(target);
    };
    const Ref<IAbilityExecuter> owner = chosen(whose), marker = chosen(where);
    for (size_t i = 0; i < abilities.size(); ++i) {
        AbilityController& controller = AbilityManager::Instance().LendExtraAbility(owner, abilities[i]);
        controller.SetMarker(Ref<IEntity>(marker));
        if (marker) SpawnAt(effect, marker->Position());
        controller.StartAbility();
    }
}

void AddNewAbility::Act(Caster executer, const Characters& targets, const Visitors&) {
    caster = executer;
    counterTargetTrigger = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        if (!targets[i]) continue;
        beAdded.push_back(targets[i]);
        AddAbility(targets[i]);
    }
}

void AddNewAbility::AddAbility(const Ref<ICharacter>& target) {
    if (AllAbilitiesWhenTrigger.empty()) return;
    ++counterTargetTrigger;
    StartAbilities(AllAbilitiesWhenTrigger, caster, target, TypeAddAbility_, TypeMarker_);
}

}  // namespace talvenor::KSkill

namespace talvenor {

using namespace KSkill;
DESCRIBE(SubAction, MEMBERS(subActionsBasedOnTargetBeaviour));
DESCRIBE(SubActionOT, MEMBERS(FindCharacter, PositionCalculate, ignore, subActionsBasedOnTargetBeaviour));
DESCRIBE(SubActionOTBasedOnTargets, MEMBERS(subActionsBasedOnTargetBeaviour));
DESCRIBE(ActionSubAbility,
         MEMBERS(EffectAtPosition, FindCharacter, IsIgnoreMaker, subActionsBasedOnTargetBeaviour));
DESCRIBE(ActionReceiveFromAnotherAbility, MEMBERS(subAction));
DESCRIBE(AddNewAbility, MEMBERS(IsResetWhenEndSkill), Member<&Self::TypeAddAbility_>("TypeAddAbility"),
         Member<&Self::TypeMarker_>("TypeMarker"), MEMBERS(AllAbilitiesWhenTrigger));
DESCRIBE(ActionStackCounter, MEMBERS(stack, AmountExecuteEffect));

}  // namespace talvenor
