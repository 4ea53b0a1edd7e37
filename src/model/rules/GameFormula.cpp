#include "model/rules/GameFormula.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "foundation/QEVGameConst.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroLevelFactor.h"
#include "model/config/ConfigHeroPowerMatrixEvent.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/HeroGearInfo.h"
#include "model/rules/BaseAttribute.h"

namespace talvenor {
namespace {

struct Divisions {
    int count;
    float bonus[5];
};
constexpr Divisions kTierBonus[QEVGameConst::MAX_TIER] = {
    {3, {1, 1, 1}},
    {3, {1.4252f, 2.0488675f, 2.9708579f}},
    {3, {4.456287f, 5.4589515f, 6.6701946f}},
    {3, {7.876833f, 8.492801f, 9.145898f}},
    {3, {10.47754f, 11.315743f, 12.164424f}},
    {5, {13.413305f, 14.2945595f, 15.152232f, 16.061367f, 17.02505f}}};

/// A hero's progress within its ranges.
struct Progress {
    int level, tier, division;
    Progress(int level, int tier, int division)
        : level(std::clamp(level, QEVGameConst::MINIMUM_HERO_LEVEL, QEVGameConst::MAXIMUM_HERO_LEVEL)),
          tier(std::clamp(tier, 0, QEVGameConst::MAX_TIER - 1)),
          division(std::clamp(division, 0, kTierBonus[this->tier].count - 1)) {}
};

/// Returns the number of stars up to which all stats of a gear grow.
int StarCap(int rarity) {
    constexpr int kCaps[] = {0, 3, 5, 7, 15, 20};
    return rarity >= 0 && rarity <= 5 ? kCaps[rarity] : 0;
}

float Grown(float stat, int stars) { return stat + stat * 0.1f * static_cast<float>(stars); }
int Grown(int stat, int stars) { return RoundHalfEven(Grown(static_cast<float>(stat), stars)); }

}  // namespace

int GameFormula::GetTotalBaseStatValue(int baseStat, int level, int tier, int division, int levelStrengthen) {
    Progress at(level, tier, division);
    float strengthen = ConfigStrengthenLevelFactor::GetLevelFactor(levelStrengthen, at.tier, at.division);
    float growth = ConfigHeroLevelFactor::GetLevelFactor(at.level, at.tier, at.division);
    return TruncToInt(strengthen *
                      (kTierBonus[at.tier].bonus[at.division] * static_cast<float>(baseStat) * growth));
}

int GameFormula::GetBonusTierDivision(int baseStat, int level, int tier, int division, int levelStrengthen) {
    Progress at(level, tier, division);
    float strengthen = levelStrengthen % 10 == 0 ? 1
                                                 : ConfigStrengthenLevelFactor::GetLevelFactor(
                                                       levelStrengthen, at.tier, at.division);
    float plain = ConfigHeroLevelFactor::GetLevelFactor(at.level, 0, 0) * static_cast<float>(baseStat);
    auto total = static_cast<float>(GetTotalBaseStatValue(baseStat, level, tier, division, levelStrengthen));
    return RoundHalfEven(std::max(total - strengthen * plain, 0.0f));
}

BaseAttribute GameFormula::GetGearStatLevelUp(const BaseAttribute& attr, int level, int rarity) {
    return GetGearStatNoLimit(attr, std::clamp(level, 0, StarCap(rarity)), rarity);
}

BaseAttribute GameFormula::GetGearStatNoLimit(const BaseAttribute& attr, int level, int rarity) {
    int stars = std::clamp(level, 0, StarCap(rarity));
    return {.level = level,
            .maxHP = Grown(attr.maxHP, level),
            .atkDamage = Grown(attr.atkDamage, level),
            .atkSpeed = RoundToDecimals(Grown(attr.atkSpeed, stars), 3),
            .criticalRate = Grown(attr.criticalRate, stars),
            .defense = Grown(attr.defense, level),
            .evasion = Grown(attr.evasion, stars),
            .recovery = Grown(attr.recovery, stars),
            .lifeLeech = Grown(attr.lifeLeech, stars),
            .magicResist = Grown(attr.magicResist, stars),
            .physicResist = Grown(attr.physicResist, stars)};
}

int GameFormula::GetTotalPowerRating(const BaseAttribute& attr, const ConfigHeroRecord* origin) {
    float speed = attr.atkSpeed * 100 * 5;
    float baseSpeed = 0;
    int recovery = attr.recovery;
    if (origin) {
        speed = (attr.atkSpeed - origin->atkSpeed) / origin->atkSpeed * 100 * 5;
        baseSpeed = origin->atkSpeed;
        recovery = origin->recovery;
    }
    return CeilToInt(speed + (static_cast<float>(attr.atkDamage) * 3.7f + baseSpeed * 100) +
                     static_cast<float>(attr.maxHP) * 0.2f + static_cast<float>(attr.defense) * 3.7f +
                     attr.lifeLeech * 38 + attr.evasion * 38 + attr.physicResist * 45 +
                     attr.magicResist * 45 + static_cast<float>(recovery) * 4.8f + attr.criticalRate * 74);
}

int GameFormula::GetHeroPowerRating(const BattleHeroInfo& heroInfo) {
    return HeroHelper::FindHeroStats(heroInfo).power;
}

/// Doesn't limit stars by rarity, because enemies may wear gears with more stars than their rarity allows.
BaseAttribute GameFormula::GetNormalGear(const List<std::shared_ptr<HeroGearInfo>>& listGear) {
    BaseAttribute sum;
    for (const auto& worn : listGear) {
        const ConfigGearRecord* gear = ConfigGear::GetRowOfStats(worn->id, worn->tier);
        if (!gear) {
            if (!GameConfigManager::ConfigArtifact->GetArtifactbyId(worn->id))
                LogError("conf gear {} null", worn->id);
            continue;
        }
        const BaseAttribute stats = GetGearStatNoLimit(gear->ToBaseAttribute(), worn->lv, worn->rarity);
        sum.AddAttribute(stats, true);
        if (worn->isRaceBonus) sum.AddAttribute(stats.Copy(0.3f), true);
    }
    return sum;
}

BaseAttribute GameFormula::GetArtifact(const List<std::shared_ptr<HeroGearInfo>>& listGear,
                                       const BaseAttribute& basicAttribute) {
    const auto share = [](float percent, int stat) {
        return RoundHalfEven(percent / 100 * static_cast<float>(stat));
    };
    BaseAttribute sum;
    for (const auto& worn : listGear) {
        const ConfigArtifactRecord* artifact = GameConfigManager::ConfigArtifact->GetArtifactbyId(worn->id);
        if (!artifact) continue;
        const ArtifactAttribute gain = artifact->AttributeAt(worn->lv);
        sum.AddAttribute({.maxHP = gain.UI_HP,
                          .atkDamage = gain.UI_ATTACK_DAMAGE,
                          .atkSpeed = gain.UI_ATTACK_SPEED,
                          .criticalRate = gain.UI_CRITICAL_RATE_PERCENT,
                          .defense = gain.UI_DEFENSE,
                          .evasion = gain.UI_EVASION_PERCENT,
                          .recovery = gain.UI_RECOVERY,
                          .lifeLeech = gain.UI_LIFE_LEECH,
                          .magicResist = gain.UI_MAGICAL_DAMAGE_R_PERCENT,
                          .physicResist = gain.UI_PHYSICAL_DAMAGE_R_PERCENT},
                         true);
        sum.ApplyGear({.maxHP = share(gain.UI_BONUS_MAX_HP_PERCENT, basicAttribute.maxHP),
                       .atkDamage = share(gain.UI_BONUS_ATK_DAMAGE_PERCENT, basicAttribute.atkDamage),
                       .defense = share(gain.UI_BONUS_DEFENSE_PERCENT, basicAttribute.defense)});
    }
    return sum;
}

int GameFormula::GetLevelFromPowerRating(int power, int defaultLevel) {
    for (const ConfigHeroPowerMatrixEventRecord* record :
         GameConfigManager::configHeroPowerMatrixEvent->Records())
        if (record->power >= power) return record->level;
    return defaultLevel;
}

int GameFormula::GetLevelFromPowerRating(int tier, int division, int power, int defaultLevel) {
    for (const ConfigHeroPowerMatrixEventRecord* record :
         GameConfigManager::configHeroPowerMatrixEvent->Records())
        if (record->tier == tier && record->division == division && record->power >= power)
            return record->level;
    return defaultLevel;
}

}  // namespace talvenor
