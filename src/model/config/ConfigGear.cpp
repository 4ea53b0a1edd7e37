#include "model/config/ConfigGear.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/BaseAttribute.h"

namespace talvenor {
namespace {

constexpr EClass kClasses[] = {EClass::Assassin, EClass::Knight,  EClass::Mage,   EClass::Mech,
                               EClass::Ranger,   EClass::Warrior, EClass::Warlock};

std::vector<EClass> ReadClasses(std::string_view clazzes, int id) {
    std::vector<EClass> classes;
    for (std::string_view name : Split(clazzes, ';')) {
        auto one = ParseEnum<EClass>(name);
        if (!one)
            throw std::invalid_argument(
                fmt::format("GearConfig: Can not convert string {} to enum EClass, id={}", clazzes, id));
        classes.push_back(*one);
    }
    return classes;
}

}  // namespace

COLUMNS(ConfigGearRecord, id, unstackCatalogId, stackCatalogId, gearType, heroClazzes, displayName,
        description, icon, rarity, tier, maxHP, atkDamage, atkSpeed, criticalRate, defense, evasion, recovery,
        lifeLeech, magicResist, physicalResist, bonusMaxHP, bonusMaxHPPercent, bonusAtkDamage,
        bonusAtkDamagePercent, bonusAtkSpeed, bonusAtkSpeedPercent, bonusCriticalRate, bonusCriticalDamage,
        bonusLifeLeech, bonusEvasion, bonusCooldownReduce, bonusDefense, bonusMagicResist, bonusPhysicResist,
        bonusCCReduce);
TABLE(ConfigGear);
TABLE(ConfigGearUltimateTier1);
TABLE(ConfigGearUltimateTier2);
TABLE(ConfigGearUltimateTier3);
TABLE(ConfigGearUltimateTier4);
COLUMNS(ConfigGearMechRecord, id, name, gearClazzes);
TABLE(ConfigGearMech);
COLUMNS(ConfigGearEnhanceRecord, id, rarity, star, needEPoint, dividedEPoint);
TABLE(ConfigGearEnhance);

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

void ConfigGearRecord::CopyFrom(const ConfigGearRecord& record) {
    ConfigGearRecord copy = record;
    copy.id = id;
    copy.unstackCatalogId = unstackCatalogId;
    copy.stackCatalogId = stackCatalogId;
    copy.heroClazzes = heroClazzes;
    copy.GearType = GearType;
    copy.HeroClazzes = HeroClazzes;
    copy.displayName += " (Copy)";
    copy.description += " (Copy)";
    *this = std::move(copy);
}

void GearTable::RebuildIndex() {
    stackGears_.clear();
    unstackGears_.clear();
    for (ConfigGearRecord* gear : records) {
        auto type = ParseEnum<GearType>(gear->gearType);
        if (!type)
            throw std::invalid_argument("Can not convert string " + gear->gearType + " to enum GearType");
        gear->GearType = *type;
        gear->HeroClazzes = ReadClasses(gear->heroClazzes, gear->id);
        stackGears_.Add(gear->stackCatalogId, gear);
        unstackGears_.Add(gear->unstackCatalogId, gear);
    }
}

const ConfigGearRecord* GearTable::GetGearByCatalogId(std::string_view catalogId) const {
    const ConfigGearRecord* gear = GetGearByStackCatalogId(catalogId);
    return gear ? gear : GetGearByUnstackCatalogId(catalogId);
}

GearTable::Gears GearTable::GetListGearByType(GearType gearType) const {
    Gears gears;
    for (const ConfigGearRecord* gear : Records())
        if (gear->GearType == gearType) gears.push_back(gear);
    return gears;
}

GearTable::Gears GearTable::GetListGearByTier(int tier) const {
    Gears gears;
    for (const ConfigGearRecord* gear : Records())
        if (gear->tier == tier) gears.push_back(gear);
    return gears;
}

void ConfigGear::RebuildIndex() {
    GearTable::RebuildIndex();
    byClass_ = {};
    for (const ConfigGearRecord* gear : Records())
        for (size_t i = 0; i < std::size(kClasses); ++i)
            if (gear->rarity >= 0 && gear->rarity < 6 && std::ranges::count(gear->HeroClazzes, kClasses[i]))
                byClass_[i][gear->rarity].push_back(gear);
}

const ConfigGear::Gears& ConfigGear::GetListGearByClass(EClass heroClass, ItemRarity rarity) {
    static const Gears none;
    size_t place = std::ranges::find(kClasses, heroClass) - kClasses;
    auto ofRarity = static_cast<size_t>(rarity);
    if (place == std::size(kClasses) || ofRarity >= 6) return none;
    return GameConfigManager::configGear->byClass_[place][ofRarity];
}

const ConfigGearRecord* ConfigGear::GetRowOfStats(int id, int enhanceTier) {
    const ConfigGearRecord* own = GameConfigManager::configGear->GetGearByID(id);
    if (!own || own->rarity != static_cast<int>(ItemRarity::Ultimate)) return own;
    const ConfigGearRecord* enhanced = GetGearOfUltimateTier(enhanceTier, id);
    return enhanced ? enhanced : own;
}

const ConfigGearRecord* ConfigGear::GetGearOfUltimateTier(int enhanceTier, int id) {
    switch (enhanceTier) {
        case 1:
            return GameConfigManager::configGearUltimateTier1->GetGearByID(id);
        case 2:
            return GameConfigManager::configGearUltimateTier2->GetGearByID(id);
        case 3:
            return GameConfigManager::configGearUltimateTier3->GetGearByID(id);
        case 4:
            return GameConfigManager::configGearUltimateTier4->GetGearByID(id);
        default:
            return nullptr;
    }
}

void ConfigGearMech::RebuildIndex() {
    for (ConfigGearMechRecord* hero : records) hero->GearClazzes = ReadClasses(hero->gearClazzes, hero->id);
}

void ConfigGearEnhance::RebuildIndex() {
    byRarityAndStar_.clear();
    for (const ConfigGearEnhanceRecord* record : Records())
        byRarityAndStar_.Add(record->rarity * 1000 + record->star, record);
}

}  // namespace talvenor
