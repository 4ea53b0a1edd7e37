#pragma once

#include "battle/presentation/VFXSettings.h"
#include "battle/services/LastingEffects.h"
#include "battle/values/SoftCCValueType.h"

namespace talvenor {

class EffectBehaviour;

/// An effect that grows by a stack each time the same object is applied again before it ends.
class EffectStackable_ : public LastingEffect<EffectStackable_> {
public:
    float TimeExist = 0;  // seconds until it ends, counted from when it was last applied
    int Amount = 0;       // the most stacks

    bool IsOverTime() const { return TimeExist <= CurrentTime_; }
    bool IsTrigger() const { return Amount == CurrentAmount_; }
    /// Returns the strength of the effect, to compare it with another one.
    virtual int ValueInstead() const = 0;
    virtual void IncreaseStack() = 0;
    virtual void OverTimeExecute() = 0;
    void DoUpdate(float deltaTime);

    float CompareTo(EffectStackable_& other) override {
        return static_cast<float>(ValueInstead() - other.ValueInstead());
    }
    void ReApply() override;

protected:
    int CurrentAmount_ = 0;
    float CurrentTime_ = 0;
};

/// Every stack takes more of the victim's defence.
class DecreaseDefenseStackable : public Copied<DecreaseDefenseStackable, EffectStackable_> {
public:
    std::shared_ptr<VFXSettings> Vfx;
    float PercentPerStack = 0;

    int ValueInstead() const override;
    void DoApply() override;
    void IncreaseStack() override;
    void OverTimeExecute() override;

private:
    SoftToken DecreaseDefense_;
    Ref<EffectBehaviour> VfxIngame_;
};

class EffectStackableMananger : public LastingEffects<EffectStackable_> {
public:
    static void DoUpate(float deltaTime);
    static void Clear() { Forget(); }
};

}  // namespace talvenor
