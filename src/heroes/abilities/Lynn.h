#pragma once

#include <string>

#include "battle/services/ViewUltimate.h"
#include "battle/skills/SkillTrigger.h"
#include "battle/targeting/BaseProjectile.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Fires whenever Lynn uses her ultimate.
class LynnAbility1 : public SkillTrigger {
public:
    void Init(Skill& skill) override;
    bool Decide(Skill&) override { return found_; }
    void Exit(Skill& skill) override;
    void SwitchCaster(Skill&, const Ref<CCharacter>&) override {}
    void Reset() override { found_ = false; }

private:
    void SkillUsed(const std::shared_ptr<Skill>& used);
    bool found_ = false;
};

/// An arrow that may leap on from enemy to enemy, but to each only once.
class LynnProjectile : public BaseProjectile {
public:
    bool IsBound = false;
    bool IsUseEffectOnNormalAttack = false;  // later targets also get the effects of her normal attacks
    int AmountBounce = 0;
    int Range = 0;  // cells
    std::string CameraShake;

    void SetupBounce(int range, int bounces, bool keepsEffects);
    void Init(const Ref<SceneObject>& launcher, const Ref<SceneObject>& target) override;

protected:
    void WhenHit() override;

private:
    bool FindNext();
    int amount_ = 0;  // leaps so far
    Characters struck_;
};

/// Lets Lynn's arrows leap from enemy to enemy for a while, and be critical more often. Hits give her no
/// fury meanwhile.
class LynnUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    float TotalTime = 8;
    int Range = 3;
    int AmountBounce = 1;
    FlatValue PercentCritical;  // added to her critical rate, in percent of it
    bool IsUseEffectOnNormalAttack = false;
    std::string CameraShake;

    AbilityTag A_Tag() const override { return AbilityTag::LynnUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void ModifyProjectile(BaseProjectile& projectile);
    int DontReceiveMana(int) { return 0; }
    float time_ = 0;
    UnitHook<&CCharacter::PrevExecuteManaChange, &LynnUltimateAbility::DontReceiveMana> withoutFuryGain_;
};

}  // namespace talvenor
