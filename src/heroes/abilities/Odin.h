#pragma once

#include "battle/actions/DamageActions.h"

namespace talvenor {

/// Strikes his targets one after the other, each blow harder than the one before. The world boss is above
/// that.
class OdinUltimate : public KSkill::DoCreateDamage {
public:
    bool IsMultiHit = false;          // whoever was struck stands in line again
    float PercentDamageIncrease = 0;  // a share, for each earlier blow
    int MaxHit = 5;
    std::shared_ptr<VFXSettings> signatureEffectAtTarget;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                  const Visitors& extra) override;
    void CreateDamage(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;

private:
    Characters line_;   // who waits for a blow
    Characters known_;  // everybody who ever stood in it
};

/// His signature's: hurts the healthy more, and heals him by all his ultimate does.
class OdinUltimateDamageNormmalize : public ExtraNormalize {
public:
    float minPercentHpAffected = 100;
    Ref<ICharacter> Owner_;
    bool isTriggered = false;  // by the unit that was struck last

    OdinUltimateDamageNormmalize() = default;
    OdinUltimateDamageNormmalize(const Ref<ICharacter>& owner, float minPercentHp, float extraPercent)
        : minPercentHpAffected(minPercentHp), Owner_(owner) {
        factor = 1 + extraPercent / 100;
        normalizeTime = 1;
    }
    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) override;
};

}  // namespace talvenor
