// Nodes that react when a unit gets a buff, a debuff or crowd control.

#include "battle/services/HealingSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// A unit that gets a debuff or crowd control receives more healing for a while.
class ElderTreeEmergencyRescue : public ElderTreeNode, public IModifySoftCCTimer, public IModifyCCTimer {
public:
    float PercentAmpliHealing = 0, TimeIncreaseDuration = 0;
    float CooldownPerUnit = 0;
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits()) {
            unit->AddModifyCC(this);
            unit.As<BaseCharacter>()->AddModifier(this);
        }
    }
    void Modify(const Ref<Object>&, Unit unit, SoftToken& token) override {
        if (!token->IsBuff()) Rescue(unit);
    }
    void Modify(const Ref<Object>&, Unit unit, CCToken&) override { Rescue(unit); }

private:
    void Rescue(Unit unit) {
        if (IsResting(unit)) return;
        Rest(unit, CooldownPerUnit);
        unit->Give(Stat::Healing, MakePooled<BuffTimer_>(TimeIncreaseDuration, 0.0f, PercentAmpliHealing),
                   this);
        ShowAt(_Vfx, unit);
    }
};

/// An enemy that gets crowd control takes more damage for a while.
class ElderTreeDebilitation : public ElderTreeNode, public IModifyCCTimer {
public:
    float PercenIncreaseReceiveDamged = 0, TimeIncreaseDuration = 0;
    float CooldownPerUnit = 0;
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit enemy : Enemies()) enemy->AddModifyCC(this);
    }
    void Modify(const Ref<Object>&, Unit enemy, CCToken&) override {
        if (IsResting(enemy)) return;
        Rest(enemy, CooldownPerUnit);
        enemy->Give(Stat::DamageReduction,
                    MakePooled<DebuffTimer_>(TimeIncreaseDuration, 0.0f, -PercenIncreaseReceiveDamged), this);
        ShowAt(_Vfx, enemy);
    }
};

/// Enemies that get a buff or are healed may be stunned by it.
class ElderTreeCorruptedBlessing : public ElderTreeNode, public IModifySoftCCTimer, public IHealListen {
public:
    float ChanceStun = 0;  // 0.2 is 20%
    float StunTime = 0;
    float CooldownPerUnit = 0;  // seconds, for each source of buffs and heals
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit enemy : Enemies()) {
            enemy.As<BaseCharacter>()->AddModifier(this);
            HealingSystem::AddListener(enemy, this);
        }
    }
    void Modify(const Ref<Object>& source, Unit enemy, SoftToken& token) override {
        if (token->IsBuff() && token->TotalTime < TimerConstant::TIME_BATTLE) MayStun(source, enemy);
    }
    void Healing_(HealAmounts&, Unit healer, const Characters& healed, HealingValue, const Visitors&,
                  float) override {
        Answer(healer, healed);
    }
    void HealBasedOnAnotherHp_(HealAmounts&, Unit healer, const Characters& healed, HealingValue, EBuffHPType,
                               bool, const Visitors&, float) override {
        Answer(healer, healed);
    }

private:
    /// Stuns at most one of the healed units, trying the one with the least attack damage first.
    void Answer(Unit healer, Characters healed) {
        std::erase_if(healed, [](Unit unit) { return !unit; });
        FinderCharacter::Rank(
            healed, static_cast<int>(healed.size()),
            [](CCharacter& a, CCharacter& feeblest) { return a.AttackDamage() < feeblest.AttackDamage(); });
        for (Unit unit : healed)
            if (MayStun(healer, unit)) return;
    }
    /// Stuns the unit by chance, and returns whether it did. Starts the cooldown first, or else a buff that
    /// reacts to the stun would cause an endless loop.
    bool MayStun(const Ref<Object>& source, Unit unit) {
        if (IsResting(source) || !Random::Battle().Chance(100 * ChanceStun)) return false;
        Rest(source, CooldownPerUnit);
        Stun(unit, StunTime);
        ShowAt(_Vfx, unit);
        return true;
    }
};

DESCRIBE(ElderTreeEmergencyRescue, MEMBERS(PercentAmpliHealing, TimeIncreaseDuration, CooldownPerUnit, _Vfx));
DESCRIBE(ElderTreeDebilitation,
         MEMBERS(PercenIncreaseReceiveDamged, TimeIncreaseDuration, CooldownPerUnit, _Vfx));
DESCRIBE(ElderTreeCorruptedBlessing, MEMBERS(ChanceStun, StunTime, CooldownPerUnit, _Vfx));

}  // namespace talvenor
