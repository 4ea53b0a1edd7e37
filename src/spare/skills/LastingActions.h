#pragma once

#include "battle/actions/AttributeActions.h"
#include "battle/actions/BuffActions.h"
#include "battle/actions/ChangeMaterials.h"
#include "battle/actions/KnockBack.h"
#include "battle/actions/NormalAttackEffects.h"
#include "battle/actions/ProjectileAction.h"
#include "battle/actions/ReactiveArmor.h"
#include "battle/actions/ShieldActions.h"
#include "battle/actions/SubAction.h"
#include "battle/actions/Trackers.h"
#include "battle/actions/UnitMotions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/ShieldSystem.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/Ability.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/Action.h"
#include "battle/skills/BaseAbility.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/UnitValues.h"
#include "battle/values/SoftCCValueType.h"
#include "battle/values/UnitHook.h"
#include "engine/values/Map.h"
#include "spare/skills/SubActionCopies.h"

namespace talvenor {

/// The base of abilities that act while enough units are near their owner.
class ProximityAbility : public BaseAbility {
public:
    Ref<TargetBehaviour> Finder_;
    int AmountAvailable = 0;
    float Duration = 0;
    float Interval_ = 0;

    bool IsProximity(const Ref<CCharacter>& caster);

protected:
    Ref<CCharacter> Owner_;
    float CurrentInterval_ = 0;
    float CurrentTime_ = 0;
    bool IsPromimitied_ = false;
    Characters near_;
};

/// For a while, raises its owner's attack damage whenever enough units are near.
class ProximityAllied : public ProximityAbility {
public:
    float PercentAttackIncrease = 0;
    std::shared_ptr<VFXSettings> Vfx_;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override {}

private:
    SoftToken IngameBuff_;
};

namespace KSkill {

/// Changes plain attributes for a while.
class ModifierAttributeOT : public ActionOverTime {
public:
    std::shared_ptr<VFXSettings> effectInTarget;
    std::vector<AttributeToChange> PropertiesChanged;
    float TimeExists = 4;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

private:
    float currentOverTime = 0;
    ChangedNumbers AllCharacterModified;
};

/// Despite its name, it only counts how often it has acted.
class IncreaseAttackSpeedHasLimit : public Action {
public:
    int Amount = 0;
    FlatValue percent;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Keeps its targets from gaining fury, except by effects that can't be blocked.
class DebuffDontReceiveMana : public Action {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override { hooked_.Clear(this); }
    std::string ToString() const;

private:
    int ResultManaReceive(int) { return 0; }
    UnitHook<&CCharacter::PrevExecuteManaChange, &DebuffDontReceiveMana::ResultManaReceive> hooked_;
};

/// Lowers the HP that its targets get from healing.
class DebuffHealing : public Action {
public:
    FlatValue percentDecreaseHealing = 50;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    float DecreaseHPHealing(const Ref<ICharacter>&, float hp) {
        return (percentDecreaseHealing / -100 + 1) * hp;
    }
    void DoWhenTargetBeDead(const Ref<ICharacter>& target);
    UnitHook<&CCharacter::PreReceiveHp, &DebuffHealing::DecreaseHPHealing> healing_;
    UnitHook<&CCharacter::OnRealDead, &DebuffHealing::DoWhenTargetBeDead> deaths_;
};

/// Like ChangeMaterials, but bosses keep their look.
class StasisMaterials : public ChangeMaterials {
protected:
    bool IsMeant(const Ref<ICharacter>& unit) const override;
};

/// Starts abilities for each target, and shows an effect where they are anchored.
class MarkedCharacter : public StartsAbilities<ActionOverTime> {
public:
    std::shared_ptr<VFXSettings> EffectOnMarker;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void DoUpdate(Caster, const Characters&, float, const Visitors&) override {}
    void AddAbility(const Ref<ICharacter>& target);
};

/// A shield that comes back some time after it has ended, as long as the action runs.
class ShieldWithinCooldown : public CreateShield {
public:
    float Cooldown = 8;
    float DurationOfShield = 4;
    FlatValue PercentBasedOnCasterAttackDamage;  // the shield's strength, as a share

    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;
    void Break(Unit unit) override;

protected:
    void AddShield(Unit victim, Caster caster, const Visitors& extra) override;
    float CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) override;

private:
    struct ShieldCooldown {
        Ref<ICharacter> owner;
        float Timer;
    };
    template <class End>
    static void Count(std::vector<ShieldCooldown>& list, float deltaTime, End&& end);
    std::vector<ShieldCooldown> exists_, cooldowns_;
};

/// Runs a group of lasting actions around its targets, and lasts as long as the group.
class ActionOTDoSubOT : public ActionOverTime {
public:
    std::shared_ptr<VFXSettings> EffectAtPosition;
    SubActionOT subActionOT;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

protected:
    void CopyParts() override { subActionOT.CopySubActions(); }

private:
    Characters caching;  // the targets that it began with
};

/// Applies `effect` to a target that takes damage from a skill or over time, but not again until the effect
/// has fired.
class TrackingTakeSkillDame : public Action {
public:
    Ref<Action> effect;
    std::shared_ptr<VFXOnRig> _Vfx;  // shown on the caster

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override;

protected:
    void CopyParts() override { effect = CopyForBattle(effect); }

private:
    void DoAction(const Ref<ICharacter>& attacker, const Ref<ICharacter>& unit, DamagedHasVistior& hit);
    UnitHook<&CCharacter::OnTakeDameFromSkill, &TrackingTakeSkillDame::DoAction> skills_;
    UnitHook<&CCharacter::OnTakeDameFromBurn, &TrackingTakeSkillDame::DoAction> burns_;
    Ref<IAbilityExecuter> casterCaching_;
    Ref<EffectBehaviour> rigInGame_;
    Characters unitsWithEffect_;
    Subscription fired_;
};

/// Does nothing, but assets may name it.
class TrackingResurrection : public Action {
public:
    void Act(Caster, const Characters&, const Visitors&) override {}
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Watches its targets die, but does nothing then.
class TrackingDeadDoSubAction : public BaseTrackingDead {
protected:
    void IsDead(const Ref<ICharacter>&) override {}
};

/// Starts lasting actions around each unit that dies: of its targets, or of all units in the battle.
class CurseAction : public BaseTrackingDead {
public:
    SubActionOT SubActionWhenTargetDead;
    bool IsUseMessageDispatcherInstead = true;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

protected:
    void CopyParts() override { SubActionWhenTargetDead.CopySubActions(); }
    void IsDead(const Ref<ICharacter>& unit) override;

private:
    void OnHeroDied(const Ref<SceneObject>& body);
    SubActionCopies copies_;
    Characters bodies_;
};

/// Does nothing, but assets may name it.
class NetherWard : public Action {
public:
    void Act(Caster, const Characters&, const Visitors&) override {}
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

}  // namespace KSkill

}  // namespace talvenor
