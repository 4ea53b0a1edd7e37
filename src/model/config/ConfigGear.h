#pragma once

#include <array>

#include "model/config/ZKConfigDataTable.h"
#include "model/heroes/EClass.h"
#include "model/items/GearType.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

struct BaseAttribute;

struct ConfigGearRecord {
    int id = 0;
    std::string unstackCatalogId, stackCatalogId;
    std::string gearType;     // a GearType
    std::string heroClazzes;  // the EClass of heroes who may wear it, separated by ;
    std::string displayName, description, icon;
    int rarity = 0;  // an ItemRarity
    int tier = 0;
    int maxHP = 0;
    int atkDamage = 0;
    float atkSpeed = 0;
    float criticalRate = 0;
    int defense = 0;
    float evasion = 0;
    int recovery = 0;
    float lifeLeech = 0;
    float magicResist = 0;
    float physicalResist = 0;
    int bonusMaxHP = 0;
    float bonusMaxHPPercent = 0;
    int bonusAtkDamage = 0;
    float bonusAtkDamagePercent = 0;
    float bonusAtkSpeed = 0;
    float bonusAtkSpeedPercent = 0;
    float bonusCriticalRate = 0;
    float bonusCriticalDamage = 0;
    float bonusLifeLeech = 0;
    int bonusEvasion = 0;
    float bonusCooldownReduce = 0;
    int bonusDefense = 0;
    float bonusMagicResist = 0;
    float bonusPhysicResist = 0;
    float bonusCCReduce = 0;

    talvenor::GearType GearType{};
    std::vector<EClass> HeroClazzes;

    /// Returns the gear's attributes without the bonuses.
    BaseAttribute ToBaseAttribute() const;
    /// Copies the columns of another gear except its ids and classes, and adds "(Copy)" to the name and the
    /// description.
    void CopyFrom(const ConfigGearRecord& record);
};

class GearTable : public ZKConfigDataTable<ConfigGearRecord, &ConfigGearRecord::id> {
public:
    using Gears = std::vector<const ConfigGearRecord*>;

    const ConfigGearRecord* GetGearByID(int id) const { return GetRecordByIndex(id); }
    const ConfigGearRecord* GetGearByStackCatalogId(std::string_view catalogId) const {
        return stackGears_.Get(catalogId);
    }
    const ConfigGearRecord* GetGearByUnstackCatalogId(std::string_view catalogId) const {
        return unstackGears_.Get(catalogId);
    }
    /// Finds a gear by either of its two catalog ids.
    const ConfigGearRecord* GetGearByCatalogId(std::string_view catalogId) const;
    Gears GetListGearByType(GearType gearType) const;
    Gears GetListGearByTier(int tier) const;

protected:
    void RebuildIndex() override;

private:
    Map<std::string, const ConfigGearRecord*> stackGears_, unstackGears_;
};

class ConfigGear : public GearTable {
public:
    /// Returns the gears that a class wears at a rarity, or none if the class has no gear of its own.
    static const Gears& GetListGearByClass(EClass heroClass, ItemRarity rarity);
    static const Gears& GetListGearUltimateByClass(EClass heroClass) {
        return GetListGearByClass(heroClass, ItemRarity::Ultimate);
    }
    /// Returns the row that replaces an ultimate gear's own row at an enhance tier from 1 to 4, or null.
    static const ConfigGearRecord* GetGearOfUltimateTier(int enhanceTier, int id);
    /// Returns the row with the stats of a gear at this tier, or null if there is no such gear.
    static const ConfigGearRecord* GetRowOfStats(int id, int enhanceTier);

protected:
    void RebuildIndex() override;

private:
    std::array<std::array<Gears, 6>, 7> byClass_;  // by class and rarity
};

class ConfigGearUltimateTier1 : public GearTable {};
class ConfigGearUltimateTier2 : public GearTable {};
class ConfigGearUltimateTier3 : public GearTable {};
class ConfigGearUltimateTier4 : public GearTable {};

/// A hero that gets the gear of another class when the game equips it, for instance as an enemy.
struct ConfigGearMechRecord {
    int id = 0;  // of the hero
    std::string name;
    std::string gearClazzes;

    std::vector<EClass> GearClazzes;
};

class ConfigGearMech : public ZKConfigDataTable<ConfigGearMechRecord, &ConfigGearMechRecord::id> {
public:
    const ConfigGearMechRecord* GetRecordByID(int heroId) const { return GetRecordByIndex(heroId); }

protected:
    void RebuildIndex() override;
};

/// Enhancement points: how many the step to a star takes, and how many a gear gives as material at that star.
struct ConfigGearEnhanceRecord {
    int id = 0;
    int rarity = 0, star = 0;
    int needEPoint = 0, dividedEPoint = 0;
};

class ConfigGearEnhance : public ZKConfigDataTable<ConfigGearEnhanceRecord, &ConfigGearEnhanceRecord::id> {
public:
    /// Returns the row for a star, or null above the highest star.
    const ConfigGearEnhanceRecord* GetConfigByRarityAndStar(int rarity, int star) const {
        return byRarityAndStar_.Get(rarity * 1000 + star);
    }

protected:
    void RebuildIndex() override;

private:
    Map<int, const ConfigGearEnhanceRecord*> byRarityAndStar_;
};

}  // namespace talvenor
