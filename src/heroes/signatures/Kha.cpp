#include "heroes/abilities/Kha.h"

#include <algorithm>
#include <cmath>

#include "battle/services/HealingSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Heals Kha when his immortality is over, and makes him stronger the less HP he has.
class KhaSign0 : public BaseSignature {
public:
    float percentMaxHealthHeal = 0;
    float percentMissingHPForBonus = 0;  // the HP lost for each step of the bonuses
    float percentAttackDamageBonus = 0, percentCrititalRateBonus = 0;

    void Initialize(AbilityController&) override {
        if (percentAttackDamageBonus <= 0 || percentMissingHPForBonus <= 0) return;
        attack_ = Give(Owner_, Stat::AttackDamage, 0, 0, Kind::Buff);
        critical_ = Give(Owner_, Stat::CriticalRate, 0, 0, Kind::Buff);
        Owner_->OnChangeHPPercent.Add<&KhaSign0::OnChangeHPPercent>(this);
    }

protected:
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        if (dynamic_cast<KhaAbility1*>(&ability)) lastStand_ = &ability;
    }
    void SkillCompleted(Skill& skill) override {
        // The immortality isn't completed if it ends with the battle.
        if (!skill.ability.As<KhaAbility1>() || !lastStand_ || !lastStand_->IsCompleted()) return;
        lastStand_ = nullptr;
        const float heal = percentMaxHealthHeal * static_cast<float>(Owner_->MaxHP()) / 100;
        HealingSystem::Heal(Owner_, {Owner_}, heal, {}, 0);
    }

private:
    void OnChangeHPPercent(const Ref<ICharacter>&, float, float current) {
        const float steps = std::floor(100 - current) / percentMissingHPForBonus;
        attack_->percent = steps * percentAttackDamageBonus;
        critical_->flatValue = steps * std::max(0.0f, percentCrititalRateBonus);
    }

    SoftToken attack_, critical_;
    Ref<BaseAbility> lastStand_;
};

DESCRIBE(KhaSign0,
         MEMBERS(percentMaxHealthHeal, percentMissingHPForBonus, percentAttackDamageBonus,
                 percentCrititalRateBonus));

}  // namespace talvenor
