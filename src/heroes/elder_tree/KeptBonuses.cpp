// Bonuses that units keep for the whole battle, but whose size depends on who attacks whom.

#include <algorithm>

#include "battle/services/DamageListeners.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/TargetableSystem.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"
#include "foundation/Timer.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {
namespace {

constexpr float kTenSteps = 1.0f / 6;

SoftToken Nothing() { return MakePooled<BuffConst_>(TimerConstant::TIME_BATTLE, 0.0f, 0.0f); }

void Show(const Ref<SceneObject>& effect, bool isShown) {
    if (effect) effect->SetActive(isShown);
}

}  // namespace

// --- Bonuses that depend on how many enemies attack a unit, with blows or skills

class ElderTreeFocusBonus : public ElderTreeNode {
public:
    float Interval = kTenSteps;  // between two checks
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits()) {
            bonuses_.push_back({unit, Nothing(), ShowOn(_Vfx, unit)});
            Give(unit, bonuses_.back().token);
            UpdateBonus(bonuses_.back(), 0);
        }
        Timer::Follow<&ElderTreeFocusBonus::DoUpdate>(this);
    }
    void DoUpdate() {
        Timer::Rest<&ElderTreeFocusBonus::DoUpdate>(this, Timer::StepsIn(Interval) - 1);
        const TargetableSystem& targets = TargetableSystem::Instance();
        if (std::exchange(lastChangeCount_, targets.Changes()) == targets.Changes()) return;
        for (Bonus& bonus : bonuses_)
            if (bonus.unit) UpdateBonus(bonus, targets.CountBeTargeted(bonus.unit->UDID));
    }

protected:
    struct Bonus {
        Ref<ICharacter> unit;
        SoftToken token;
        Ref<SceneObject> effect;
    };
    virtual void Give(Unit unit, const SoftToken& token) = 0;
    virtual void UpdateBonus(Bonus& bonus, int attackers) = 0;

private:
    std::vector<Bonus> bonuses_;
    uint32_t lastChangeCount_ = 0;  // TargetableSystem::Changes at the last check
};

/// Gives a unit more defence the more enemies attack it.
class ElderTreeFocusedGuard : public ElderTreeFocusBonus {
public:
    float PercentDefense = 0;  // percent for each attacker
    int _AmountFocus = 0;      // fewer attackers than this have no effect

protected:
    void Give(Unit unit, const SoftToken& token) override { unit->Give(Stat::Defense, token, this); }
    void UpdateBonus(Bonus& bonus, int attackers) override {
        const bool isFocused = attackers >= _AmountFocus;
        bonus.token->percent = isFocused ? PercentDefense * static_cast<float>(attackers) : 0;
        Show(bonus.effect, !isFocused);
    }
};

/// Units that nobody attacks strike harder.
class ElderTreeStealthyApproach : public ElderTreeFocusBonus {
public:
    float PercentIncreaseAttack = 0;

protected:
    void Give(Unit unit, const SoftToken& token) override { unit->Give(Stat::AttackDamage, token, this); }
    void UpdateBonus(Bonus& bonus, int attackers) override {
        bonus.token->percent = attackers == 0 ? PercentIncreaseAttack : 0;
        Show(bonus.effect, attackers == 0);
    }
};

// --- Bonuses against the target that a unit attacks. A new target restarts the cooldown.

class ElderTreeTargetBonus : public ElderTreeNode, public IHurt {
public:
    float Cooldown = 0;
    float IntervalChecking = kTenSteps;
    Effect _Vfx;

    void OnStartBattlePhase() override {
        TargetableSystem::Instance().OnSwitchAttack_.Add<&ElderTreeTargetBonus::OnSwitch>(this);
        for (Unit unit : OwnUnits()) {
            NotifyDamage().AddAttackNotify(unit, this);
            bonuses_.push_back({unit, Nothing(), Nothing(), ShowOn(_Vfx, unit), {}});
            Give(bonuses_.back());
            Show(bonuses_.back().effect, false);
        }
        Timer::Follow<&ElderTreeTargetBonus::DoUpdate>(this);
    }
    void DoUpdate(float deltaTime) {
        sinceCheck_ += deltaTime;
        if (sinceCheck_ <= IntervalChecking) return;
        const float passed = std::exchange(sinceCheck_, 0.0f);
        for (Bonus& bonus : bonuses_) {
            bonus.pause.DoUpdate(passed);
            if (bonus.unit && bonus.pause.IsCompleted()) Recheck(bonus);
        }
    }
    void Hurt_(Unit attacker, Unit victim, DamagedHasVistior&) override {
        const auto bonus = std::ranges::find(bonuses_, attacker, &Bonus::unit);
        if (bonus != bonuses_.end() && attacker && victim) Strike(*bonus, *victim);
    }

protected:
    struct Bonus {
        Ref<ICharacter> unit;
        SoftToken attack, speed;
        Ref<SceneObject> effect;
        CCProgress pause;  // restarts when the unit turns to another target

