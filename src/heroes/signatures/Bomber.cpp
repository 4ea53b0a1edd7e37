#include "heroes/abilities/Bomber.h"

#include <algorithm>

#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Every enemy that Bomber's bombs hit makes his ability "Volunteers" stronger, for the rest of the battle.
class BomberSign0 : public BaseSignature {
public:
    int maxPowerStack = 0;
    float percentBonusPerStack = 0;  // added to the damage of a volunteer
    float stunTimePerStack = 0;
    bool isDamageOutside = false;  // volunteers also hit enemies beyond suicideSquadRange
    float outsideStunTimePerStack = 0;
    int suicideSquadRange = 0;
    BomberSuicideDamageNormmalize bomberSuicideDamageNormmalize;

    void Initialize(AbilityController&) override { bomberSuicideDamageNormmalize.EndNormalize(); }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility& ability) override {
        if (auto* bomb = dynamic_cast<BomberUltimateAbility*>(&ability)) {
            Follow<&BomberSign0::Count>(bomb->OnDamageEnemies, this);
        } else if (use.SkillRef.lock()) {
            Strengthen(use);
        }
    }

private:
    void Count(const Characters& enemies) {
        power_ = std::min(power_ + static_cast<int>(enemies.size()), maxPowerStack);
    }
    void Strengthen(AbilityController& friends) {
        const auto power = static_cast<float>(power_);
        BomberSuicideDamageNormmalize& more = bomberSuicideDamageNormmalize;
        more.Owner_ = Owner_;
        more.percentDamageBonus = percentBonusPerStack * power;
        more.stunTime = stunTimePerStack * power;
        more.isDamageOutside = isDamageOutside;
        more.suicideSquadRange = static_cast<float>(suicideSquadRange);
        more.outsideStunTime = outsideStunTimePerStack * power;
        friends.AddModifier(&more);
    }
    int power_ = 0;
};

DESCRIBE(BomberSuicideDamageNormmalize, Extends<ExtraNormalize>());
DESCRIBE(BomberSign0,
         MEMBERS(maxPowerStack, percentBonusPerStack, stunTimePerStack, isDamageOutside,
                 outsideStunTimePerStack, suicideSquadRange, bomberSuicideDamageNormmalize));

}  // namespace talvenor
