#pragma once

#include <functional>

#include "battle/actions/DamageActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/targeting/ProjectileKinds.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// A volley of grenades that stun the enemies they hit.
class DingerAbility1 : public HeroAbility, public IAbilityTag {
public:
    Ref<TargetBehaviour> Term_, SubTerm_;  // the targets, and the units hurt around each of them
    KSkill::ParabolType Knot_;
    Ref<KSkill::CreateDamage> Damaged_;
    std::shared_ptr<VFXSettings> VFxHit_;
    TimerValue StunTime;

    std::function<std::shared_ptr<KSkill::KProjectileType>()> Init;  // creates a replacement for the grenades
    Characters BeHitted_;

    AbilityTag A_Tag() const override { return AbilityTag::DingerAbility1; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void Hit(const Ref<ICharacter>& owner, const Characters& hits, KSkill::Projectile&);
    std::shared_ptr<KSkill::KProjectileType> other_;
    KSkill::KProjectileType* current_ = nullptr;
};

/// A salvo of rockets. Salvos start from two places beside Dinger in turn.
class DingerParabolType : public KSkill::ParabolType {
public:
    int IndexRocket = 0;  // the number of its salvo, from 1 on

protected:
    Vector3 PositionLaunched() const override;
};

/// Fires rockets one after the other. If GenusBonus_ is set, each other machine that was there when the
/// battle began adds a rocket. When their target dies, the rockets turn to another one.
class DingerUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    Ref<TargetBehaviour> TargetFinder;
    DingerParabolType ConfigRipple_;
    int AmountRocket = 3;
    float Interval = 0.25f;
    Ref<KSkill::Action> WhenHit;
    bool GenusBonus_ = false;  // machines add rockets
    bool IsLevel2 = false;     // the added rockets do ActionLv2_ instead of WhenHit
    Ref<KSkill::Action> ActionLv2_;
    Ref<KSkill::Action> ActionLv3_;  // every rocket also does this

    Event<void(const Ref<ICharacter>& owner, const Characters& hits, KSkill::Projectile&,
               const Ref<KSkill::Action>& done, const Visitors& extra)>
        Hitted_;
    /// Returns the index of the salvo that the rocket belongs to, or -1.
    int FindIndexProjectileHit(const KSkill::Projectile& rocket) const;

    AbilityTag A_Tag() const override { return AbilityTag::DingerUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void CountMachines();
    void Aim(const Ref<ICharacter>& target);
    void UpdateTarget();
    void CreateRipple(const Characters& targets);
    void OnHit(const Ref<ICharacter>& owner, const Characters& hits, KSkill::Projectile& rocket);

    PooledList<std::shared_ptr<DingerParabolType>> RippleInGame_;
    Characters targets_;
    Ref<ICharacter> target_;
    Visitors power_;
    int amountIncrease_ = 0;
    float currentTime_ = 0;
    bool isInterrupted_ = false;
};

}  // namespace talvenor
