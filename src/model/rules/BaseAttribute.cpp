#include "model/rules/BaseAttribute.h"

#include <utility>

#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

BaseAttribute BaseAttribute::Copy(float factor) const {
    auto scaled = [&](int stat) { return RoundHalfEven(static_cast<float>(stat) * factor); };
    BaseAttribute copy;
    copy.maxHP = scaled(maxHP);
    copy.atkDamage = scaled(atkDamage);
    copy.atkSpeed = atkSpeed * factor;
    copy.criticalRate = criticalRate * factor;
    copy.defense = scaled(defense);
    copy.evasion = evasion * factor;
    copy.recovery = scaled(recovery);
    copy.lifeLeech = lifeLeech * factor;
    copy.magicResist = magicResist * factor;
    copy.physicResist = physicResist * factor;
    return copy;
}

void BaseAttribute::AddAttribute(const BaseAttribute& attr, bool isGear) {
    atkSpeed += isGear ? attr.atkSpeed : atkSpeed * attr.atkSpeed;
    ApplyGear(attr);
}

void BaseAttribute::ApplyGear(const BaseAttribute& attr) {
    maxHP = SaturatedSum(maxHP, attr.maxHP);
    atkDamage = SaturatedSum(atkDamage, attr.atkDamage);
    criticalRate += attr.criticalRate;
    defense = SaturatedSum(defense, attr.defense);
    evasion += attr.evasion;
    recovery = SaturatedSum(recovery, attr.recovery);
    lifeLeech += attr.lifeLeech;
    magicResist += attr.magicResist;
    physicResist += attr.physicResist;
}

void BaseAttribute::AddBonusAttribute(const BaseAttribute& heroAttrByLevel, const BonusAttribute& bonus) {
    auto share = [](float percent, int stat) {
        return RoundHalfEven(percent / 100 * static_cast<float>(stat));
    };
    maxHP = SaturatedSum(maxHP, share(bonus.bonusMaxHPPercent, heroAttrByLevel.maxHP));
    atkDamage = SaturatedSum(atkDamage, share(bonus.bonusAtkDamagePercent, heroAttrByLevel.atkDamage));
    defense = SaturatedSum(defense, share(bonus.bonusDefensePercent, heroAttrByLevel.defense));
}

void BaseAttribute::ApplyArtifact(const BaseAttribute& artifact, const BaseAttribute& heroAttrByLevel,
                                  const BonusAttribute& bonus) {
    ApplyGear(artifact);
    AddBonusAttribute(heroAttrByLevel, bonus);
}

void BaseAttribute::ApplyElderTree(int levelTree, const BaseAttribute& heroAttrByLevel) {
    auto share = [&](int stat) {
        return TruncToInt(static_cast<float>(stat) * 0.002f * static_cast<float>(levelTree));
    };
    maxHP = SaturatedSum(maxHP, share(heroAttrByLevel.maxHP));
    atkDamage = SaturatedSum(atkDamage, share(heroAttrByLevel.atkDamage));
    defense = SaturatedSum(defense, share(heroAttrByLevel.defense));
}

float BaseAttribute::ApplySignAndReturnExtraATKSpeedBounus(const ConfigSignatureItemRecord& signature,
                                                           int signatureLevel,
                                                           const BaseAttribute& heroAttrByLevel) {
    auto share = [](float fraction, int stat) { return TruncToInt(fraction * static_cast<float>(stat)); };
    maxHP = SaturatedSum(maxHP, share(signature.GetHpStats(signatureLevel), heroAttrByLevel.maxHP));
    atkDamage =
        SaturatedSum(atkDamage, share(signature.GetAtkStats(signatureLevel), heroAttrByLevel.atkDamage));
    defense = SaturatedSum(defense, share(signature.GetDefStats(signatureLevel), heroAttrByLevel.defense));
    lifeLeech += signature.GetLLStats(signatureLevel) * 100;
    magicResist += signature.GetMRStats(signatureLevel) * 100;
    physicResist += signature.GetPRStats(signatureLevel) * 100;
    criticalRate += signature.GetCritStats(signatureLevel) * 100;
    evasion += signature.GetDodgeStats(signatureLevel) * 100;
    return signature.GetASStats(signatureLevel);
}

float BaseAttribute::ApplySignAndReturnExtraATKSpeedBounus(int heroId, int signatureLevel) {
    const ConfigSignatureItemRecord* signature =
        GameConfigManager::ConfigSignatureItem->GetConfigByid(heroId);
    return signature ? signature->GetASStats(signatureLevel) : 0;
}

std::string_view BaseAttribute::ToKeyLocalize(std::string_view stat) {
    static constexpr std::pair<std::string_view, std::string_view> kTerms[] = {
        {"atkDamage", "UI_ATTACK_DAMAGE"},
        {"atkSpeed", "UI_ATTACK_SPEED_BONUS"},
        {"criticalRate", "UI_CRITICAL_RATE"},
        {"defense", "UI_DEFENSE"},
        {"evasion", "UI_EVASION"},
        {"recovery", "UI_RECOVERY"},
        {"lifeLeech", "UI_LIFE_LEECH"},
        {"magicResist", "UI_MAGICAL_DAMAGE_R"},
        {"physicResist", "UI_PHYSICAL_DAMAGE_R"}};
    for (const auto& [name, term] : kTerms)
        if (name == stat) return term;
    return "UI_MAX_HP";
}

void BonusAttribute::AddBonusAttribute(const BonusAttribute& other) {
    bonusMaxHPPercent += other.bonusMaxHPPercent;
    bonusAtkDamagePercent += other.bonusAtkDamagePercent;
    bonusDefensePercent += other.bonusDefensePercent;
}

DESCRIBE(BaseAttribute,
         MEMBERS(level, power, maxHP, atkDamage, atkSpeed, criticalRate, defense, evasion, recovery,
                 lifeLeech, magicResist, physicResist));

}  // namespace talvenor
