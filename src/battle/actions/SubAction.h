#pragma once

#include <algorithm>

#include "battle/skills/Action.h"

namespace talvenor {

class BaseAbility;
class VFXSettings;
class VfxOnMarker;

namespace KSkill {

/// Chooses between the target of an action and its caster (Tracker), for example as the start of projectiles.
ENUM(ETypeAddNewAbilityToTarget, int, Target = 0, Tracker = 1)
ENUM(EFinderIgnore, int, Caster = 0, Target = 1, Tracker = 2, None = 3)

/// Actions that another action runs on units of its choice. Copies of that action share them until
/// CopySubActions() gives a copy its own.
class SubAction {
public:
    std::vector<Ref<Action>> subActionsBasedOnTargetBeaviour;

    void CopySubActions() { copies_.ReplaceWithCopies(subActionsBasedOnTargetBeaviour); }
    void DoSubAct(Caster caster, const Characters& targets, const Visitors& extra);
    void RemoveSubAct(Caster caster, const Characters& targets, const Visitors& extra);
    void ResetSubAct();

private:
    BattleCopies copies_;
};

/// Runs lasting actions on the units that `FindCharacter` finds around each target.
class SubActionOT {
public:
    Ref<TargetBehaviour> FindCharacter;
    ETypeAddNewAbilityToTarget PositionCalculate{};
    EFinderIgnore ignore{};
    std::vector<Ref<ActionOverTime>> subActionsBasedOnTargetBeaviour;

    void CopySubActions() { copies_.ReplaceWithCopies(subActionsBasedOnTargetBeaviour); }
    void DoSubAct(Caster caster, const Characters& targets, const Visitors& extra);
    void DoSubUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra);
    void RemoveSubAct(Caster caster, const Characters& targets, const Visitors& extra);
    void ResetSubAct();
    bool IsCompleted() const;

private:
    const Characters& Find(Caster caster, const Ref<ICharacter>& around);
    BattleCopies copies_;
    Characters found_;
};

/// Runs lasting actions on the given units themselves.
class SubActionOTBasedOnTargets {
public:
    std::vector<Ref<ActionOverTime>> subActionsBasedOnTargetBeaviour;

    void CopySubActions() { copies_.ReplaceWithCopies(subActionsBasedOnTargetBeaviour); }
    void DoSubAct(Caster caster, const Characters& targets, const Visitors& extra);
    void DoSubUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra);
    void RemoveSubAct(Caster caster, const Characters& targets, const Visitors& extra);
    void ResetSubAct();
    bool IsEmpty() const { return subActionsBasedOnTargetBeaviour.empty(); }
    bool IsCompleted() const;

private:
    BattleCopies copies_;
};

/// Runs actions on the units found around each target.
class ActionSubAbility : public Action {
public:
    std::shared_ptr<VFXSettings> EffectAtPosition;
    Ref<TargetBehaviour> FindCharacter;
    bool IsIgnoreMaker = false;  // leaves out the target that the search is made around
    std::vector<Ref<Action>> subActionsBasedOnTargetBeaviour;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    void CopyParts() override { CopyForBattle(subActionsBasedOnTargetBeaviour); }

private:
    template <class Do>
    void ForEachTarget(Caster caster, const Characters& targets, Do&& act);
    Characters found_;
};

/// Gives its targets an action that runs whenever their SkillController is told which units a skill has hit.
class ActionReceiveFromAnotherAbility : public Action {
public:
    Ref<Action> subAction;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    struct Given {
        Ref<ICharacter> target;
        Ref<Action> action;
    };
    static void TakeBack(const Given& given);
    std::vector<Given> given_;
};

/// Starts abilities because of one target of an action. `whose` chooses the caster or the target as the unit
/// that casts them, and `where` as the unit that they are anchored to.
void StartAbilities(const std::vector<Ref<BaseAbility>>& abilities, Caster caster,
                    const Ref<ICharacter>& target, ETypeAddNewAbilityToTarget whose,
                    ETypeAddNewAbilityToTarget where, const std::shared_ptr<VFXSettings>& effect = nullptr);

/// The base of actions that start whole abilities for their targets: `Base` is Action or ActionOverTime.
template <class Base>
class StartsAbilities : public Base {
public:
    bool IsResetWhenEndSkill = false;
    ETypeAddNewAbilityToTarget TypeAddAbility_{};  // the unit that casts them
    ETypeAddNewAbilityToTarget TypeMarker_{};      // the unit that they are anchored to
    std::vector<Ref<BaseAbility>> AllAbilitiesWhenTrigger;

    void Remove(Caster, const Characters& targets, const Visitors&) override {
        for (const Ref<ICharacter>& target : targets)
            if (auto at = std::ranges::find(beAdded, target); at != beAdded.end()) beAdded.erase(at);
    }
    void Reset() override {
        if (IsResetWhenEndSkill) beAdded.clear();
        counterTargetTrigger = 0;
    }

    Characters beAdded;
    int counterTargetTrigger = 0;

protected:
    Ref<IAbilityExecuter> caster;
};

class AddNewAbility : public StartsAbilities<Action> {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void AddAbility(const Ref<ICharacter>& target);
};

/// The base of actions that run on every n-th event that they count.
class ActionStackCounter : public Action {
public:
    int stack = 1;
    int AmountExecuteEffect = -1;  // how often they can run; -1: no limit

    int Stack() const { return stack; }
    bool IsTrigger() const { return current >= stack * (Amount_ + 1); }
    bool IsCompleted() const { return AmountExecuteEffect == Amount_; }

protected:
    int current = 0;
    int Amount_ = 0;
};

}  // namespace KSkill
}  // namespace talvenor
