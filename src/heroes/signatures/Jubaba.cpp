#include "heroes/abilities/Jubaba.h"

#include <algorithm>
#include <memory>

#include "battle/actions/NormalAttackHooks.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/TargetRules.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Enemies that Jubaba hexes lose attack damage to his strongest ally. At higher levels they also take a part
/// of the damage that he receives, and his wards shoot at more enemies.
class JubabaSign0 : public BaseSignature {
public:
    float percentAttackTransfer = 0;  // percent of a hexed enemy's base attack
    float percentAllyAttackCap = 0;   // the most that an ally gains, in percent of its own base attack
    int percentHex = 0;               // replaces the chance of his first skill; 0: unchanged
    bool isSign20 = false;
    float percentDameTransferToHexTarget = 0;
    bool isSign30 = false;
    int totalWardExtraAttack = 0;
    FlatValue percentDamageWardExtraAttack;
    Ref<ExtraNormalAttack> extraNormalAttackConfig;
    std::shared_ptr<VFXSettings> FX_TransferDamgaged;

    void Initialize(AbilityController&) override {
        if (isSign20) Owner_->OnCalculateDamageBeforeDecrease.Add<&JubabaSign0::ShareDamage>(this);
        if (!isSign30 || !extraNormalAttackConfig) return;
        extraNormalAttackConfig->Amount = totalWardExtraAttack;
        extraNormalAttackConfig->percentDamaed = percentDamageWardExtraAttack.value_ / 100;
        // Finds one enemy more, because the rule also finds the ward's normal target.
        extraNormalAttackConfig->Finded = CopyForBattle(extraNormalAttackConfig->Finded);
        if (const auto rule = extraNormalAttackConfig->Finded.As<KSkill::UnitTerm>())
            rule->Amount = totalWardExtraAttack + 1;
    }
    void DoUpdate(AbilityController&, float) override {
        if (hexed_.empty()) return;
        std::erase_if(
            hexed_, [](const Ref<ICharacter>& unit) { return !unit || unit->IsDied() || !unit->IsHexed(); });
        if (hexed_.empty() && isSign20) TakeBack(Owner_, Stat::DamageReduction);
    }
    void Exit(AbilityController& controller) override {
        if (extraNormalAttackConfig) extraNormalAttackConfig->Reset();
        BaseSignature::Exit(controller);
    }
    void TurnOffVFX() override { TurnOff(FX_TransferDamgaged); }

protected:
    void BeforeAbility(AbilityController&, BaseAbility& ability) override {
        auto* wards = dynamic_cast<JubabaUltimateAbility*>(&ability);
        if (wards && isSign30) Follow<&JubabaSign0::OnWardSummoned>(wards->OnWardSummoned, this);
    }
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        auto* hops = dynamic_cast<JubabaAbility1*>(&ability);
        if (!hops) return;
        if (percentHex > 0) hops->PercentHex = percentHex;
        Follow<&JubabaSign0::OnEnemyHexed>(hops->OnEnemyHexed, this);
    }

private:
    void OnWardSummoned(const Ref<BaseCharacter>& ward) {
        if (extraNormalAttackConfig) extraNormalAttackConfig->Act(Owner_, {ward}, {});
    }
    void OnEnemyHexed(const Ref<ICharacter>& victim, const CCToken&) {
        if (!victim || victim->IsDied() || !victim->IsHexed()) return;  // the victim was immune
        if (std::ranges::find(hexed_, victim) == hexed_.end()) hexed_.push_back(victim);
        if (isSign20)
            GiveFor(TimerConstant::TIME_BATTLE, Owner_, Stat::DamageReduction, 0,
                    percentDameTransferToHexTarget);
        const float strength = OwnAttack(victim) * percentAttackTransfer / 100;
        const SoftToken loss = Give(victim, Stat::AttackDamage, 0, -strength, Kind::Debuff);
        if (loss->IsCompleted() || !victim->Changes(Stat::AttackDamage).IsExists(loss, this)) return;
        Ref<BaseCharacter> strongest = Owner_;
        for (const Ref<BaseCharacter>& unit : Heroes(Side::Mine))
            if (unit->IsAlive() && unit->AttackDamage() > strongest->AttackDamage()) strongest = unit;
        const float most = OwnAttack(strongest) * percentAllyAttackCap / 100;
        Give(strongest, Stat::AttackDamage, 0, std::clamp(strength, 0.0f, most), Kind::Buff);
    }
    static float OwnAttack(const Ref<ICharacter>& unit) {
        return static_cast<float>(unit->AttributeRef->baseAttr.atkDamage);
    }
    void ShareDamage(const Ref<ICharacter>&, int damage) {
        const Characters sharing = hexed_;
        const float share = percentDameTransferToHexTarget * static_cast<float>(damage) / 100 /
                            static_cast<float>(sharing.size());
        for (const Ref<ICharacter>& unit : sharing) {
            if (!Owner_ || !unit || !unit->IsHexed() || !unit->IsTargetable()) continue;
            SpawnAt(FX_TransferDamgaged, unit->Position());
            PassOn(unit, share);
        }
    }

    Characters hexed_;
};

DESCRIBE(JubabaSign0,
         MEMBERS(percentAttackTransfer, percentAllyAttackCap, percentHex, isSign20,
                 percentDameTransferToHexTarget, isSign30, totalWardExtraAttack, percentDamageWardExtraAttack,
                 extraNormalAttackConfig, FX_TransferDamgaged));

}  // namespace talvenor
