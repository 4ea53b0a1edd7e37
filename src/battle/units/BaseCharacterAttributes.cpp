// How the attributes of a hero unit are built for a battle.

#include "battle/units/BaseCharacter.h"
#include "battle/units/CharacterData.h"
#include "engine/core/Pooled.h"
#include "model/battle/SpecialUnits.h"
#include "model/heroes/HeroHelper.h"

namespace talvenor {

void BaseCharacter::SetBattleHeroInfo(const BattleHeroInfo& hero) {
    SetId(hero.id);
    InstanceId = std::string(std::string_view(hero.instanceId));
    level = hero.level;
    tier = hero.tier;
    division = hero.division;
    listGearEquipped = hero.listGearEquipped;
    levelStrengthen = hero.levelStrengthen;
    levelSignature = hero.signatureLevel;
    levelTree = hero.levelTree;
    skinId = hero.skinId;
}

BattleHeroInfo BaseCharacter::ToBattleHeroInfo() const {
    return {.id = Id(),
            .instanceId = InstanceId,
            .level = level,
            .tier = tier,
            .division = division,
            .listGearEquipped = listGearEquipped,
            .levelStrengthen = levelStrengthen,
            .signatureLevel = levelSignature,
            .levelTree = levelTree,
            .skinId = skinId};
}

void BaseCharacter::InitAttribute(const std::shared_ptr<CharacterData>& data) {
    ClearAllCallback();
    const float extraSpeed = InitCharacterAttribute(data);
    IsCanMoveOnPerforming = false;
    totalDealDamage = totalTakeDamage = totalHeal = 0;
    AttributeRef = charAttr;
    InitOriginAttribute(*charAttr);
    Type_ = CharacterType::Character;

    // The extra attack speed is a buff for the whole battle that no cleanse takes away.
    if (extraSpeed > 0)
        Give(Stat::AttackSpeed, MakePooled<BuffConst_>(TimerConstant::TIME_BATTLE, extraSpeed * 100, 0.0f),
             this);
    recoverTimer = 0;
}

float BaseCharacter::InitCharacterAttribute(const std::shared_ptr<CharacterData>& data) {
    Data = data;
    const ConfigHeroRecord& row = data->info;
    SetId(row.id);
    Name = row.name;
    classes_ = data->Classes();
    races_ = data->Races();
    Gender = row.Gender();
    const auto [stats, extraSpeed] = HeroHelper::FindBattleStats(row, ToBattleHeroInfo());
    charAttr = std::make_shared<CharacterAttribute>(CharacterAttribute{.baseAttr = stats,
                                                                       .currentHP = stats.maxHP,
                                                                       .atkRange = row.atkRange,
                                                                       .atkPoint = row.atkPoint,
                                                                       .movSpeed = row.movSpeed,
                                                                       .abilityList = row.abilityList});
    return extraSpeed;
}

void BaseCharacter::InitOriginAttribute(const CharacterAttribute& attributes) {
    IsImmuneToSillentEffect = Id() == kTimble;
    percentExtraCriticalDamage = 0;
    percentManaRecover = 100;
    PercentDecreaseDamageFromSkill = 0;
    PercentDecreaseDameOverTime = percentDecreaseDamageNormalAttack = 0;
    AttackRangeExtra = DeltaOriginDefense = RaceCounterFactor = 0;
    percentHealingIsAmplified = percentShieldingIsAmplified = 0;
    prevPercentDamageDeal = 100;

    const BaseAttribute& stats = attributes.baseAttr;
    OriginAttackSpeed = stats.atkSpeed;
    OriginCirticalRate = stats.criticalRate;
    OriginEvasion = stats.evasion;
    OriginLifeLeech = stats.lifeLeech;
    OriginMagicResist = stats.magicResist;
    OriginPhysicResist = stats.physicResist;
    OriginAttackDamge = static_cast<float>(stats.atkDamage);
    OriginDefense = static_cast<float>(stats.defense);
    OriginRecovery = static_cast<float>(stats.recovery);
    OriginMovement = attributes.movSpeed;
    OriginPercentDamageDeal = 100;
    OriginPercentDecreaseDamge = OriginPercentDecreaseSkillDamage = 0;
    ChanceIgnoreCriticalDamaged = 0;
    AttackCantDodge = false;
    SetIsResurrectting(false);
    Changes(Stat::CriticalDamage) = SoftCCValueType(0);
    Changes(Stat::RecoveryOfMissingHP) = SoftCCValueType(0);
    ResetExtraData();
}

void BaseCharacter::ResetExtraData() {
    percentRecoveryBasedOnMissingHealth = 0;
    Changes(Stat::MaxHP) = SoftCCValueType(static_cast<float>(AttributeRef->baseAttr.maxHP));
    Changes(Stat::AttackSpeed) = SoftCCValueType(OriginAttackSpeed);
    Changes(Stat::CriticalRate) = SoftCCValueType(OriginCirticalRate);
    Changes(Stat::Evasion) = SoftCCValueType(OriginEvasion);
    Changes(Stat::LifeLeech) = SoftCCValueType(OriginLifeLeech);
    Changes(Stat::MagicResist) = SoftCCValueType(OriginMagicResist);
    Changes(Stat::MovementSpeed) = SoftCCValueType(OriginMovement);
    extraSpeedLastStep_ = 0;
    Changes(Stat::PhysicResist) = SoftCCValueType(OriginPhysicResist);
    Changes(Stat::AttackDamage) = SoftCCValueType(OriginAttackDamge);
    Changes(Stat::Recovery) = SoftCCValueType(OriginRecovery);
    Changes(Stat::Defense) = SoftCCValueType(OriginDefense);
    Changes(Stat::DamageReduction) = SoftCCValueType(OriginPercentDecreaseDamge);
    Changes(Stat::SkillDamageReduction) = SoftCCValueType(OriginPercentDecreaseSkillDamage);
    Changes(Stat::DamageDealt) = SoftCCValueType(100);
    Changes(Stat::FuryGain) = SoftCCValueType(100);
    Changes(Stat::RecoveryOfMaxHP) = SoftCCValueType(0);
    Changes(Stat::Healing) = SoftCCValueType(0);
    Changes(Stat::Shielding) = SoftCCValueType(0);
    Changes(Stat::DebuffResistance) = SoftCCValueType(0);
    Changes(Stat::NegativeResistance) = SoftCCValueType(0);
    ClearPowerModifiers();
    for (auto* effects : {&EffectsOnNormalAttack, &EffectOnCasterWhenAttack, &AffectWhenTakeDamge})
        effects->clear();
}

static constexpr Stat kModifiable[] = {
    Stat::MaxHP,         Stat::FuryGain,        Stat::RecoveryOfMissingHP, Stat::AttackSpeed,
    Stat::CriticalRate,  Stat::Evasion,         Stat::LifeLeech,           Stat::MagicResist,
    Stat::MovementSpeed, Stat::PhysicResist,    Stat::AttackDamage,        Stat::Recovery,
    Stat::Defense,       Stat::DamageReduction, Stat::RecoveryOfMaxHP,     Stat::DamageDealt};

void BaseCharacter::AddModifier(const Ref<IModifySoftCCTimer>& modifier) {
    for (const Stat stat : kModifiable) Changes(stat).AddModifier(modifier);
}
void BaseCharacter::RemoveModifier(const Ref<IModifySoftCCTimer>& modifier) {
    for (const Stat stat : kModifiable) Changes(stat).RemoveModifier(modifier);
}

}  // namespace talvenor
