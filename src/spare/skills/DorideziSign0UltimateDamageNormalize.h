#pragma once

#include "battle/values/SkillValues.h"

namespace talvenor {

class BaseCharacter;

/// Once loaded, does extra damage to the first unit that a skill hits: a share of that unit's maximum HP,
/// up to a limit.
class DorideziSign0UltimateDamageNormalize : public ExtraNormalize {
public:
    void LoadData(const Ref<BaseCharacter>& owner, float percentTargetMaxHealthAsBonusDame,
                  float percentAttackDamageCap);
    float CalculateExtraWithData(const FlatValue&, const Ref<Object>& data) override { return Bite(data); }
    float CalculateExtraWithData(DamagedHasVistior&, const Ref<Object>& data) override { return Bite(data); }

private:
    float Bite(const Ref<Object>& data);

    Ref<BaseCharacter> Owner_;
    bool isFirstDealDame_ = false;
    float percentTargetMaxHealthAsBonusDame_ = 0, percentAttackDamageCap_ = 0;
};

}  // namespace talvenor
