#pragma once

#include <list>
#include <memory>

#include "battle/actions/DamageActions.h"
#include "battle/actions/ReactiveArmor.h"
#include "battle/actions/ShieldActions.h"
#include "battle/actions/SubAction.h"
#include "battle/actions/UnitMotions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/Action.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacter.h"
#include "battle/values/SoftCCValueType.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/DarknessArise.h"
#include "heroes/abilities/Diggy.h"
#include "heroes/abilities/Golemus.h"
#include "heroes/abilities/HeroAbility.h"
#include "heroes/abilities/Timble.h"

namespace talvenor {

/// Hurts its targets, and draws a ray of light from the caster to each of them.
class LightingAttack : public KSkill::CreateDamage {
public:
    std::shared_ptr<VFXSettings> LightingEffect_;
    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
};

/// Gives Diggy's brew to its targets, for any ability.
class DiggyHealing : public KSkill::Action {
public:
    DiggyBrew brew;
    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

namespace KSkill {

/// Also runs an action on each unit that it shields.
class ShieldAndSubWhenHasExisted : public ShieldBasedOnMaxHp {
public:
    Ref<Action> SubAction;

    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void Break(Unit unit) override;

protected:
    void AddShield(Unit victim, Caster caster, const Visitors& extra) override;

private:
    void End(Unit unit);
    Map<Ref<ICharacter>, Ref<Action>> running_;
};

}  // namespace KSkill

/// Gives its targets a shield. When a target kills a unit, its shield is refilled, or replaced if it is gone.
class GolemusPassive1 : public KSkill::ShieldAndSubWhenHasExisted {
public:
    bool IsFreshedWhenKillSomeOne = false;  // has no effect, but assets may set it

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void ResetShield(Unit killer, Unit killed);
    Visitors extra_;
    UnitHook<&CCharacter::OnKill, &GolemusPassive1::ResetShield> kills_;
};

/// Stuns its targets, for longer if the caster has lost HP.
class GolemPassive1Level3 : public KSkill::Action {
public:
    float TimeStun = 0, MaxStun = 0;
    float PercentHPConvert = 0;                   // has no effect, but assets may set it
    float TimeStunConvert = 0, UnitIncrease = 0;  // seconds added per `UnitIncrease` % of HP lost

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Heals only those of its targets that aren't Nama's friends.
class NamaHealing : public KSkill::Action {
public:
    float PercentHealingBasedOnAttack = 0;  // a share of the attack damage

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Reactive armour that also starts further actions around a unit when it has all stacks.
class TimblePassive1Level3 : public KSkill::ReactiveArmor {
public:
    KSkill::SubActionOT subAction;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                  const Visitors& extra) override;
    bool NeedsNoUpdates() const override { return false; }
    void DoWhenReachMaxStack(const Ref<ICharacter>& unit) override;

protected:
    void RemoveStack(const Ref<ICharacter>& unit) override;

private:
    struct Running {
        Ref<ICharacter> unit;
        KSkill::SubActionOT action;
    };
    std::list<Running> running_;
    Ref<IAbilityExecuter> caster_;
    Visitors extra_;
};

}  // namespace talvenor
