#pragma once

#include <memory>

#include "battle/actions/Burns.h"
#include "battle/actions/ForcedTargets.h"
#include "battle/actions/NormalAttackCounters.h"
#include "battle/actions/NormalAttackEffects.h"
#include "battle/actions/NormalAttackHooks.h"
#include "battle/actions/ProjectileAction.h"
#include "battle/actions/ShieldActions.h"
#include "battle/actions/SubAction.h"
#include "battle/actions/Trackers.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/EffectOnNormalAttack.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacter.h"
#include "battle/units/UnitValues.h"
#include "battle/values/CCValueType.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/BossAbilities.h"
#include "heroes/abilities/HeroAbility.h"
#include "spare/skills/SubActionCopies.h"

namespace talvenor {

/// Changes the kind of damage that its targets' normal attacks do, and increases it.
class ConvertNormalAttackDamageToMagical : public KSkill::Action {
public:
    DamageType dmgTypeConvertTo{};
    FlatValue percentIncreaseDamaged;  // 0.2 is 20%

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override { hooked_.Clear(this); }

private:
    void ConvertDamaged(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack);
    UnitHook<&BaseCharacter::OnNormalAttackWhenDo, &ConvertNormalAttackDamageToMagical::ConvertDamaged>
        hooked_;
    Ref<ICharacter> casterCaching_;
};

/// Lets each normal attack of its targets strike all units that a rule finds. Meant for bosses.
class EmpoweredBasicttack : public KSkill::Action {
public:
    Ref<TargetBehaviour> Finder;
    std::shared_ptr<VFXSettings> EffectAttack;
    std::string EffectHitname;                      // in place of the boss's own
    std::string SfxAttack = "SFX_Boss_{0}_Attack";  // {0} is the boss's id
    std::string SfxHit = "SFX_Boss_{0}_Attack_Hit";

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void SuccubusBossAttack(BaseController& controller, const BasicAttack& attack);
    void Release(const Ref<ICharacter>& unit);
    Characters caching_, found_;
};

namespace KSkill {

/// Makes every n-th normal attack of its targets critical.
class CriticalNormalAttack : public NormalAttackCounter {
public:
    std::shared_ptr<VFXSettings> _VFXAtCaster;
    void Reset() override { hooked_.Clear(this); }

protected:
    void Hook(const Ref<ICharacter>& target) override { hooked_.Add(this, target); }
    void Unhook(const Ref<ICharacter>& target) override { hooked_.Remove(this, target); }

private:
    bool OnCritical(Hero attacker);
    UnitHook<&BaseCharacter::OnCriticalNormalAttack, &CriticalNormalAttack::OnCritical> hooked_;
};

/// Gives its targets an effect that they put on themselves by their normal attacks. Never takes it back.
class EffectOnTakeNormalAttack : public Action {
public:
    EffectOnNormalAttack::Effect effect;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// When a normal attack of its targets hits, starts a group of lasting actions.
class DoSubWhenNormalAttack : public ActionOverTime {
public:
    bool IsResetWhenEndSkill = false;
    talvenor::KSkill::SubActionOT SubActionOT;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

protected:
    void CopyParts() override { SubActionOT.CopySubActions(); }

private:
    void AttackData(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& target);
    UnitHook<&BaseCharacter::OnCreatedNormalAttackData, &DoSubWhenNormalAttack::AttackData> hooked_;
    SubActionCopies copies_;
    Characters tracked_;
    Ref<IAbilityExecuter> caster_;
};

/// Changes the rule by which its targets choose whom they attack.
class ChangeFindTargetBehaviour : public Action {
public:
    FindTargetType type{};

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    Characters caching_;
};

}  // namespace KSkill

}  // namespace talvenor
