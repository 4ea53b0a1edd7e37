#include "heroes/abilities/Finn.h"

#include "battle/actions/Resurrection.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BossCharacter.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Finn's ultimate deals more damage the more HP its target has lost, but not against the world boss.
class FinnSign0 : public BaseSignature {
public:
    FinnUltimateDamageNormalize ultimateDamageNormalize;

    void Initialize(AbilityController&) override { ultimateDamageNormalize.EndNormalize(); }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility&) override {
        if (!IsUltimate(use) || BossCharacter::IsWorldBossAgainst(*Owner_)) return;
        ultimateDamageNormalize.isMainTarget = true;
        use.AddModifier(&ultimateDamageNormalize);
    }
};

/// Gives Finn life leech for a while, once in a battle, when he has little HP left. From then on, his bonuses
/// grow faster.
class FinnSign10 : public BaseSignature {
public:
    float triggerHPPercent = 0;
    float lifeLeechBuffFlatValue = 0,
          empowerLifeLeechBuffFlatValue = 0;  // used when his bonuses are at their limit
    float lifeLeechBuffDuration = 0;
    int stackCountPerAttack = 1;
    std::shared_ptr<VFXSettings> finnTridentVfxSettings;

    void Initialize(AbilityController&) override {
        Owner_->OnChangeHPPercent.Add<&FinnSign10::Check>(this);
        Owner_->OnRealDead.Add<&FinnSign10::TurnOffVFX>(this);
    }
    void TurnOffVFX() override { TurnOff(finnTridentVfxSettings); }

protected:
    /// Also called after a revival, when Finn's bonuses start from zero again.
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        auto* warming = dynamic_cast<FinnAbility1*>(&ability);
        if (!warming) return;
        ability1_ = warming;
        if (isTriggered_) warming->stackCountPerAttack = stackCountPerAttack;
    }

private:
    void Check(Unit, float, float percent) {
        if (isTriggered_ || percent > triggerHPPercent || !ability1_ || Owner_->IsDied()) return;
        isTriggered_ = true;
        const float leech = ability1_->isMaxStack ? empowerLifeLeechBuffFlatValue : lifeLeechBuffFlatValue;
        Give(Owner_, Stat::LifeLeech, 0, leech, Kind::Buff, lifeLeechBuffDuration);
        ability1_->stackCountPerAttack = stackCountPerAttack;
        SpawnOn(finnTridentVfxSettings, Owner_);
    }

    Ref<FinnAbility1> ability1_;
    bool isTriggered_ = false;
};

DESCRIBE(FinnUltimateDamageNormalize, Extends<ExtraNormalize>(), MEMBERS(percentBonusByLostHp),
         Member<&Self::GrievousWounds_>("_GrievousWounds"));
DESCRIBE(FinnSign0, MEMBERS(ultimateDamageNormalize));
DESCRIBE(FinnSign10,
         MEMBERS(triggerHPPercent, lifeLeechBuffFlatValue, empowerLifeLeechBuffFlatValue,
                 lifeLeechBuffDuration, stackCountPerAttack, finnTridentVfxSettings));

}  // namespace talvenor
