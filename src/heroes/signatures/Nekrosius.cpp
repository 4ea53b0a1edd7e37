#include "heroes/abilities/Nekrosius.h"

#include "battle/services/HealingSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BossCharacter.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Nekrosius's aura also burns enemies. At the highest level, each enemy that he kills heals him.
class NekrosiusSign0 : public BaseSignature {
public:
    float percentMaxHpBurn = 0;        // with each tick; not against the world boss
    float percentDecreaseHealing = 0;  // new value for his aura; 0: unchanged
    bool isSign30 = false;
    float percentHealByUnitMaxHP = 0;

    void Initialize(AbilityController&) override {
        if (isSign30) Owner_->OnKill.Add<&NekrosiusSign0::OnKill>(this);
    }

protected:
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        auto* air = dynamic_cast<NekrosiusAbility1*>(&ability);
        if (!air) return;
        air->isSignatureBurn = true;
        air->percentMaxHPBurn = BossCharacter::IsWorldBossAgainst(*Owner_) ? 0 : percentMaxHpBurn;
        if (percentDecreaseHealing > 0) air->percentDecreaseHealing = percentDecreaseHealing;
    }

private:
    void OnKill(const Ref<ICharacter>& killer, const Ref<ICharacter>& victim) {
        const Ref<BaseCharacter> fallen = victim.As<BaseCharacter>();
        if (!fallen || fallen->IdTeam() == killer->IdTeam() || fallen->Type_ == CharacterType::Summon ||
            KRulesFind::IsSuperMech(fallen))
            return;
        HealingSystem::Heal(Owner_, {Owner_},
                            percentHealByUnitMaxHP * static_cast<float>(fallen->MaxHP()) / 100, {}, 0);
    }
};

DESCRIBE(NekrosiusSign0, MEMBERS(percentMaxHpBurn, percentDecreaseHealing, isSign30, percentHealByUnitMaxHP));

}  // namespace talvenor
