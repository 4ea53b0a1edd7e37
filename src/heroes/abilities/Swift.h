#pragma once

#include "battle/actions/NormalAttackEffects.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

class Material;

/// Swift's ultimate. As soon as it is ready, it ends stuns and similar effects, because they could keep him
/// from using it.
class SwiftUltimate : public UltimateSkill {
public:
    using Skill::RequestUseSkill;
    void RequestUseSkill(const Ref<talvenor::SkillController>& controller) override;
};

/// Makes Swift fast and strong for a while. He can't be stopped or moved meanwhile, and resists some debuffs.
/// Hits give him no fury meanwhile.
class SwiftUltimateAbility : public AbilityUntilDeath, public IAbilityTag {
public:
    TimerValue Duration;
    std::shared_ptr<Material> materialToChange;
    float Immortal = 0;  // if this is above 0, he is immortal meanwhile
    float PercentAttack = 0, PercentAttackSpeed = 100;
    float PercentStun = 0, TimeStun = 0;  // the chance and duration of stuns by his normal attacks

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
    AppliedTokens<HardState> states_;
    UnitHook<&CCharacter::PrevExecuteManaChange, &SwiftUltimateAbility::DontReiveMana> withoutFuryGain_;
};

}  // namespace talvenor