        void Set(float attackPercent, float speedPercent, bool isShown) const {
            attack->percent = attackPercent;
            speed->percent = speedPercent;
            Show(effect, isShown);
        }
    };
    virtual void Give(Bonus& bonus) { bonus.unit->Give(Stat::AttackDamage, bonus.attack, this); }
    /// Called when the unit is about to hurt a victim.
    virtual void Strike(Bonus& bonus, const CCharacter& victim) = 0;
    virtual void Recheck(Bonus&) {}

private:
    void OnSwitch(int attacker, int previous, int next) {
        if (attacker == -1 || previous == -1 || next == -1) return;
        for (Bonus& bonus : bonuses_) {
            if (!bonus.unit || bonus.unit->UDID != attacker) continue;
            bonus.Set(0, 0, false);
            bonus.pause = {.TotalTime = Cooldown};
        }
    }
    std::vector<Bonus> bonuses_;
    float sinceCheck_ = 0;
};

/// Makes a unit strike harder, depending on its own HP and that of its target.
class ElderTreeHarmonyOfLife : public ElderTreeTargetBonus {
public:
    float MaxPercent = 0, MinPercent = 0;  // 0.2 is 20%

protected:
    // Strike and Recheck calculate different ratios, and the latest one counts.
    void Strike(Bonus& bonus, const CCharacter&) override {
        if (!bonus.pause.IsCompleted()) return;
        Show(bonus.effect, true);
        if (const Ref<ICharacter> target = TargetOf(bonus.unit))
            Set(bonus, bonus.unit->CurrentHp() / (target->CurrentHp() + 0.1f));
    }
    void Recheck(Bonus& bonus) override {
        if (const Ref<ICharacter> target = TargetOf(bonus.unit))
            Set(bonus, (target->CurrentHp() - bonus.unit->CurrentHp()) / (target->CurrentHp() + 0.1f));
    }

private:
    static Ref<ICharacter> TargetOf(Unit unit) {
        const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
        return hero ? hero->Controller().target() : nullptr;
    }
    void Set(const Bonus& bonus, float ratio) const {
        bonus.attack->percent = 100 * std::max(MinPercent, std::min(ratio, MaxPercent));
    }
};

/// Makes a unit faster and stronger while it goes on striking a target with little HP left.
class ElderTreeRuthlessChase : public ElderTreeTargetBonus {
public:
    float HpPercentTrigger = 0;
    int AttackSpeed = 0, AttackDamaged = 0;  // percent

protected:
    void Give(Bonus& bonus) override {
        ElderTreeTargetBonus::Give(bonus);
        bonus.unit->Give(Stat::AttackSpeed, bonus.speed, this);
    }
    void Strike(Bonus& bonus, const CCharacter& victim) override {
        if (victim.CurrentHpPercent() > HpPercentTrigger) {
            bonus.Set(0, 0, false);
        } else if (bonus.pause.IsCompleted()) {
            bonus.Set(static_cast<float>(AttackDamaged), static_cast<float>(AttackSpeed), true);
        }
    }
};

DESCRIBE(ElderTreeFocusBonus, MEMBERS(Interval, _Vfx));
DESCRIBE(ElderTreeFocusedGuard, Extends<ElderTreeFocusBonus>(), MEMBERS(PercentDefense, _AmountFocus));
DESCRIBE(ElderTreeStealthyApproach, Extends<ElderTreeFocusBonus>(), MEMBERS(PercentIncreaseAttack));
DESCRIBE(ElderTreeTargetBonus, MEMBERS(Cooldown, IntervalChecking, _Vfx));
DESCRIBE(ElderTreeHarmonyOfLife, Extends<ElderTreeTargetBonus>(), MEMBERS(MaxPercent, MinPercent));
DESCRIBE(ElderTreeRuthlessChase, Extends<ElderTreeTargetBonus>(),
         MEMBERS(HpPercentTrigger, AttackSpeed, AttackDamaged));

}  // namespace talvenor
