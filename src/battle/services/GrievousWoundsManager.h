#pragma once

#include "battle/presentation/VFXSettings.h"
#include "battle/services/LastingEffects.h"

namespace talvenor {

class EffectBehaviour;

/// Lowers the healing that its victim receives.
class GrievousWounds : public LastingEffect<GrievousWounds> {
public:
    TimerValue Duration_;
    float PercentDecreaseHealing = 0;  // 0.4 leaves 60 percent
    std::shared_ptr<VFXSettings> EffectOnVictim;
    float CurrentTime = 0;

    float Duration() const { return Duration_; }
    bool IsCompleted() const { return CurrentTime >= Duration(); }

    std::shared_ptr<GrievousWounds> DeepCopy() const override { return MakePooled<GrievousWounds>(*this); }
    /// Returns a number to compare effects, which rises with their strength and the time that is left.
    virtual float CalculateValue() const { return Duration() - CurrentTime + 1000 * PercentDecreaseHealing; }
    /// A wound like the one that the victim has restarts it, or else its effect would begin anew each time.
    float CompareTo(GrievousWounds& other) override {
        const bool isSame =
            PercentDecreaseHealing == other.PercentDecreaseHealing && Duration() == other.Duration();
        return isSame ? 0 : CalculateValue() - other.CalculateValue();
    }
    void DoApply() override;
    void ReApply() override;
    void Release() override;
    void DoUpdate(float deltaTime) { CurrentTime += deltaTime; }

private:
    float RecalculateHP(const Ref<ICharacter>&, float hp);
    Ref<EffectBehaviour> effectInGame;
};

class GrievousWoundsManager : public LastingEffects<GrievousWounds> {
public:
    static void DoUpdate(float deltaTime);
    static void Clear();
};

}  // namespace talvenor
