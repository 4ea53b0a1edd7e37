// How the attributes of a hero unit are built for a battle: from its row, its progress, its skin, its gear,
// its artifacts and its signature item.

#include <algorithm>

#include "battle/units/BaseCharacter.h"
#include "battle/units/CharacterData.h"
#include "engine/core/Log.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/items/HeroGearInfo.h"
#include "model/rules/GameFormula.h"

namespace talvenor {

void BaseCharacter::InitAttribute(const std::shared_ptr<CharacterData>& data) {
    ClearAllCallback();
    InitCharacterAttribute(data);
    if (!charAttr) return;
    UpdateCharacterAttributeBySkin(skinId);
    InitGearAttribute();
    InitArtifactAttribute();
    const ConfigSignatureItemRecord* signature = GameConfigManager::ConfigSignatureItem->GetConfigByid(Id());
    float extraSpeed = signature ? signature->GetASStats(levelSignature) : 0;

    charAttr->baseAttr.ApplyGear(gearAttr);
    charAttr->baseAttr.ApplyArtifact(artifactAttr, charAttrByLevel_, artifactBonusAttr_);
    charAttr->currentHP = charAttr->baseAttr.maxHP;
    charAttr->currentMana = 0;
    IsCanMoveOnPerforming = false;
    totalDealDamage = totalTakeDamage = totalHeal = 0;
    AttributeRef = charAttr;
    InitOriginAttribute(*charAttr);
    Type_ = CharacterType::Character;

    // Attack speed from outside is a buff for the whole battle that no cleanse takes away.
    extraSpeed += artifactAttr.atkSpeed + gearAttr.atkSpeed;
    if (extraSpeed > 0)
        Give(Stat::AttackSpeed, MakePooled<BuffConst_>(TimerConstant::TIME_BATTLE, extraSpeed * 100, 0.0f),
             this);
    recoverTimer = 0;
}

void BaseCharacter::InitCharacterAttribute(const std::shared_ptr<CharacterData>& data) {
    if (!data) return LogError("Character Data null ne");
    Data = data;
    charAttr = std::make_shared<CharacterAttribute>(data->charAttr);
    SetId(data->Id());
    Name = data->name();
    classes_ = data->Classes();
    races_ = data->Races();
    Gender = data->Gender();

    BaseAttribute& stats = charAttr->baseAttr;
    const UnitInfoData& row = data->info;
    stats.maxHP = row.GetMaxHPByLevel(level, tier, division, levelStrengthen);
    stats.atkDamage = row.GetAtkDamageByLevel(level, tier, division, levelStrengthen);
    stats.defense = row.GetDefenseByLevel(level, tier, division, levelStrengthen);
    charAttrByLevel_ = stats;

    stats.ApplyElderTree(levelTree, charAttrByLevel_);
    if (const ConfigSignatureItemRecord* signature =
            GameConfigManager::ConfigSignatureItem->GetConfigByid(Id()))
        stats.ApplySignAndReturnExtraATKSpeedBounus(*signature, levelSignature, charAttrByLevel_);
    OnChangedTotalAttr(stats);
}

void BaseCharacter::UpdateCharacterAttributeBySkin(int skin) {
    const ConfigHeroSkinRecord* bonus = GameConfigManager::configHeroSkin->GetConfigRecordById(skin);
    if (!bonus || !Data) return;
    BaseAttribute& stats = charAttr->baseAttr;
    const UnitInfoData& row = Data->info;
    auto share = [](int stat, int percent) {
        return TruncToInt(static_cast<float>(stat) * static_cast<float>(percent) / 100);
    };
    stats.maxHP = SaturatedSum(stats.maxHP, share(charAttrByLevel_.maxHP, bonus->maxHpPercentBonus));
    stats.atkDamage =
        SaturatedSum(stats.atkDamage, share(charAttrByLevel_.atkDamage, bonus->atkDamagePercentBonus));
    stats.defense = SaturatedSum(stats.defense, share(charAttrByLevel_.defense, bonus->defensePercentBonus));
    stats.evasion += row.evasion * bonus->evasionPercentBonus / 100;
    stats.criticalRate += bonus->critRatePercentBonus;
    stats.physicResist += row.physicResist * bonus->physicResistPercentBonus / 100;
    stats.magicResist += row.magicResist * bonus->magicResistPercentBonus / 100;
    stats.lifeLeech += row.lifeLeech * bonus->lifeLeechPercentBonus / 100;
}

void BaseCharacter::InitGearAttribute() { gearAttr = GameFormula::GetNormalGear(listGearEquipped); }

void BaseCharacter::InitArtifactAttribute() {
    artifactAttr = {};
    artifactBonusAttr_ = {};
    for (const std::shared_ptr<HeroGearInfo>& artifact : listGearEquipped) {
        const ConfigArtifactRecord* record = GameConfigManager::ConfigArtifact->GetArtifactbyId(artifact->id);
        if (!record) continue;
        const std::string star = std::to_string(artifact->lv);
        artifactAttr.AddAttribute(record->ToBaseAttributeByStar(star), true);
        artifactBonusAttr_.AddBonusAttribute(record->ToBonusAttributeByStar(star));
    }
}

void BaseCharacter::InitOriginAttribute(const CharacterAttribute& attributes) {
    constexpr int kDeafToSilence = 74;
    IsImmuneToSillentEffect = Id() == kDeafToSilence;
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
    extraOnFoot_ = 0;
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
    ForgetPower();
    for (auto* effects : {&EffectsOnNormalAttack, &EffectOnCasterWhenAttack, &AffectWhenTakeDamge})
        effects->clear();
}

void BaseCharacter::ResetCCData() {
    ResetNegativeCC();
    for (CCValueType* state :
         {&Immortal, &Immune, &CantBeChosen, &Ignored, &Stasis, &IgnoreMagicDamage, &IgnoreAllDamage,
          &DontReceiveDameBurnOverTime, &DontReceiveDameOverTime, &ForceAttackTarget, &CantChangedPosition})
        state->Reset();
}

void BaseCharacter::ResetNegativeCC() {
    Stone.RemoveMaterials();
    for (CCValueType* state :
         {&Sleep, &Root, &Silent, &Stun, &Taunt, &AirBone, static_cast<CCValueType*>(&Stone), &Hex, &Terrify,
          &Ghost, &Disarm, &Mesmerize})
        state->Reset();
    Stone.RemoveMaterials.Clear();
    Stone.RemoveMaterials.Add(Ref<BaseCharacter>(this), [this] { OnEndStone(); });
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
