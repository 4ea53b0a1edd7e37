#include "battle/actions/ChangeMaterials.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Each of QQTrox's first ultimates makes him stronger for the rest of the battle, and immune for a moment.
class QQTroxSign0 : public LastingSign {
public:
    int maxUsageCount = 0;
    float attackRatingBuffPercent = 0, lifeLeechBuffFlatValue = 0;  // for each of these ultimates
    float immuneBuffDuration = 0;
    Ref<KSkill::ChangeMaterials> changeMaterialsConfig;

    void Initialize(AbilityController&) override {
        attack_ = Give(Owner_, Stat::AttackDamage, 0, 0, Kind::Buff);
        leech_ = Give(Owner_, Stat::LifeLeech, 0, 0, Kind::Buff);
    }

protected:
    void SkillUsed(Skill& skill) override {
        if (!IsUltimate(skill) || uses_ >= maxUsageCount) return;
        ++uses_;
        Owner_->DoImmune(MakePooled<CCValueTimer>(immuneBuffDuration), this);
        Owner_->DoCantChangedPosition(MakePooled<CCValueTimer>(immuneBuffDuration), this);
        attack_->percent = attackRatingBuffPercent * static_cast<float>(uses_);
        leech_->flatValue = lifeLeechBuffFlatValue * static_cast<float>(uses_);
        if (!changeMaterialsConfig) return;
        changeMaterialsConfig->TimeExists = immuneBuffDuration;
        Start(changeMaterialsConfig, {Owner_});
    }

private:
    SoftToken attack_, leech_;
    int uses_ = 0;
};

DESCRIBE(QQTroxSign0,
         MEMBERS(maxUsageCount, attackRatingBuffPercent, lifeLeechBuffFlatValue, immuneBuffDuration,
                 changeMaterialsConfig));

}  // namespace talvenor
