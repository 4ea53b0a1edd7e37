#include "heroes/abilities/Odin.h"

#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Odin's ultimate hurts healthy enemies more, and its damage heals him.
class OdinSign0 : public BaseSignature {
public:
    float minPercentHpTakeExtraDame = 0;  // enemies with more HP than this are healthy
    float percentExtraDame = 0;
    float percentLifeLeech = 0;  // of his ultimate, and of his blows

    void Initialize(AbilityController&) override {
        power_ = {Owner_, minPercentHpTakeExtraDame, percentExtraDame};
        Give(Owner_, Stat::LifeLeech, 0, percentLifeLeech, Kind::BuffConst);
    }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility&) override {
        if (IsUltimate(use)) use.AddModifier(&power_);
    }

private:
    OdinUltimateDamageNormmalize power_;
};

DESCRIBE(OdinSign0, MEMBERS(minPercentHpTakeExtraDame, percentExtraDame, percentLifeLeech));

}  // namespace talvenor
