#pragma once

#include "battle/skills/AbilityController.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/UnitValues.h"

namespace talvenor {

/// The base of abilities that are written for one hero, boss or item. A use calls Initialize, then DoUpdate
/// in every step until Completed, then Exit. DoUpdate runs at least once, even if Initialize has called
/// Completed. Exit takes back what must not outlast the use. A use can end at any moment, even when its owner
/// and its targets are gone.
///
/// The next use may get the same object, so Initialize has to reset everything that a use changes. Each
/// object has its own copies of the actions in its asset, so it can use them directly.
///
/// An ability goes on when its hero dies, unless it ends itself or is an AbilityUntilDeath.
class HeroAbility : public BaseAbility {
public:
    void EnterState(AbilityController& controller) override;
    void Initialize(AbilityController&) override {}
    void DoUpdate(AbilityController&, float) override {}
    void Exit(AbilityController&) override {}
    void TurnOffVFX() override {}
    bool IsCompleted() override { return isCompleted_ || !Owner_; }

protected:
    using Unit = const Ref<ICharacter>&;
    using Kind = SoftCCValueTimer::Kind;

    void CopyParts() override;
    void Completed();
    /// Pauses DoUpdate until Wake or Completed. An ability that never sleeps is updated in every step.
    void Sleep();
    void Wake();

    /// Returns the units that a target rule selects, or none without a rule.
    Characters Find(const Ref<TargetBehaviour>& rule) const;
    Characters Find(const Ref<TargetBehaviour>& rule, Vector3 place) const;

    /// Changes a stat of a unit for some seconds, or until the ability takes it back. The returned token can
    /// be changed later. A change that starts at zero has to be a Buff, or else a unit that resists debuffs
    /// could refuse it.
    SoftToken Give(Unit unit, Stat stat, float percent, float flat = 0, Kind kind = Kind::Plain,
                   float seconds = TimerConstant::TIME_BATTLE);
    void Give(Unit unit, Stat stat, const SoftToken& token) { given_.Add(unit, stat, token, this); }
    void TakeBack(Unit unit) { given_.TakeBack(unit); }
    void TakeBack(Unit unit, Stat stat);
    void TakeBackAll() { given_.TakeBackAll(); }

    Ref<BaseCharacter> Owner_;
    Ref<AbilityController> Controller_;
    AppliedTokens<Stat> given_;
};

/// An ability that ends when its hero dies, such as a charge.
class AbilityUntilDeath : public HeroAbility {
public:
    bool IsCompleted() override { return HeroAbility::IsCompleted() || Owner_->IsDied(); }
};

}  // namespace talvenor
