#include <cmath>
#include <memory>

#include "battle/actions/SubAction.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/abilities/HeroHelpers.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Raises Nama's maximum HP.
class NamaSign0 : public BaseSignature {
public:
    float PercentMaxHpIncrease = 0;    // 0.2 is 20%
    float FactorCurrentHPScaling = 0;  // how much of this gain is also added to her current HP
    std::shared_ptr<VFXSettings> VFx_;

    void Initialize(AbilityController&) override {
        HP_Ulti::IncreaseMaxHP(*Owner_, PercentMaxHpIncrease, FactorCurrentHPScaling);
        SpawnOn(VFx_, Owner_);
        Completed();
    }
};

/// Runs a further action on the units that Nama's skills hit.
class NamaSign20 : public BaseSignature {
public:
    Ref<KSkill::ActionReceiveFromAnotherAbility> Notify;

    void Initialize(AbilityController& controller) override {
        if (!Notify) return Completed();
        Notify->Act(Owner_, {Owner_}, controller.GetAllModifier());
    }
    void Exit(AbilityController& controller) override {
        if (Notify) Notify->Reset();
        BaseSignature::Exit(controller);
    }
};

/// Reduces the damage of small blows against Nama.
class NamaSign30 : public BaseSignature {
public:
    float PercentDamagedTrigger = 0;  // how small a blow has to be, as a share of her maximum HP
    float percentReduce = 0;          // the share of the damage that is taken away

    void Initialize(AbilityController&) override {
        Owner_->OnCharacterReceiveDamage.Add<&NamaSign30::Reduce>(this);
    }

private:
    int Reduce(float damage, DamageType, bool, const Ref<BaseCharacter>&, const Ref<BaseCharacter>& nama) {
        const bool isSmall = damage <= PercentDamagedTrigger * static_cast<float>(nama->MaxHP());
        return isSmall ? static_cast<int>(std::nearbyint(percentReduce * damage)) : 0;
    }
};

DESCRIBE(NamaSign0, MEMBERS(PercentMaxHpIncrease, FactorCurrentHPScaling), Member<&Self::VFx_>("_VFx"));
DESCRIBE(NamaSign20, MEMBERS(Notify));
DESCRIBE(NamaSign30, MEMBERS(PercentDamagedTrigger, percentReduce));

}  // namespace talvenor
