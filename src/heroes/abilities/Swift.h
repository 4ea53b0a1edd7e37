#pragma once

#include "battle/actions/NormalAttackEffects.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

class Material;

/// Shakes off every curse as soon as it is ready, whatever kept him from using it.
class SwiftUltimate : public UltimateSkill {
public:
    using Skill::RequestUseSkill;
    void RequestUseSkill(const Ref<talvenor::SkillController>& controller) override;
};

/// For a while he is fast and strong, and nothing stops, moves or weakens him. No fury comes meanwhile.
class SwiftUltimateAbility : public BodilyAbility, public IAbilityTag {
public:
    TimerValue Duration;
    std::shared_ptr<Material> materialToChange;
    float Immortal = 0;  // above 0: he can't fall
    float PercentAttack = 0, PercentAttackSpeed = 100;
    float PercentStun = 0, TimeStun = 0;  // of his normal attacks

    AbilityTag A_Tag() const override { return AbilityTag::SwiftUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void SetEffect();
    int DontReiveMana(int) { return 0; }

    float time_ = 0;
    float current_ = 0;
    std::shared_ptr<StunOnHit> effect_;
    Placed<HardState> states_;
    UnitHook<&CCharacter::PrevExecuteManaChange, &SwiftUltimateAbility::DontReiveMana> furious_;
};

}  // namespace talvenor
