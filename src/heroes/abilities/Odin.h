#pragma once

#include "battle/actions/DamageActions.h"

namespace talvenor {

/// Strikes the targets one after the other, each blow harder than the one before. Does nothing against the
/// world boss.
class OdinUltimate : public KSkill::DoCreateDamage {
public:
    bool IsMultiHit = false;          // struck units go to the end of the line again
    float PercentDamageIncrease = 0;  // added by each earlier blow: 0.2 is 20%
    int MaxHit = 5;
    std::shared_ptr<VFXSettings> signatureEffectAtTarget;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                  const Visitors& extra) override;
    void CreateDamage(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;

private:
    Characters line_;   // the units that wait for a blow
    Characters known_;  // all units that have ever been in the line
};

/// For Odin's signature item: the ultimate hurts healthy units more, and its damage heals him.
class OdinUltimateDamageNormmalize : public ExtraNormalize {
public:
    float minPercentHpAffected = 100;
    Ref<ICharacter> Owner_;
    bool isTriggered = false;  // whether the unit that was struck last was healthy

    OdinUltimateDamageNormmalize() = default;
    OdinUltimateDamageNormmalize(const Ref<ICharacter>& owner, float minPercentHp, float extraPercent)
        : minPercentHpAffected(minPercentHp), Owner_(owner) {
        factor = 1 + extraPercent / 100;
        normalizeTime = 1;
    }
    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) override;
};

}  // namespace talvenor
