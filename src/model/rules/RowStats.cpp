// What rows of the hero, gear and artifact tables are worth as stats. Declared with the rows; worked out here
// because tables know no formulas.

#include "foundation/QEVGameConst.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/rules/BaseAttribute.h"
#include "model/rules/GameFormula.h"

namespace talvenor {

BaseAttribute ConfigHeroRecord::ToBaseAttribute() const {
    return {.maxHP = maxHP,
            .atkDamage = atkDamage,
            .atkSpeed = atkSpeed,
            .criticalRate = critRate,
            .defense = defense,
            .evasion = evasion,
            .recovery = recovery,
            .lifeLeech = lifeLeech,
            .magicResist = magicResist,
            .physicResist = physicResist};
}

int ConfigHeroRecord::GetMaxHPByLevel(int level, int tier, int division, int levelStrengthen) const {
    return GameFormula::GetTotalBaseStatValue(maxHP, growthStat, level, tier, division, levelStrengthen);
}
int ConfigHeroRecord::GetAtkDamageByLevel(int level, int tier, int division, int levelStrengthen) const {
    return GameFormula::GetTotalBaseStatValue(atkDamage, growthStat, level, tier, division, levelStrengthen);
}
int ConfigHeroRecord::GetDefenseByLevel(int level, int tier, int division, int levelStrengthen) const {
    return GameFormula::GetTotalBaseStatValue(defense, growthStat, level, tier, division, levelStrengthen);
}
int ConfigHeroRecord::GetMaxHPBonusTierDivision(int level, int tier, int division,
                                                int levelStrengthen) const {
    return GameFormula::GetBonusTierDivision(maxHP, growthStat, level, tier, division, levelStrengthen);
}
int ConfigHeroRecord::GetAtkDamageBonusTierDivision(int level, int tier, int division,
                                                    int levelStrengthen) const {
    return GameFormula::GetBonusTierDivision(atkDamage, growthStat, level, tier, division, levelStrengthen);
}
int ConfigHeroRecord::GetDefenseBonusTierDivision(int level, int tier, int division,
                                                  int levelStrengthen) const {
    return GameFormula::GetBonusTierDivision(defense, growthStat, level, tier, division, levelStrengthen);
}

int ConfigHeroRecord::GetTotalPowerRating(int level, int tier, int division, int levelStrengthen) const {
    BaseAttribute stats = ToBaseAttribute();
    stats.maxHP = GetMaxHPByLevel(level, tier, division, levelStrengthen);
    stats.atkDamage = GetAtkDamageByLevel(level, tier, division, levelStrengthen);
    stats.defense = GetDefenseByLevel(level, tier, division, levelStrengthen);
    return GameFormula::GetTotalPowerRating(stats, this);
}

int ConfigHeroRecord::TryEstimateHeroLevel(int power, int tier, int division) const {
    for (int level = 1; level <= QEVGameConst::MAXIMUM_HERO_LEVEL; ++level)
        if (GetTotalPowerRating(level, tier, division, 0) >= power) return level;
    return 1;
}

BaseAttribute ConfigGearRecord::ToBaseAttribute() const {
    return {.maxHP = maxHP,
            .atkDamage = atkDamage,
            .atkSpeed = atkSpeed,
            .criticalRate = criticalRate,
            .defense = defense,
            .evasion = evasion,
            .recovery = recovery,
            .lifeLeech = lifeLeech,
            .magicResist = magicResist,
            .physicResist = physicalResist};
}

BaseAttribute ConfigArtifactRecord::ToBaseAttributeByStar(std::string_view star) const {
    const ArtifactAttribute* stats = artifactAttributes.Find(star);
    if (!stats) return {};
    return {.maxHP = stats->UI_HP,
            .atkDamage = stats->UI_ATTACK_DAMAGE,
            .atkSpeed = stats->UI_ATTACK_SPEED,
            .criticalRate = stats->UI_CRITICAL_RATE_PERCENT,
            .defense = stats->UI_DEFENSE,
            .evasion = stats->UI_EVASION_PERCENT,
            .recovery = stats->UI_RECOVERY,
            .lifeLeech = stats->UI_LIFE_LEECH,
            .magicResist = stats->UI_MAGICAL_DAMAGE_R_PERCENT,
            .physicResist = stats->UI_PHYSICAL_DAMAGE_R_PERCENT};
}

BonusAttribute ConfigArtifactRecord::ToBonusAttributeByStar(std::string_view star) const {
    const ArtifactAttribute* stats = artifactAttributes.Find(star);
    if (!stats) return {};
    return {.bonusMaxHPPercent = stats->UI_BONUS_MAX_HP_PERCENT,
            .bonusAtkDamagePercent = stats->UI_BONUS_ATK_DAMAGE_PERCENT,
            .bonusDefensePercent = stats->UI_BONUS_DEFENSE_PERCENT};
}

}  // namespace talvenor
