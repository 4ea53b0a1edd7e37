#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// A share of her strength protects her.
class AthaSign0 : public BaseSignature {
public:
    float PercentRatio = 0;  // 0.2 is a fifth
    float Interval = 1.0f / 6;

    void Initialize(AbilityController&) override {
        defense_ = Give(Owner_, "ModifyDefense", 0, PercentRatio * Owner_->AttackDamage());
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        time_ += deltaTime;
        if (time_ < Interval) return;
        time_ = 0;
        defense_->flatValue = PercentRatio * Owner_->AttackDamage();
    }

private:
    SoftToken defense_;
    float time_ = 0;
};

DESCRIBE(AthaSign0, Member<&Self::PercentRatio>(), Member<&Self::Interval>());

}  // namespace talvenor
