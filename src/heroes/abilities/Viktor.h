#pragma once

#include <string>

#include "battle/actions/DamageActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/units/UnitValues.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

class EffectBehaviour;

/// An area of lightning. After a delay, it acts at every Interval on the units inside.
class ElectricPlace : public HeroAbility {
public:
    Ref<PrevFindPositionToPerform> PrevFindPoint;
    float Duration = 4, Interval = 1, IntervalCheckOutSide = 0.2f;
    float DelayTimeToFisrtCall = 0;
    SoftCCValueTimer DecreaseAttackSpeed, DecreaseMovementSpeed;  // end early when the unit leaves

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

protected:
    virtual Characters FindInside() = 0;
    virtual void Entered(const Ref<ICharacter>&) {}
    virtual void Left(const Ref<ICharacter>& unit);
    virtual void DoWhenEnd() {}
    void CheckOutSide(float deltaTime);
    virtual void Drift(float) {}  // called while InElectric_ is empty; may move the area
    void Enter(const Ref<ICharacter>& unit);
    void Slow(const Ref<ICharacter>& unit);

    Vector3 place_{0};
    Characters InElectric_;
    int firstAction_ = 0;  // intervals before the first DoActions

private:
    bool IsDue(float interval, int count) const;
    float currentDuration_ = 0;  // seconds before this step
    int amountExecute_ = 0, amountCheckOutSide_ = 0;
};

/// A trap that gives each enemy inside a charge at every interval. An enemy with MaxStack charges is struck
/// and stunned, but only once.
class ViktorAbility1 : public ElectricPlace {
public:
    Ref<TargetBehaviour> FinderCharacter;
    int MaxStack = 2;  // charges until it strikes; must be above 1
    Ref<KSkill::CreateDamage> Damaged;
    float Stun = 1;
    bool IsLevel2 = false;  // at its end it also strikes enemies inside that it hasn't struck yet
    bool IsLevel3 = false;  // also slows the enemies inside
    std::shared_ptr<VFXSettings> VfxTrap, victorAbility1HitVFXSettings;

    Event<void(const Ref<ICharacter>&)> OnAbility1DamageCharacter;

    ViktorAbility1() { firstAction_ = 1; }
    void Initialize(AbilityController& controller) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(VfxTrap); }

protected:
    Characters FindInside() override;
    void Entered(const Ref<ICharacter>& unit) override;
    void Left(const Ref<ICharacter>& unit) override;
    void DoWhenEnd() override;

private:
    void Stack(const Ref<ICharacter>& unit);
    void Strike(const Ref<ICharacter>& unit);
    PooledMap<Ref<ICharacter>, int> counter_;
    Characters cachingStuned_;
};

/// A whirl of lightning that strikes the enemies in it, and drifts to others when it is empty. It may also
/// silence and slow them.
class ViktorUltimateAbility : public ElectricPlace, public IAbilityTag {
public:
    Ref<PrevFindPositionToPerform> SubFind;  // where it drifts
    float SpeedElectric = 0;
    FlatValue percentAttackDamaged;  // a share of his attack damage
    DamageType dmgType{};
    bool IsSlowAndDisableTarget = false;
    float Silient = 0;
    std::shared_ptr<VFXSettings> VFXElectric, Hit, LineHitEffect;
    std::string CameraShake;
    static constexpr float kFarthest = 7;
    float Range = 2;  // at most kFarthest
    bool DontIgnoreUntargetable = false;

    Ref<EffectBehaviour> VFXElectricIngame_;

    AbilityTag A_Tag() const override { return AbilityTag::ViktorUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(VFXElectric, Hit, LineHitEffect); }

protected:
    Characters FindInside() override;
    void Entered(const Ref<ICharacter>& unit) override;
    void Left(const Ref<ICharacter>& unit) override;
    void Drift(float deltaTime) override;

private:
    void ShowHit(const Ref<ICharacter>& unit) const;
    AppliedTokens<HardState> silences_;
};

/// For Viktor's signature item: the ultimate deals more damage to enemies that his trap has struck lately.
class ViktorSign0UltimateDamageNormalize : public ExtraNormalize {
public:
    float percentBonus = 0;
    Characters markCharacters;

    void UpdateMarkCharacters(const Characters& marked) { markCharacters = marked; }
    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) override;
};

}  // namespace talvenor
