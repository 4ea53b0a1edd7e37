#pragma once

#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "battle/skills/Action.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/units/UnitValues.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

class Skill;

/// What a hero's signature item does in battle: an ability that belongs to no skill and runs from the first
/// step to the last, also while its hero is dead.
///
/// All that it listens to and has given to units ends with it: only what it changes in other ways has to be
/// taken back in Exit. None of this ends with a death, so whoever comes back to life finds it as it was.
class BaseSignature : public HeroAbility {
public:
    void EnterState(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;  // overrides call it as well
    /// The battle is decided.
    virtual void OnEndBattle() {}

protected:
    using Unit = const Ref<ICharacter>&;
    using Kind = SoftCCValueTimer::Kind;

    // --- Whenever its hero starts an ability, that of a skill or another one
    virtual void BeforeAbility(AbilityController& /*use*/, BaseAbility&) {}
    /// Also told of those that run when the signature starts.
    virtual void AfterAbility(AbilityController& /*use*/, BaseAbility&) {}
    /// Whose abilities these are: also those of units that the hero has made, where somebody says so.
    virtual bool IsMine(Unit unit) const { return unit == Owner_; }
    /// A use of a skill begins, its wind-up still before it; `AbilityController_` will run its ability.
    virtual void SkillUsed(Skill&) {}
    /// Also when it was interrupted.
    virtual void SkillCompleted(Skill&) {}
    static bool IsUltimate(const Skill& skill);
    static bool IsUltimate(const AbilityController& use);
    /// Its skills have hit these, as far as they tell (`told` in the words of skills).
    virtual void SkillsHit(const Characters& /*units*/) {}

    // --- What lasts as long as the signature
    /// Changes a stat of a unit. Whoever keeps the token may change what it is worth. One that is worth
    /// nothing yet must be a Buff: the unit's resistance to changes for the worse could refuse it.
    SoftToken Give(Unit unit, Stat stat, float percent, float flat = 0, Kind kind = Kind::Plain,
                   float seconds = TimerConstant::TIME_BATTLE);
    /// The same for some seconds, in place of what the unit's stat has had from this signature before.
    SoftToken GiveFor(float seconds, Unit unit, Stat stat, float percent, float flat = 0,
                      Kind kind = Kind::Buff);
    /// Its time begins anew.
    void Renew(Unit unit, const SoftToken& token);
    void TakeBack(Unit unit) { given_.TakeBack(unit); }
    void TakeBack(Unit unit, Stat stat);
    void TakeBackAll() { given_.TakeBackAll(); }
    bool HasGiven(Unit unit) const { return given_.Holds(unit); }
    /// Its hero can't be controlled.
    void SetImmune(bool isImmune);

    /// Answers an event of an ability of its hero: each use tells of itself, and the same copy may run
    /// several.
    template <auto Method, class Event, class T>
    static void Follow(Event& event, T* me) {
        event.template Remove<Method>(me);
        event.template Add<Method>(me);
    }

    /// Passes a part of what its hero suffers on to somebody else. That is never passed on again.
    void PassOn(Unit victim, float damage);
    int UltimateLevel() const;
    /// Of the nearest ones the first.
    Ref<ICharacter> FindNearestEnemy() const;
    /// Those that a rule finds around its hero.
    Characters Find(const Ref<TargetBehaviour>& rule) const;
    /// The heroes of a side that are on the board, the dead as well.
    enum class Side { Mine, Theirs };
    PooledList<Ref<BaseCharacter>> Heroes(Side side) const;

private:
    /// Whoever overrides it gets all steps. The others get none, so they complete in Initialize or never.
    void DoUpdate(AbilityController& controller, float) override;
    void OnBefore(AbilityController& use, BaseAbility& ability);
    void OnAfter(AbilityController& use, BaseAbility& ability);
    void OnUse(const std::shared_ptr<Skill>& skill) { SkillUsed(*skill); }
    void OnCompleted(Unit, const std::shared_ptr<Skill>& skill) { SkillCompleted(*skill); }
    void OnHit(const Ref<IAbilityExecuter>&, const Characters& units) { SkillsHit(units); }

    Placed<Stat> given_;
    CCToken immunity_;
};

/// One that starts what goes on by itself, such as a shield.
class LastingSign : public BaseSignature {
public:
    /// Whoever overrides it calls GoOn.
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;  // overrides call it as well

protected:
    /// With what it has started.
    void GoOn(AbilityController& controller, float deltaTime);
    /// With a copy, so that it can begin again meanwhile.
    void Start(const Ref<KSkill::ActionOverTime>& action, const Characters& targets);

private:
    struct Running {
        Ref<KSkill::ActionOverTime> action;
        std::shared_ptr<const Characters> targets;
    };
    PooledList<Running> running_;
};

/// One that is on as long as so many units are near its living hero.
class ProximitySign : public BaseSignature {
public:
    Ref<TargetBehaviour> _Finder;
    int AmountAvailable = 0;
    float _Interval = 0;  // seconds between two looks

    void DoUpdate(AbilityController& controller, float deltaTime) override;

protected:
    virtual void Switch(bool isOn, int found) = 0;

private:
    float untilLook_ = 0;
    bool isOn_ = false;
};

}  // namespace talvenor
