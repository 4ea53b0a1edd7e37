#pragma once

#include "battle/actions/DamageActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/BurnedDamagedManager.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"
#include "heroes/abilities/Pulse.h"

namespace talvenor {

/// A burn without damage. It lets its victim keep only a part of the healing that it receives.
class BerthaBurned : public Copied<BerthaBurned, BaseBurned> {
public:
    float PercentDecreaseHealing = 0.5f;  // the share of the healing that it keeps

    float CalculateDamagedValue(const Visitors&) override { return 0; }
    float CompareTo(BurnDamaged& other) override;
    void DoApply() override;
    void Completed() override;

private:
    float DecreaseHPHealing(const Ref<ICharacter>&, float hp) { return PercentDecreaseHealing * hp; }
    bool isReducing_ = false;
};

/// Sets an ally ablaze, which raises its defence and burns the enemies around it. At the highest level,
/// Bertha's hits stun burning enemies.
class BerthaAbility1 : public HeroAbility {
public:
    Ref<TargetBehaviour> Term_, AOETerm_;  // the ally; the enemies around it that burn
    Ref<KSkill::CreateDamage> Damaged_;
    float Interval = 0.5f;
    BerthaBurned Burned_;
    std::shared_ptr<VFXSettings> VfxInTeammate_;
    FlatValue PercentIncreaseDefense;
    bool ReMarked = false;  // if the ally falls, another one is set ablaze
    TimerValue TimeStun;
    float CooldownTime = 0;  // seconds until the same unit can be stunned again, by any Bertha

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(VfxInTeammate_); }

private:
    void Mark();
    void Burn();
    void BasicAttackHit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData&,
                        const ResultDamaged&) {
        StunBurned(victim);
    }
    void Stun(const Ref<IAbilityExecuter>&, const Characters& units);
    void StunBurned(const Ref<ICharacter>& victim);

    Ref<BaseCharacter> teammate_;
    float currentTime_ = 0;
    Pulse pulse_;
    bool isPulsing_ = false;  // true while hits of the fire are announced, because they don't stun
    UnitHook<&BaseCharacter::OnNormalAttackHitted, &BerthaAbility1::BasicAttackHit> blows_;
};

/// A burning circle. Enemies in it lose defence for the rest of the battle.
class BerthaUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    Ref<FindPointToMove> FindPoint_;
    Ref<TargetBehaviour> Zone_;
    float Duration = 4, Interval = 1;
    Ref<KSkill::CreateDamage> Damaged_;
    float percentPerStack = 0, MaxDefenseStolen = 0;  // shares of the defence
    std::shared_ptr<VFXSettings> VfxOnTarget_, VfxZone_, VfxExplosion_;
    std::string ShakeName = "BerthaUltimate";
    Vector3 Offset{0.3f, 0, 0.3f};  // of the effects in the circle
    int MinAmountEffect = 3, MaxAmountEffectPerWave = 7;
    float IntervalEffectSpawn = 0.5f;
    float Range = 3.2f;

    AbilityTag A_Tag() const override { return AbilityTag::BerthaUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(VfxOnTarget_, VfxZone_); }

private:
    void Melt(const Ref<ICharacter>& unit);
    void MeltBossOrMech(const Ref<ICharacter>& unit);
    void Scatter() const;

    Vector3 position_{0};
    float currentTime_ = 0;
    Pulse pulse_, effectPulse_;
};

}  // namespace talvenor
