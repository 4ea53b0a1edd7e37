#include "heroes/abilities/Dusk.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Raises Dusk's critical rate for a while each time his HP falls below a threshold. Enemies with his
/// javelins gain less fury. At the highest level, pulling out the javelins deals extra damage based on the
/// victim's maximum HP.
class DuskSign0 : public BaseSignature {
public:
    std::vector<int> hpPercentTriggerCrit;  // each threshold works once
    float percentCritBonus = 0, critBuffDuration = 0;
    std::shared_ptr<CharacterCustomEffectSettings> signatureBuffCustomEffect;
    float percentManaRegenReduce = 0;
    float percentTargetMaxHealthAsBonusDame = 0, percentAttackDamageCap = 0;  // cap in percent of his attack
    DuskSign30Ability1DamageNormalize ability1DamageNormalize;

    void Initialize(AbilityController&) override {
        std::ranges::sort(hpPercentTriggerCrit, std::greater());
        ability1DamageNormalize.EndNormalize();
        Owner_->OnChangeHPPercent.Add<&DuskSign0::Check>(this);
        Check();
    }
    void TurnOffVFX() override {
        if (signatureBuffCustomEffect) signatureBuffCustomEffect->ForceStopAll();
    }

protected:
    void AfterAbility(AbilityController& use, BaseAbility& ability) override;

private:
    void Check();
    void Pierced(Unit target);
    void Freed(Unit target) {
        const Ref<ICharacter> unit = target;
        std::erase_if(pierced_, [&](const auto& each) { return each.first == unit; });
        TakeBack(unit);
    }

    PooledList<std::pair<Ref<ICharacter>, SoftToken>> pierced_;
    float lasts_ = 0;  // seconds that a javelin stays
    size_t nextThreshold_ = 0;
};

void DuskSign0::Check() {
    for (; nextThreshold_ < hpPercentTriggerCrit.size(); ++nextThreshold_) {
        if (Owner_->CurrentHpPercent() >= static_cast<float>(hpPercentTriggerCrit[nextThreshold_])) return;
        TurnOffVFX();
        if (signatureBuffCustomEffect) signatureBuffCustomEffect->InitChange(Owner_->GetTransform());
        Give(Owner_, Stat::CriticalRate, 0, percentCritBonus, Kind::Buff, critBuffDuration);
    }
}

void DuskSign0::AfterAbility(AbilityController& use, BaseAbility& ability) {
    auto* javelins = dynamic_cast<DuskAbility1*>(&ability);
    if (!javelins || percentManaRegenReduce == 0) return;
    lasts_ = javelins->AcuityConfig.TotalTime;
    Follow<&DuskSign0::Pierced>(javelins->OnAddAcuityToTarget, this);
    Follow<&DuskSign0::Freed>(javelins->OnRemoveAcuityFromTarget, this);
    if (percentTargetMaxHealthAsBonusDame <= 0) return;
    ability1DamageNormalize.LoadData(Owner_, percentTargetMaxHealthAsBonusDame, percentAttackDamageCap);
    use.AddModifier(&ability1DamageNormalize);
}

void DuskSign0::Pierced(Unit target) {
    for (const auto& [unit, token] : pierced_)
        if (unit == target) return unit->Restart(token, this);
    pierced_.emplace_back(target,
                          Give(target, Stat::FuryGain, -percentManaRegenReduce, 0, Kind::Debuff, lasts_));
}

DESCRIBE(DuskSign30Ability1DamageNormalize, Extends<ExtraNormalize>());
DESCRIBE(DuskSign0,
         MEMBERS(hpPercentTriggerCrit, percentCritBonus, critBuffDuration, signatureBuffCustomEffect,
                 percentManaRegenReduce, percentTargetMaxHealthAsBonusDame, percentAttackDamageCap,
                 ability1DamageNormalize));

}  // namespace talvenor
