#pragma once

#include "battle/actions/ShieldActions.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/AkylaImmuneData.h"
#include "heroes/abilities/PullAbility.h"

namespace talvenor {

/// Lets the souls of dead units fly to Seth. They heal him, and give him fury and strength.
class SethAbility1 : public HeroAbility {
public:
    std::shared_ptr<VFXSettings> VfxSould, VfxHeal;
    float PercenlHealBasedOnMaxHp = 0;  // his healing, as a share of his maximum HP
    float PercentReceiveStats = 0;      // the share of a dead unit's attack and defence that he gains
    float PercentFriendReceive = 0;     // the friends' healing, as a share of his
    int ManaReceive = 0;
    Ref<TargetBehaviour> Friends;
    float Speed = 8;
    float RadiusCollision = 0.5f;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    struct Soul {
        std::shared_ptr<FollowTrajectory> way;
        float FlatAttackReceive, FlatDefenseReceive;
        Ref<SceneObject> seen;
    };
    void CharacterDead(const Ref<SceneObject>& body);
    void Receive(const Soul& soul);
    void Heal(const Ref<ICharacter>& unit, float amount);
    PooledList<Soul> souls_;
};

/// Lets Seth throw his hook at an enemy and leap after it. At the highest level, it kills an enemy with
/// little HP.
class SethUltimateAbility : public PullAbility {
public:
    Ref<KSkill::Action> Damaged;
    bool isCreateShield = false;
    Ref<KSkill::CreateShield> Shield;
    bool IsLevel3 = false;
    float PercentHPTriggerDead = 0;
    float PercentManaRestore = 0;  // a share of his full fury

    // Set by signature items: akylaImmuneData by that of an enemy Akyla, the rest by his own.
    float signatureLifeLeechFlatValue = 0;
    float signaturePercentShieldByAttack = 0, signatureShieldDuration = 0;
    Event<void(const Ref<ICharacter>& caster, const Ref<ICharacter>& victim)> onKillVictim;
    std::shared_ptr<AkylaImmuneData> akylaImmuneData;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;

protected:
    bool Reached() override;
    bool IsPulling() const override { return leap_.IsRunning(); }
    void Pulled() override;

private:
    bool IsSparedByAkyla();
    void Execute();
    void Strike();
    void Leap();
    Vector3 LandingPoint();
    void OnTargetDeadByUlt(const Ref<ICharacter>& victim) { onKillVictim(Owner_, victim); }

    RoutineHandle leap_;
    UnitHook<&CCharacter::OnRealDead, &SethUltimateAbility::OnTargetDeadByUlt> death_;
};

}  // namespace talvenor
