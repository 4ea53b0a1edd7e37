#include <algorithm>

#include "battle/services/DamageListeners.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Turns a part of the damage that Ruvina deals into attack damage, and lowers the enemies' magic resistance.
class RuvinaSign0 : public BaseSignature, public IHurt {
public:
    float percentDameConvertToAttackDamage = 0;
    float percentAttackDamageBonusMax = 0;  // limit of this bonus, in percent of her attack at the start
    float percentReduceMagicResist = 0;

    void Initialize(AbilityController&) override {
        attack_ = Give(Owner_, Stat::AttackDamage, 0, 0, Kind::Buff);
        most_ = Owner_->AttackDamage() * percentAttackDamageBonusMax / 100;
        NotifyDamage().AddAttackNotify(Owner_, this);
        if (percentReduceMagicResist <= 0) return;
        for (const Ref<BaseCharacter>& enemy : Heroes(Side::Theirs))
            Give(enemy, Stat::MagicResist, 0, -percentReduceMagicResist, Kind::Debuff);
    }
    void Hurt_(const Ref<ICharacter>&, const Ref<ICharacter>&, DamagedHasVistior& damage) override {
        const float gain = damage * percentDameConvertToAttackDamage / 100;
        attack_->flatValue = std::clamp(attack_->flatValue + gain, 0.0f, most_);
    }

private:
    SoftToken attack_;
    float most_ = 0;
};

DESCRIBE(RuvinaSign0,
         MEMBERS(percentDameConvertToAttackDamage, percentAttackDamageBonusMax, percentReduceMagicResist));

}  // namespace talvenor
