#include <memory>

#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/DamageListeners.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Liona's critical hits and skills make their victims gain less fury for a while.
class LionaSign0 : public BaseSignature {
public:
    float DurationAffected = 0, PercentDecreaseManaIncrease = 0;
    bool IsRemovePositive = false;  // also removes the victim's positive effects and shields
    std::shared_ptr<VFXSettings> VFx_;

    void Initialize(AbilityController&) override {
        ListenCriticalDamageAble::Of(Owner_).Add<&LionaSign0::OwnerCrit>(this);
    }
    void TurnOffVFX() override { TurnOff(VFx_); }

protected:
    void SkillsHit(const Characters& units) override {
        for (const Ref<ICharacter>& unit : units) ApplyDebuff(unit);
    }

private:
    void OwnerCrit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, int) { ApplyDebuff(victim); }
    void ApplyDebuff(const Ref<ICharacter>& victim) {
        if (!victim || victim->IsDied()) return;
        if (IsRemovePositive) {
            victim->RemovePositiveEffect();
            KSkill::BreakShield::BreakAllShields(victim);
        }
        GiveFor(DurationAffected, victim, Stat::FuryGain, -PercentDecreaseManaIncrease, 0, Kind::Debuff);
        if (!VFx_) return;
        VFx_->RemoveFrom(victim->GetTransform());
        VFx_->SpawnOn(victim->GetTransform());
    }
};

DESCRIBE(LionaSign0, MEMBERS(DurationAffected, PercentDecreaseManaIncrease, IsRemovePositive),
         Member<&Self::VFx_>("_VFx"));

}  // namespace talvenor
