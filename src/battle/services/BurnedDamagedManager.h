#pragma once

#include "battle/presentation/VFXSettings.h"
#include "battle/services/LastingEffects.h"

namespace talvenor {

class EffectBehaviour;

/// Damage over time, such as a burn, a bleed or a poison.
class BurnDamaged : public LastingEffect<BurnDamaged> {
public:
    TimerValue Duration_;
    float Interval_ = 0;
    float CurrentTime = 0;

    float Duration() const { return Duration_; }
    float Interval() const { return Interval_; }
    bool IsCompleted() const { return CurrentTime >= Duration(); }

    /// Returns the damage of one tick.
    virtual float CalculateDamagedValue(const Visitors& extra) = 0;
    virtual void DoUpdate(float deltaTime) = 0;
    virtual void Completed() {}

    float CompareTo(BurnDamaged& other) override;
};

/// Hurts its victim at an interval, first after a tenth of a second.
class BaseBurned : public BurnDamaged {
public:
    DamageType damageType{};
    std::shared_ptr<VFXSettings> EffectOnVictim;

    void Act(const Visitors& extra);
    void DoUpdate(float deltaTime) override;
    void DoApply() override;
    void ReApply() override { Reset(); }
    void Release() override;
    virtual void Reset();
    virtual void TurnOffVFX();

protected:
    void ShowEffect();
    /// Returns DamagedCalculated. The first call sets it to the caster's attack damage times a factor.
    float CachedAttackDamage(const FlatValue& factor, const Visitors& extra);

    Ref<EffectBehaviour> effectInGame;
    int amount = 0;  // ticks since it last began
    float DamagedCalculated = 0;
};

class BurnedDamagedManager : public LastingEffects<BurnDamaged> {
public:
    static void DoUpate(float deltaTime);
    static void Clear() { Forget(); }
};

}  // namespace talvenor
