#pragma once

#include <memory>
#include <string>

#include "battle/actions/DamageActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/Transition.h"
#include "battle/targeting/Trajectory.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Lets Bomber take aim and throw a bomb to where his target stands. The bomb explodes a moment after it has
/// landed, even if he has died by then. If he dies while he takes aim, he doesn't throw it.
class BomberUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    Ref<TargetBehaviour> UnitToThrow;
    float DelayLookAt = 0.1f, DelayTime = 0.6f;  // seconds to the throw, and from landing to explosion
    float ParabolHeight = 4;
    Ref<TargetBehaviour> targetBehaviour;  // the units that the explosion hits
    Ref<KSkill::Action> Damaged;
    std::shared_ptr<VFXSettings> FxBoomThrow, FxAtPoint, VfxExplosion;
    std::string CameraShake;

    bool IsLevel2 = false;  // an enemy on the cell of the explosion is thrown to another cell
    int RangeKnock = 1;
    float Height = 1.5f, Duration = 0.4f;

    bool IsLevel3 = false;  // kills enemy summons and illusions near him that have little HP left
    int RangeIllusion = 1;
    RelativeValue Relative = RelativeValue::Smaller;
    float PercetCanEliminate = 0;

    Event<void(const Characters&)> OnDamageEnemies;

    AbilityTag A_Tag() const override { return AbilityTag::BomberUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    enum class EFlow { LookAt, ProjectileFlyFly, DelayToExplosion };

    void LookAt();
    void Throw();
    void Fly(float deltaTime);
    void EndIllusions();
    void KnockAside();

    EFlow state_ = EFlow::LookAt;
    float currentTime_ = 0;  // seconds since the beginning, and then since the bomb has landed
    Ref<ICharacter> targetToThrow_;
    Vector3 BoomPositionToThrow_{0}, CurrentBoomPosition_{0};
    std::shared_ptr<ParabolTrajectory> parabol_;
    Ref<SceneObject> FxInGame_;
};

/// For Bomber's signature item: makes his ability "Volunteers" deal more damage, and may stun its victims.
/// Once in each use, it may also hit all enemies that are more than suicideSquadRange cells away from him.
class BomberSuicideDamageNormmalize : public ExtraNormalize {
public:
    Ref<ICharacter> Owner_;
    float percentDamageBonus = 0;
    float stunTime = 0;
    float suicideSquadRange = 0;
    bool isDamageOutside = false;  // whether the enemies out of range are still to be hit
    float outsideStunTime = 0;

    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) override;

private:
    void StrikeOutside(float damage);
};

}  // namespace talvenor
