#include "battle/services/HealingSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Every blow that Jeath lands heals the ally with the least HP.
class JeathSign0 : public BaseSignature {
public:
    float PercentHealingBasedOnAttack = 0;  // a share of his attack damage
    float ExtraCritical = 0;                // extra heal of a critical blow: 0.5 is 50%
    float PercentHealingEfficient = 0;      // extra healing that the allies of MyForce receive
    Ref<TargetBehaviour> MyForce;           // the allies that receive more healing

    void Initialize(AbilityController&) override {
        Owner_->OnNormalAttackWhenHit.Add<&JeathSign0::Heal>(this);
        if (PercentHealingEfficient <= 0) return;
        for (const Ref<ICharacter>& ally : Find(MyForce))
            Give(ally, Stat::Healing, 0, PercentHealingEfficient, Kind::Buff);
    }

private:
    void Heal(const Ref<BaseCharacter>& jeath, const Ref<BaseCharacter>&, BasicAttackData& attack) {
        FinderCharacter::FindCharacters(jeath, RelationShip::Teamate, allies_);
        Ref<ICharacter> worst;  // the last ally if several have equally little HP
        for (const Ref<ICharacter>& ally : allies_)
            if (ally && ally != jeath && ally->IsAlive() && !ally->IsIgnored() &&
                (!worst || ally->CurrentHp() <= worst->CurrentHp()))
                worst = ally;
        if (!worst) return;
        const float amount = PercentHealingBasedOnAttack * jeath->AttackDamage();
        HealingSystem::Heal(jeath, {worst}, amount * (attack.isCritDmg ? 1 + ExtraCritical : 1), {}, 0);
    }
    Characters allies_;
};

DESCRIBE(JeathSign0, MEMBERS(PercentHealingBasedOnAttack, ExtraCritical, PercentHealingEfficient, MyForce));

}  // namespace talvenor
