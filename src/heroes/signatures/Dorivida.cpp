#include "heroes/abilities/Dorivida.h"

#include <memory>

#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// After Dorivida's ultimate, he takes less damage for a while and returns a part of it. The ultimate itself
/// lowers the defence of its victims.
class DorividaSign0 : public BaseSignature {
public:
    DorividaUltimateDamageNormalize ultimateDamageNormmalize;
    float powerDuration = 0;
    int percentDamageReflect = 0;  // percent less damage for him, and percent returned
    DamageType damageTypeReflect = DamageType::Physical;
    std::shared_ptr<VFXSettings> dorividaShieldVfxSettings;

    void Initialize(AbilityController&) override {
        ultimateDamageNormmalize.EndNormalize();
        ultimateDamageNormmalize.dorividaSign0 = this;
        Owner_->OnCalculateDamageBeforeDecrease.Add<&DorividaSign0::Reflect>(this);
        Owner_->OnRealDead.Add<&DorividaSign0::TurnOffVFX>(this);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        if (reflectsFor_ <= 0) return Sleep();
        reflectsFor_ -= deltaTime;
    }
    void TurnOffVFX() override { TurnOff(dorividaShieldVfxSettings); }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility& ability) override {
        if (dynamic_cast<DorividaUltimateAbility*>(&ability)) use.AddModifier(&ultimateDamageNormmalize);
    }
    void SkillUsed(Skill& skill) override {
        if (!IsUltimate(skill) || percentDamageReflect < 1) return;
        GiveFor(powerDuration, Owner_, Stat::DamageReduction, 0, static_cast<float>(percentDamageReflect));
        reflectsFor_ = powerDuration;
        Wake();
        TurnOffVFX();
        SpawnOn(dorividaShieldVfxSettings, Owner_);
    }

private:
    void Reflect(const Ref<ICharacter>& attacker, int damage) {
        const Ref<BaseCharacter> unit = attacker.As<BaseCharacter>();
        if (reflectsFor_ <= 0 || !unit || unit == Owner_ || unit->IsDied()) return;
        const float back = static_cast<float>(damage) * static_cast<float>(percentDamageReflect) / 100;
        const ResultDamaged result =
            unit->OnTakeDamagedIgnoreNotify({.amount = back, .type = damageTypeReflect, .attacker = Owner_});
        HUDTextManager::SpawnHUD(result, unit->Position());
    }

    float reflectsFor_ = 0;  // seconds left, even if he has lost the damage reduction
};

DESCRIBE(DorividaUltimateDamageNormalize, MEMBERS(percentReduceDefense));
DESCRIBE(DorividaSign0,
         MEMBERS(ultimateDamageNormmalize, powerDuration, percentDamageReflect, damageTypeReflect,
                 dorividaShieldVfxSettings));

}  // namespace talvenor
