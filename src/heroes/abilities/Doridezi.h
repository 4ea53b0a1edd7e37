#pragma once

#include <memory>
#include <string>

#include "battle/actions/Debuff.h"
#include "battle/actions/FrostAction.h"
#include "battle/actions/NormalAttackEffects.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/targeting/InsideShape.h"
#include "heroes/abilities/HeroAbility.h"
#include "heroes/abilities/Pulse.h"

namespace talvenor {

/// A blizzard that slows and hurts the enemies in it. At its end it freezes the enemies that are still
/// inside. They may stay slow for a while after they have thawed.
class DorideziUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    Ref<PrevFindPositionToPerform> FindPoint_;
    Ref<TargetBehaviour> Zone_;
    float Duration = 0, Interval = 1;
    Ref<KSkill::Action> Damaged_;
    float StunTime = 0;
    float SlowPercent = 0;                   // for enemies that come in
    float TimeBonusSlow = 0, SlowBonus = 0;  // after they have thawed
    std::shared_ptr<VFXSettings> VfxOnTarget_, VfxZone_, VfxExplosion_, VfxFrozen_;
    std::string ShakeName = "DorideziUltimate";

    Event<void(DorideziUltimateAbility&, const Characters&)> OnDealDameToTargets;

    AbilityTag A_Tag() const override { return AbilityTag::DorideziUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void Clear() override { TurnOff(VfxOnTarget_, VfxZone_, VfxExplosion_, VfxFrozen_); }

private:
    void IntoZone(const Ref<IAbilityExecuter>&, const Characters& units, const Visitors&);
    void MoveOutZone(const Ref<IAbilityExecuter>&, const Characters& units, const Visitors&);
    void InZone(const Ref<IAbilityExecuter>&, const Characters& units, const Visitors& extra);
    void Explode();

    InsideShape Shape_;
    Vector3 Position_{0};
    float CurrentTime_ = 0, sampledAt_ = 0;
    Pulse pulse_;
    PooledMap<Ref<ICharacter>, Debuff::Data> slowed_;
};

/// Puts frost on enemies that Doridezi hits with blows or skills.
class DorideziAbility1 : public HeroAbility {
public:
    Ref<KSkill::GiveEffectOnNormalAttack> effectOnNormalAttackConfig;
    Ref<KSkill::ActionReceiveFromAnotherAbility> actionFromAnotherAbilityConfig;
    Ref<KSkill::FrostAction> frostActionConfig;  // used by his signature item

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
};

}  // namespace talvenor
