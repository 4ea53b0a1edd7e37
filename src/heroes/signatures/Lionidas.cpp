#include "heroes/abilities/Lionidas.h"

#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Makes Lionidas tougher and stronger for a while whenever he attacks another enemy with little HP left.
class LionidasSign0 : public BaseSignature {
public:
    float percentReduceDamage = 0, percentAttackBonus = 0;
    bool isBuffImmune = false;
    float buffDuration = 0;
    std::shared_ptr<VFXSettings> shieldVfxSettings;

    void TurnOffVFX() override { TurnOff(shieldVfxSettings); }

protected:
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        if (auto* hunt = dynamic_cast<LionidasAbility1*>(&ability))
            Follow<&LionidasSign0::OnAbility1NewTargetFound>(hunt->OnNewTargetFound, this);
    }

private:
    void OnAbility1NewTargetFound() {
        if (percentReduceDamage != 0)
            GiveFor(buffDuration, Owner_, Stat::DamageReduction, 0, percentReduceDamage);
        if (percentAttackBonus != 0) GiveFor(buffDuration, Owner_, Stat::AttackDamage, percentAttackBonus);
        if (isBuffImmune) Owner_->DoImmune(MakePooled<CCValueTimer>(buffDuration), this);
        TurnOffVFX();
        SpawnOn(shieldVfxSettings, Owner_);
    }
};

DESCRIBE(LionidasSign0,
         MEMBERS(percentReduceDamage, percentAttackBonus, isBuffImmune, buffDuration, shieldVfxSettings));

}  // namespace talvenor
