#include <algorithm>
#include <vector>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Makes FellowRaven's ultimate stronger the more enemies are alive. Counts them again while it runs.
class FellowSign0 : public BaseSignature {
public:
    UpgradePowerSpell PercentIncreaseDamaged;
    std::vector<float> PercentPerUnitAlive;  // for one living enemy, for two...
    float Interval_ = 1.0f / 6;              // seconds between two counts

    void Initialize(AbilityController&) override { power_ = UpgradePowerSpell(PercentIncreaseDamaged); }
    void DoUpdate(AbilityController&, float deltaTime) override {
        time_ += deltaTime;
        if (time_ < Interval_) return;
        time_ = 0;
        Count();
    }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility&) override {
        if (!IsUltimate(use)) return;
        Count();
        for (const Ref<IVisitor>& modifier : power_.Modifier()) use.AddModifier(modifier);
    }

private:
    void Count() {
        if (PercentPerUnitAlive.empty()) return;
        const auto enemies = std::ranges::count_if(
            GameManager::instance->heroesManager->listHeroOnBoard, [this](const Ref<AIController>& unit) {
                return unit && unit->Character()->IsAlive() &&
                       KRulesFind::IsNotFriend(unit->Character(), Owner_);
            });
        const auto last = static_cast<std::ptrdiff_t>(PercentPerUnitAlive.size()) - 1;
        const auto place = static_cast<size_t>(std::clamp<std::ptrdiff_t>(enemies - 1, 0, last));
        power_.modifierDamaged.factor = 1 + PercentPerUnitAlive[place] / 100;
    }

    UpgradePowerSpell power_;
    float time_ = 0;
};

DESCRIBE(FellowSign0, MEMBERS(PercentIncreaseDamaged, PercentPerUnitAlive),
         Member<&Self::Interval_>("_Interval"));

}  // namespace talvenor
