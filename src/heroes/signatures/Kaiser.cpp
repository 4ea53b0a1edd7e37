#include "heroes/abilities/Kaiser.h"

#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "battle/services/HealingSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/values/UnitHook.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Heals Kaiser when his opponent dies before their duel is over.
class KaiserSign0 : public BaseSignature {
public:
    float PercentBasedOnMaxHp = 0;  // percent of his maximum HP
    std::shared_ptr<VFXSettings> VfxHeal_;

    void TurnOffVFX() override { TurnOff(VfxHeal_); }

protected:
    void AfterAbility(AbilityController& use, BaseAbility& ability) override {
        const auto* duel = dynamic_cast<KaiserUltimateAbility*>(&ability);
        if (!duel || !duel->Target) return;
        challenger_.AddOnce(this, duel->Target);
        Follow<&KaiserSign0::Removed>(use.OnCompleted, this);
    }

private:
    void Removed() { challenger_.Clear(this); }
    void Death() {
        Removed();
        if (!Owner_) return;
        HealingSystem::HealBasedOnAnotherHp(Owner_, {Owner_}, PercentBasedOnMaxHp, EBuffHPType::Maximum, true,
                                            Controller_->GetAllModifier(), 0);
        SpawnAt(VfxHeal_, Owner_->Position());
    }
    UnitHook<&CCharacter::OnRealDead, &KaiserSign0::Death> challenger_;
};

DESCRIBE(KaiserSign0, MEMBERS(PercentBasedOnMaxHp), Member<&Self::VfxHeal_>("_VfxHeal"));

}  // namespace talvenor
