#include "heroes/abilities/Sonata.h"

#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Units that Sonata revives get her blessing again, and fight better for a while.
class SonataSign0 : public BaseSignature, public ISonata {
public:
    SoftCCValueTimer Healing_;          // a share of the missing HP, each second
    SoftCCValueTimer DecreaseDamaged_;  // in percent
    SoftCCValueTimer AttackIncrease_;

    void Resurrects(const Ref<ICharacter>& caster, const Ref<BaseCharacter>& unit, Vector2Int) override {
        if (caster != Owner_ || !unit) return;
        if (hymn_) hymn_->Setup(unit);
        if (Healing_.flatValue > 0) Lend(unit, Stat::RecoveryOfMissingHP, Healing_);
        if (DecreaseDamaged_.flatValue > 0) Lend(unit, Stat::DamageReduction, DecreaseDamaged_);
        if (AttackIncrease_.percent > 0) Lend(unit, Stat::AttackDamage, AttackIncrease_);
    }

protected:
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        if (auto* hymn = dynamic_cast<SonataAbility1*>(&ability)) hymn_ = hymn;
    }

private:
    void Lend(Unit unit, Stat stat, const SoftCCValueTimer& change) {
        Give(unit, stat, change.percent, change.flatValue, Kind::Buff, change.TotalTime);
    }
    Ref<SonataAbility1> hymn_;
};

DESCRIBE(SonataSign0, Member<&Self::Healing_>("_Healing"), Member<&Self::DecreaseDamaged_>("_DecreaseDamaged"),
         Member<&Self::AttackIncrease_>("_AttackIncrease"));

}  // namespace talvenor
