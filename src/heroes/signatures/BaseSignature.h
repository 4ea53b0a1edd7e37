#pragma once

#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "battle/skills/Action.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

class Skill;

/// The effect of a hero's signature item: an ability that belongs to no skill. It goes on while its hero is
/// dead, unless it ends itself.
///
/// When it ends, so do its event subscriptions and the stat changes that it has given to units. Exit only has
/// to undo other changes.
class BaseSignature : public HeroAbility {
public:
    void EnterState(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;  // overrides call it as well
    /// Called when the battle is decided.
    virtual void OnEndBattle() {}

protected:
    /// Called when the hero starts an ability, which needn't belong to a skill.
    virtual void BeforeAbility(AbilityController& /*use*/, BaseAbility&) {}
    /// Also called for abilities that are already running when the signature starts.
    virtual void AfterAbility(AbilityController& /*use*/, BaseAbility&) {}
    /// Returns true if the two functions above are called for this unit's abilities. Override it to include
    /// other units.
    virtual bool IsMine(Unit unit) const { return unit == Owner_; }
    /// Called when the hero begins to use a skill, before the wind-up.
    virtual void SkillUsed(Skill&) {}
    /// Called when a skill of the hero is completed, even by an interruption.
    virtual void SkillCompleted(Skill&) {}
    static bool IsUltimate(const Skill& skill);
    static bool IsUltimate(const AbilityController& use);
    /// Called when skills of its hero have hit units and raise OnAnotherAbility. Steps in a skill's file do
    /// so if they are marked with `told`.
    virtual void SkillsHit(const Characters& /*units*/) {}

    // --- Changes that end with the signature, like those of Give
    /// Changes a stat of a unit for some seconds. Replaces what this signature has given to this stat of the
    /// unit before.
    SoftToken GiveFor(float seconds, Unit unit, Stat stat, float percent, float flat = 0,
                      Kind kind = Kind::Buff);
    bool HasGiven(Unit unit) const { return given_.Holds(unit); }
    /// Makes the hero immune to crowd control, or ends the immunity.
    void SetImmune(bool isImmune);
    /// Gives the hero an immunity that is over at once. Call this at the start if SetImmune is called later,
    /// because the first immunity from a source ends a timed one that the hero has.
    void PrepareImmunity();

    /// Subscribes to an event of one of the hero's abilities. Every use calls this, and several uses may
    /// share one copy of the ability, so it replaces an earlier subscription.
    template <auto Method, class Event, class T>
    static void Follow(Event& event, T* me) {
        event.template Remove<Method>(me);
        event.template Add<Method>(me);
    }

    /// Deals damage that the hero has received to another unit as well. That unit can't pass it on again.
    void PassOn(Unit victim, float damage);
    int UltimateLevel() const;
    /// Returns the first of the nearest enemies, or null.
    Ref<ICharacter> FindNearestEnemy() const;
    /// A side of the battle. Heroes() also returns dead ones.
    enum class Side { Mine, Theirs };
    PooledList<Ref<BaseCharacter>> Heroes(Side side) const;

private:
    /// Override it to be called in every step. By default, the first step is the only one.
    void DoUpdate(AbilityController& controller, float) override;
    void OnBefore(AbilityController& use, BaseAbility& ability);
    void OnAfter(AbilityController& use, BaseAbility& ability);
    void OnUse(const std::shared_ptr<Skill>& skill) { SkillUsed(*skill); }
    void OnCompleted(Unit, const std::shared_ptr<Skill>& skill) { SkillCompleted(*skill); }
    void OnHit(const Ref<IAbilityExecuter>&, const Characters& units) { SkillsHit(units); }

    CCToken immunity_;
};

/// A signature that starts actions which last for a while, such as a shield.
class LastingSign : public BaseSignature {
public:
    /// Overrides have to call GoOn.
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;  // overrides call it as well

protected:
    /// Advances the actions that Start has started.
    void GoOn(AbilityController& controller, float deltaTime);
    /// Starts a copy of the action, so that another one can start while it runs.
    void Start(const Ref<KSkill::ActionOverTime>& action, const Characters& targets);

private:
    struct Running {
        Ref<KSkill::ActionOverTime> action;
        std::shared_ptr<const Characters> targets;
    };
    PooledList<Running> running_;
};

/// A signature that is active while at least AmountAvailable units are near its living hero.
class ProximitySign : public BaseSignature {
public:
    Ref<TargetBehaviour> _Finder;
    int AmountAvailable = 0;
    float _Interval = 0;  // seconds between two checks

    void DoUpdate(AbilityController& controller, float deltaTime) override;

protected:
    virtual void Switch(bool isOn, int found) = 0;

private:
    float untilLook_ = 0;
    bool isOn_ = false;
};

}  // namespace talvenor
