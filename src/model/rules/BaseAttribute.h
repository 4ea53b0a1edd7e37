#pragma once

#include <string_view>

namespace talvenor {

struct BonusAttribute;
struct ConfigSignatureItemRecord;

/// The stats of a hero, or what a gear, an artifact, a signature or a skin adds to them.
struct BaseAttribute {
    int level = 0;  // of the hero, or the stars of a gear
    int power = 0;
    int maxHP = 0;
    int atkDamage = 0;
    float atkSpeed = 0;  // attacks per second; in a bonus an addition, or a share of the hero's own
    float criticalRate = 0;
    int defense = 0;
    float evasion = 0;
    int recovery = 0;
    float lifeLeech = 0;
    float magicResist = 0;
    float physicResist = 0;

    /// The stats times a factor; level and power start at 0.
    BaseAttribute Copy(float factor) const;
    /// A gear's attack speed is added; any other one is a share of this record's speed.
    void AddAttribute(const BaseAttribute& attr, bool isGear);
    /// Adds percentages of what the hero has by its level alone.
    void AddBonusAttribute(const BaseAttribute& heroAttrByLevel, const BonusAttribute& bonus);
    /// Everything but the attack speed, which the battle adds as a change of its own.
    void ApplyGear(const BaseAttribute& attr);
    void ApplyArtifact(const BaseAttribute& artifact, const BaseAttribute& heroAttrByLevel,
                       const BonusAttribute& bonus);
    /// What the elder tree adds at its level.
    void ApplyElderTree(int levelTree, const BaseAttribute& heroAttrByLevel);
    /// The same for the hero's signature item; answers the attack speed that was left out.
    float ApplySignAndReturnExtraATKSpeedBounus(const ConfigSignatureItemRecord& signature,
                                                int signatureLevel, const BaseAttribute& heroAttrByLevel);
    /// That attack speed alone, for a hero by its id; 0 without a signature item.
    static float ApplySignAndReturnExtraATKSpeedBounus(int heroId, int signatureLevel);

    /// The term under which a stat's name is translated.
    static std::string_view ToKeyLocalize(std::string_view stat);

    bool operator==(const BaseAttribute&) const = default;
};

/// What gears and artifacts add beyond plain stats; percentages are percents.
struct BonusAttribute {
    int bonusMaxHP = 0;
    float bonusMaxHPPercent = 0;
    int bonusAtkDamage = 0;
    float bonusAtkDamagePercent = 0;
    float bonusAtkSpeed = 0;
    float bonusAtkSpeedPercent = 0;
    int bonusAccuracy = 0;
    float bonusCriticalRate = 0;
    float bonusCriticalDamage = 0;
    float bonusLifeLeech = 0;
    int bonusEvasion = 0;
    float bonusCooldownReduce = 0;
    int bonusDefense = 0;
    float bonusDefensePercent = 0;
    float bonusMagicResist = 0;
    float bonusPhysicResist = 0;
    float bonusCCReduce = 0;

    /// Adds the percentages of HP, attack and defence.
    void AddBonusAttribute(const BonusAttribute& other);
};

}  // namespace talvenor
