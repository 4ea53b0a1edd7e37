#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/actions/ShieldActions.h"
#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/units/UnitValues.h"
#include "battle/values/BasicAttackData.h"
#include "battle/values/ResultDamaged.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Farah's first kill makes her faster and her second one stronger, for the rest of the battle. Each kill may
/// also give her a shield.
class FarahAbility1 : public HeroAbility {
public:
    float percentAtkSpeedFirstKill = 0, percentAtkDameSecondKill = 0;
    Ref<KSkill::CreateShield> createShieldConfig;
    std::shared_ptr<CharacterCustomEffectSettings> shieldEffectSettings;  // shown with her shields
    std::shared_ptr<VFXSettings> buffAtkSpeedVfxSettings, buffDameVfxSettings;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override;

private:
    void Killed(const Ref<ICharacter>& farah, const Ref<ICharacter>&);
    void GiveShield();
    void ShieldBroken(KSkill::CreateShield& shield, const Ref<ICharacter>&);

    int currentKill_ = 0;
    std::vector<Ref<KSkill::CreateShield>> shields_;
    int unbrokenShields_ = 0;
    UnitHook<&CCharacter::OnKill, &FarahAbility1::Killed> kills_;
};

/// A ring around an enemy that Farah taunts. Enemies in the ring attack more slowly, and each of her blows
/// hurts all of them. Enemies are stunned whenever they leave the ring, and may be stunned when they come in
/// later.
class FarahUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    float zoneCheckInterval = 0.5f;
    int zoneRange = 1;
    bool isZoneIgnoreUntargetable = false;
    float zoneDuration = 0;
    float percentAttackDebuff = 0;  // percent of attack speed that enemies in the ring lose
    float stunDuration = 0;
    float percentAttackSpeedBuff = 0;  // percent of attack speed that Farah gains
    DamageType syncDamageType = DamageType::Physical;
    float percentSyncDameByAtk = 0;  // percent of a blow's damage that each enemy in the ring takes
    std::shared_ptr<VFXSettings> syncDameVfxSettings, zoneVfxSettings;
    std::shared_ptr<CharacterCustomEffectSettings> vfxOnStart, vfxOnDead;
    std::string screenShakeOnLand;
    bool isBlockReceiveMana = false;

    AbilityTag A_Tag() const override { return AbilityTag::FarahUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override;

private:
    Ref<ICharacter> FindTarget() const;
    void EndEarlierOnes();
    void UpdateZone(bool isStart);
    void Enter(const Ref<ICharacter>& unit, bool isStart);
    void StunUnit(const Ref<ICharacter>& unit);
    void Echo(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack,
              const ResultDamaged&);
    void Dead(const Ref<ICharacter>& farah);
    int DontReceiveMana(int) { return 0; }

    Vector3 zonePosition_{0};
    float untilCheck_ = 0, currentZoneDuration_ = 0;
    Characters inZone_, alreadyStunned_, known_, found_;
    UnitHook<&CCharacter::PrevExecuteManaChange, &FarahUltimateAbility::DontReceiveMana> withoutFuryGain_;
    UnitHook<&BaseCharacter::OnNormalAttackHitted, &FarahUltimateAbility::Echo> blows_;
    UnitHook<&CCharacter::OnRealDead, &FarahUltimateAbility::Dead> death_;
};

}  // namespace talvenor
