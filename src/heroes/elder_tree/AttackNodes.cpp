// Nodes that add something to the hits of their side.

#include "battle/hud/HUDTextManager.h"
#include "battle/services/DamageListeners.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Transition.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// Gives blows a chance to stun.
class ElderTreeBluntStrike : public ElderTreeNode {
public:
    float PercentStunOnHit = 0;  // the chance at rank 1: 0.2 is 20%
    float TimeStun = 0;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits())
            unit.As<BaseCharacter>()->OnNormalAttackWhenHit.Add<&ElderTreeBluntStrike::OnHit>(this);
    }

private:
    void OnHit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData&) {
        const bool stuns = Random::Battle().Chance(100 * PercentStunOnHit * static_cast<float>(_Rank));
        if (stuns && victim) Stun(victim, TimeStun);
    }
};

/// Gives blows a chance to remove their victim's buffs.
class ElderTreeBlessRemover : public ElderTreeNode {
public:
    float PercentRemoveDebuff = 0;  // the chance at rank 1: 0.2 is 20%

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits())
            unit.As<BaseCharacter>()->OnNormalAttackHitted.Add<&ElderTreeBlessRemover::OnHitted>(this);
    }

private:
    void OnHitted(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData&,
                  const ResultDamaged&) {
        const bool strips = Random::Battle().Chance(100 * PercentRemoveDebuff * static_cast<float>(_Rank));
        if (strips && victim) victim->RemovePositiveEffect();
    }
};

/// Heals a unit that kills.
class ElderTreeAdrenalineRush : public ElderTreeNode {
public:
    float PercenMaxHpHealing = 0;  // the share of its maximum HP that is healed
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits()) unit->OnKill.Add<&ElderTreeAdrenalineRush::OnKill>(this);
    }

private:
    void OnKill(Unit killer, Unit) {
        ShowAt(_Vfx, killer);
        killer->JustReceiveHP(PercenMaxHpHealing * static_cast<float>(killer->MaxHP()));
    }
};

/// Gives a unit defence for a while when it hits a victim whose HP meets HpPercentTrigger.
class ElderTreeAggressiveDefense : public ElderTreeNode, public IHurt {
public:
    Ref<TargetBehaviour> _Term;                    // the units that can do this
    float PercentConvertAttackDamgeToDefense = 0;  // the defence, as a share of its attack damage
    float TimeExsistBuff = 0;
    float HpPercentTrigger = 0;  // of the victim's HP
    RelativeValue _Relative{};
    float CooldownTime = 0;  // seconds, for each unit
    Effect _Vfx;

    void OnStartBattlePhase() override {
        Characters watched;
        if (_Term) _Term->Func(this, Position(), watched);
        for (Unit unit : watched) NotifyDamage().AddAttackNotify(unit, this);
    }
    void Hurt_(Unit attacker, Unit victim, DamagedHasVistior&) override {
        if (!KSkillHelper::Result(victim->CurrentHpPercent(), HpPercentTrigger, _Relative)) return;
        if (IsResting(attacker)) return;
        Rest(attacker, CooldownTime);
        attacker->Give(Stat::Defense,
                       MakePooled<BuffConst_>(TimeExsistBuff, 0.0f,
                                              attacker->AttackDamage() * PercentConvertAttackDamgeToDefense),
                       this);
        ShowOn(_Vfx, attacker);
    }
};

/// Follows a critical hit with another strike. All units of the side share the cooldown.
class ElderTreeRelentlessStrike : public ElderTreeNode, public IHurt {
public:
    float PercentDamagedBasedOnAttack = 0;  // the strike's damage, as a share of the attack damage
    float Cooldown = 0;
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits()) NotifyDamage().AddAttackNotify(unit, this);
    }
    void Hurt_(Unit attacker, Unit victim, DamagedHasVistior& hit) override {
        if (!hit.IsCritical || IsResting(this) || victim->IsDied()) return;
        Rest(this, Cooldown);
        ShowAt(_Vfx, victim);
        const float amount = attacker->AttackDamage() * PercentDamagedBasedOnAttack;
        const ResultDamaged result = victim.As<BaseCharacter>()->OnTakeDamage(
            {.amount = amount, .type = hit.TypeOfDamaged, .attacker = attacker.As<BaseCharacter>()});
        HUDTextManager::SpawnHUD(result, victim->Position());
    }
};

DESCRIBE(ElderTreeBluntStrike, MEMBERS(PercentStunOnHit, TimeStun));
DESCRIBE(ElderTreeBlessRemover, MEMBERS(PercentRemoveDebuff));
DESCRIBE(ElderTreeAdrenalineRush, MEMBERS(PercenMaxHpHealing, _Vfx));
DESCRIBE(ElderTreeAggressiveDefense,
         MEMBERS(_Term, PercentConvertAttackDamgeToDefense, TimeExsistBuff, HpPercentTrigger, _Relative,
                 CooldownTime, _Vfx));
DESCRIBE(ElderTreeRelentlessStrike, MEMBERS(PercentDamagedBasedOnAttack, Cooldown, _Vfx));

}  // namespace talvenor
