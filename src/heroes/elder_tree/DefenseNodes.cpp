// Nodes that protect a unit that is attacked.

#include "battle/services/DamageListeners.h"
#include "battle/services/EvasionSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Transition.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Pooled.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// Gives a unit that dodges life leech and defence for a while. All units of the side share the cooldown.
class ElderTreeMantraOfStorm : public ElderTreeNode, public IEvaion {
public:
    SoftCCValueTimer LifeLeech, Defense;
    float Cooldown = 0;
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits()) EvasionSystem::Add(unit, this);
    }
    void Dodge(Unit, Unit unit, BasicAttackData&) override {
        if (IsResting(this)) return;
        Rest(this, Cooldown);
        unit->Give(Stat::LifeLeech, MakePooled<BuffConst_>(LifeLeech), this);
        unit->Give(Stat::Defense, MakePooled<BuffConst_>(Defense), this);
        ShowAt(_Vfx, unit);
    }
};

/// Weakens a hit that would take a large part of a unit's HP.
class ElderTreeTheProtectionoftheGod : public ElderTreeNode, public IHurt {
public:
    float PercentHpTrigger = 0, PercentDecreaseDamaged = 0;  // 0.2 is 20%
    float CooldownPerUnit = 0;
    Effect _VfxBlocked;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits()) ModifyDamageBeforMinusHp().AddVictimNotify(unit, this);
    }
    void Hurt_(Unit, Unit victim, DamagedHasVistior& hit) override {
        if (hit < victim->CurrentHp() * PercentHpTrigger || IsResting(victim)) return;
        Rest(victim, CooldownPerUnit);
        ShowAt(_VfxBlocked, victim);
        hit.value_ -= PercentDecreaseDamaged * hit;
    }
};

/// Runs an action on a unit when a hit is about to leave it with little HP, once for each unit.
class ElderTreeEmergencyEscape : public ElderTreeNode {
public:
    Ref<TargetBehaviour> _Term;  // the units that it protects
    Ref<KSkill::Action> Act;
    float HpPercentTrigger = 0;  // of the unit's HP after the hit
    RelativeValue _Relative{};

    void OnStartBattlePhase() override {
        actInGame_ = Prepare(Act);
        Characters watched;
        if (_Term) _Term->Func(this, Position(), watched);
        for (Unit unit : watched) unit->OnPrevCalculateHp.Add<&ElderTreeEmergencyEscape::OnDanger>(this);
    }

private:
    void OnDanger(Unit unit, int, int percentAfter) {
        if (!KSkillHelper::Result(static_cast<float>(percentAfter), HpPercentTrigger, _Relative)) return;
        unit->OnPrevCalculateHp.Remove<&ElderTreeEmergencyEscape::OnDanger>(this);
        if (actInGame_) actInGame_->Act(this, {unit}, {});
    }
    Ref<KSkill::Action> actInGame_;
};

DESCRIBE(ElderTreeMantraOfStorm, MEMBERS(LifeLeech, Defense, Cooldown, _Vfx));
DESCRIBE(ElderTreeTheProtectionoftheGod,
         MEMBERS(PercentHpTrigger, PercentDecreaseDamaged, CooldownPerUnit, _VfxBlocked));
DESCRIBE(ElderTreeEmergencyEscape, MEMBERS(_Term, Act, HpPercentTrigger, _Relative));

}  // namespace talvenor
