#include <memory>

#include "battle/actions/NormalAttackHooks.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "engine/math/Random.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Tidus's blows may also hit the units around the victim, and weaken them.
class TidusSign0 : public BaseSignature {
public:
    float aoePercentPerform = 0;  // the chance, in percent
    float aoeRangeAroundTarget = 1, aoePercentAttackDamage = 0;
    bool aoeIsReduceTargetDamage = false;
    float aoePercentRecduceTargetDamage = 0, aoeDurationReduceAttackDamage = 0;
    bool aoeIsApplyHitEffect = false;
    Ref<CreateInstanceBasicAttackData> aoeBasicAttackDataConfig;
    std::shared_ptr<VFXSettings> aoeHitVfxSettings;

    void Initialize(AbilityController&) override {
        if (!aoeBasicAttackDataConfig) return Completed();
        aoeBasicAttackDataConfig->PercentDamaged = aoePercentAttackDamage / 100;
        aoeBasicAttackDataConfig->IsApplyHitEffect = aoeIsApplyHitEffect;
        Owner_->OnNormalAttackWhenHit.Add<&TidusSign0::OnNormalAttackHit>(this);
    }
    void TurnOffVFX() override { TurnOff(aoeHitVfxSettings); }

private:
    void OnNormalAttackHit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData&) {
        if (aoePercentPerform < static_cast<float>(Random::Battle().Int(1, 101))) return;
        Characters near;
        FinderCharacter::FindDontIgnoreUnTargetable(Owner_, victim->Position(), aoeRangeAroundTarget,
                                                    RelationShip::Enemies, near);
        std::erase(near, Ref<ICharacter>(victim));
        TurnOffVFX();
        SpawnAt(aoeHitVfxSettings, victim->Position());
        aoeBasicAttackDataConfig->Act(Owner_, near, {});
        if (!aoeIsReduceTargetDamage) return;
        for (const Ref<ICharacter>& unit : near)
            if (unit && unit->IsAlive())
                GiveFor(aoeDurationReduceAttackDamage, unit, Stat::DamageDealt, 0,
                        -aoePercentRecduceTargetDamage, Kind::Debuff);
    }
};

DESCRIBE(TidusSign0,
         MEMBERS(aoePercentPerform, aoeRangeAroundTarget, aoePercentAttackDamage, aoeIsReduceTargetDamage,
                 aoePercentRecduceTargetDamage, aoeDurationReduceAttackDamage, aoeIsApplyHitEffect,
                 aoeBasicAttackDataConfig, aoeHitVfxSettings));

}  // namespace talvenor
