#pragma once

#include <functional>
#include <memory>

#include "battle/actions/BuffActions.h"
#include "battle/actions/TeleportAction.h"
#include "battle/units/BasicAttackAction.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// A melee attack that deals more damage and reports its victim.
class DorividaEmpowerAttack : public MeleeAttack {
public:
    float PercentDamaged = 0.5f;  // extra damage: 0.5 is 50%
    std::function<void(const Ref<IDamagedAble>&, const BasicAttack&)> CallBack_;

    void DoAttack(const Ref<IDamagedAble>& target, const BasicAttack& attack) override;
};

/// Strengthens Dorivida's next blow. It also hits the enemies around him, and may silence its victim.
class DorividaAbility1 : public HeroAbility {
public:
    Ref<TargetBehaviour> AOE;
    Ref<KSkill::Action> Damaged;  // done to the other enemies around him
    std::shared_ptr<VFXSettings> VFXAtSpec;
    float PercentDamaged = 0.5f;  // extra damage: 0.5 is 50%
    float SilientTime = 0;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;

private:
    void Splash(const Ref<IDamagedAble>& victim);
};

/// Silences some enemies, and lets Dorivida leap at an enemy.
class DorividaUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    Ref<TargetBehaviour> silentGenusTerm;
    Ref<KSkill::BuffHardCC> ultSilentConfig;
    Ref<KSkill::FlyAction> flyToTargetConfig;
    std::shared_ptr<VFXSettings> dorividaTrailVfxSettings;

    AbilityTag A_Tag() const override { return AbilityTag::DorividaUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
};

/// For Dorivida's signature item: each hit of the ultimate lowers the victim's defence.
class DorividaUltimateDamageNormalize : public ExtraNormalize {
public:
    Ref<Object> dorividaSign0;
    float percentReduceDefense = 0;

    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) override;
};

}  // namespace talvenor
