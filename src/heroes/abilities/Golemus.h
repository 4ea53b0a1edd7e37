#pragma once

#include <memory>
#include <string>

#include "battle/actions/Resurrection.h"
#include "battle/actions/ShieldActions.h"
#include "battle/services/ViewUltimate.h"
#include "battle/units/CCharacter.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Returns a duration: `base`, and `perStep` more for each started `percentOfStep` percent of HP that the
/// unit has lost, but not more than `most`.
float DurationByLostHp(CCharacter& unit, float base, float perStep, float percentOfStep, float most);

/// Throws an enemy at another one. Units where it lands are stunned, for longer the less HP Golemus has left.
class GolemusUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    Ref<TargetBehaviour> Find_;    // the enemy that he throws
    Ref<TargetBehaviour> SubFind;  // the enemy that the first one lands beside
    Ref<KSkill::Action> Damaged_;
    Ref<FindPointToMove> poitionToTeleport;
    float Height = 4, Duration = 0.6f;                       // of the flight
    float DelayTimeToReach = 0.2f, TimeVisualLookAt = 0.2f;  // seconds to turn to the enemy, then to the cell
    Ref<TargetBehaviour> Grounded_;                          // finds the units to stun where the enemy lands
    float Stun = 0;
    float PercentHpAsUnit = 0, ExtraPerUnit = 0, MaxExtra = 0;  // see DurationByLostHp
    std::shared_ptr<VFXSettings> EffectAtTarget;
    std::string CameraShake;

    AbilityTag A_Tag() const override { return AbilityTag::GolemusUltimate; }
    bool IsOwnerFree() const override { return state_ == StateTransform::Throwing && thrown_ != Owner_; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    enum class StateTransform { LookAt, Reached, Throwing };

    Vector2Int LandingCell();
    void Throw(AbilityController& controller);
    void Land();

    StateTransform state_ = StateTransform::LookAt;
    float currentTimeLookAt_ = 0;
    Ref<BaseCharacter> thrown_;
    Vector2Int cell_{0};
    RoutineHandle flight_;
};

/// A shield that is renewed whenever its holder kills, even if it was broken.
class GolemusShieldMaxHp : public KSkill::ShieldBasedOnMaxHp {
public:
    Event<void(GolemusShieldMaxHp&)> OnShieldCreated, OnShieldReset;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void Break(Unit unit) override;

protected:
    void AddShield(Unit victim, KSkill::Caster caster, const Visitors& extra) override;

private:
    void ResetShield(Unit killer, Unit killed);
    Visitors extra_;
    UnitHook<&CCharacter::OnKill, &GolemusShieldMaxHp::ResetShield> kills_;
};

/// Raises Golemus's defence, and even more while his stone shield holds. He gets a new shield when he is
/// revived.
class GolemusAbility1 : public HeroAbility, public ISonata {
public:
    Ref<GolemusShieldMaxHp> createShieldConfig;
    float percentDefenseBonusNoShield = 0, percentDefenseBonusWithShield = 0;
    bool isAbilityLv3 = false;
    float percentStunAttacker = 0, stunDuration = 0;  // the chance to stun a melee attacker, and for how long

    Event<void(const Ref<GolemusShieldMaxHp>&)> OnGolemusShieldCreated;
    Event<void(const Ref<ICharacter>&)> OnGolemusShieldBroken;
    Ref<GolemusShieldMaxHp> golemusShieldCache;  // used by his signature item

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void Resurrects(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell) override;

private:
    void RaiseShield();
    void ShieldCreated(GolemusShieldMaxHp& shield);
    void ShieldBroken(KSkill::CreateShield&, const Ref<ICharacter>& unit);
    void StunAttacker(const Ref<ICharacter>& attacker, const Ref<ICharacter>&);

    bool hasShield_ = false;
    SoftToken defenseBonusTimer_;
    UnitHook<&CCharacter::OnTakeDameByMeleeAttack, &GolemusAbility1::StunAttacker> blows_;
};

}  // namespace talvenor
