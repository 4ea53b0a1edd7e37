// Nodes that heal, or react to healing.

#include <algorithm>

#include "battle/services/HealingSystem.h"
#include "battle/services/LifeLeechSystem.h"
#include "battle/services/RecoverySystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Transition.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Pooled.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// Passes a part of the largest heal on to other units.
class ElderTreeGiftofSharing : public ElderTreeNode, public IHealListen {
public:
    Ref<TargetBehaviour> Term;  // the units that get it
    float PercentHealing = 0;   // the share that is passed on
    float CooldownTime = 0;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits()) HealingSystem::AddListener(unit, this);
    }
    void Healing_(HealAmounts& amounts, Unit, const Characters&, HealingValue, const Visitors&,
                  float) override {
        if (!amounts.empty()) Share(*std::ranges::max_element(amounts), true);
    }
    /// Uses the largest amount. Amounts by which the healer has healed itself don't count, except for the
    /// first one.
    void HealBasedOnAnotherHp_(HealAmounts& amounts, Unit healer, const Characters& healed, HealingValue,
                               EBuffHPType, bool, const Visitors&, float) override {
        if (amounts.empty()) return;
        float largest = amounts[0];
        for (size_t i = 1; i < std::min(amounts.size(), healed.size()); ++i)
            if (healed[i] != healer) largest = std::max(largest, amounts[i]);
        Share(largest, false);
    }

private:
    void Share(float amount, bool weakestFirst) {
        if (IsResting(this) || !Term) return;
        Characters units;
        Term->Func(this, Position(), units);
        if (units.empty()) return;
        if (weakestFirst)
            FinderCharacter::Rank(
                units, static_cast<int>(units.size()),
                [](CCharacter& a, CCharacter& weakest) { return a.CurrentHp() < weakest.CurrentHp(); });
        Rest(this, CooldownTime);
        for (Unit unit : units) unit->ReceiveBuffHP(amount * PercentHealing, 0);
    }
};

/// A unit that dies heals the remaining ones.
class ElderTreeLastGift : public ElderTreeNode {
public:
    float PercenMaxHpHealing = 0;  // the share of the dead unit's maximum HP that each gets
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits()) unit->OnRealDead.Add<&ElderTreeLastGift::OnDeath>(this);
    }

private:
    void OnDeath(Unit dead) {
        const float hp = PercenMaxHpHealing * static_cast<float>(dead->MaxHP());
        for (Unit unit : OwnUnits()) {
            unit->ReceiveBuffHP(hp, 0);
            ShowAt(_Vfx, unit);
        }
    }
};

/// Makes a unit stronger the first time that it restores its own HP.
class ElderTreeMantraofBlood : public ElderTreeNode, public IRecovery, public ILeech, public IHealListen {
public:
    SoftCCValueTimer AttackIncrease, MaxHpIncrease;
    Effect _Vfx;

    void OnStartBattlePhase() override {
        waiting_ = OwnUnits();
        for (Unit unit : waiting_) {
            RecoverySystem::Add(unit, this);
            LifeLeechSystem::Add(unit, this);
            HealingSystem::AddListener(unit, this);
        }
    }
    void Recovery_(Unit unit, HealingValue& value) override { Answer(unit, value); }
    void Leech_(Unit unit, Unit, HealingValue& value) override { Answer(unit, value); }
    void Healing_(HealAmounts&, Unit healer, const Characters& healed, HealingValue value, const Visitors&,
                  float) override {
        if (std::ranges::find(healed, healer) != healed.end()) Answer(healer, value);
    }
    void HealBasedOnAnotherHp_(HealAmounts&, Unit healer, const Characters& healed, HealingValue value,
                               EBuffHPType, bool, const Visitors&, float) override {
        if (std::ranges::find(healed, healer) != healed.end()) Answer(healer, value);
    }

private:
    void Answer(Ref<ICharacter> unit, float amount) {
        if (amount <= 0 || std::erase(waiting_, unit) == 0) return;
        RecoverySystem::Remove(unit, this);
        LifeLeechSystem::Remove(unit, this);
        HealingSystem::RemoveListener(unit, this);
        unit->Give(Stat::AttackDamage, MakePooled<BuffTimer_>(AttackIncrease), this);
        const int health = unit->MaxHP();
        unit->Give(Stat::MaxHP, MakePooled<BuffTimer_>(MaxHpIncrease), this);
        Grow(unit, health);
        ShowOn(_Vfx, unit);
    }
    Characters waiting_;
};

/// Lets a unit recover HP for a while, the first time that it has little HP left.
class ElderTreeSteelYourself : public ElderTreeNode {
public:
    float HpPercentTrigger = 0;
    RelativeValue _Relative{};
    float PercentRecoveryBasedOnMaxHp = 0;  // the share of its maximum HP that is healed each second
    float Duration = 0;
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits()) unit->OnChangeHPPercent.Add<&ElderTreeSteelYourself::OnHpChanged>(this);
    }

private:
    void OnHpChanged(Unit unit, float, float) {
        if (!KSkillHelper::Result(unit->CurrentHpPercent(), HpPercentTrigger, _Relative)) return;
        unit->OnChangeHPPercent.Remove<&ElderTreeSteelYourself::OnHpChanged>(this);
        unit->Give(Stat::RecoveryOfMaxHP, MakePooled<BuffConst_>(Duration, 0.0f, PercentRecoveryBasedOnMaxHp),
                   this);
        ShowOn(_Vfx, unit);
    }
};

DESCRIBE(ElderTreeGiftofSharing, MEMBERS(Term, PercentHealing, CooldownTime));
DESCRIBE(ElderTreeLastGift, MEMBERS(PercenMaxHpHealing, _Vfx));
DESCRIBE(ElderTreeMantraofBlood, MEMBERS(AttackIncrease, MaxHpIncrease, _Vfx));
DESCRIBE(ElderTreeSteelYourself,
         MEMBERS(HpPercentTrigger, _Relative, PercentRecoveryBasedOnMaxHp, Duration, _Vfx));

}  // namespace talvenor
