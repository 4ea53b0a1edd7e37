#pragma once

#include "battle/services/LastingEffects.h"
#include "battle/values/CCValueType.h"

namespace talvenor {

/// Makes most crowd control that reaches its victim last longer, but not terror, sleep or a hex, for example.
class FrozenCurs : public LastingEffect<FrozenCurs>, public IModifyCCTimer {
public:
    float percentIncreasae = 0;  // 0.3 makes it 30% longer

    FrozenCurs() = default;
    FrozenCurs(const Ref<IAbilityExecuter>& by, const Ref<ICharacter>& on, float percentIncreaseCCTime)
        : percentIncreasae(percentIncreaseCCTime) {
        owner = by;
        victim = on;
    }

    std::shared_ptr<FrozenCurs> DeepCopy() const override { return MakePooled<FrozenCurs>(*this); }
    virtual float CalculateValue() const { return percentIncreasae; }
    float CompareTo(FrozenCurs& other) override { return CalculateValue() - other.CalculateValue(); }
    void DoApply() override;
    void ReApply() override {}  // a curse has no time to restart
    void Release() override;
    void Modify(const Ref<Object>& source, const Ref<CCharacter>& target, CCToken& token) override;
};

/// Curses last until they are removed or the battle is over.
class FrozenCursManager : public LastingEffects<FrozenCurs> {
public:
    static void Clear();
};

}  // namespace talvenor
