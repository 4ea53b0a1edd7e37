#pragma once

#include <array>

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/heroes/EClass.h"
#include "model/heroes/EGender.h"
#include "model/heroes/ERace.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

/// The base values of a hero or a boss.
struct ConfigHeroRecord {
    int id = 0;
    std::string catalogId;  // of the item that stands for the hero: "hero_Kha"
    std::string name;
    std::string classes, races, rarity;  // names of members, joined by &
    float growthStat = 0;
    int maxHP = 0;
    int atkDamage = 0;
    float atkSpeed = 0;
    float atkRange = 0;
    float atkPoint = 0;
    float movSpeed = 0;
    int defense = 0;
    float evasion = 0;
    float critRate = 0;
    float physicResist = 0;
    float magicResist = 0;
    float lifeLeech = 0;
    float reduceCC = 0;
    int recovery = 0;
    std::string abilityList;  // names, joined by |
    int rangeType = 0;
    int unableSummon = 0;
    std::string gender;

    ItemRarity GetHeroRarity() const;
    ERace Race_() const;
    EClass Classes_() const;
    /// These three return parsed cells. Races adds ERace::All. If a cell has an unknown name, Races returns
    /// an empty list, Gender returns ThirdGender, and Classes throws std::invalid_argument.
    List<ERace> Races() const;
    List<EClass> Classes() const;
    EGender Gender() const;
    std::vector<std::string> abilities() const;
    std::string GetHeroShardId() const;

    /// Copies everything but the ids and whether it can be summoned, and adds "(Copy)" to the name.
    void CopyFrom(const ConfigHeroRecord& record);
};

class ConfigHero : public ZKConfigDataTable<ConfigHeroRecord, &ConfigHeroRecord::id> {
public:
    using Heroes = std::vector<const ConfigHeroRecord*>;

    const ConfigHeroRecord* GetConfigRecordById(int id) const { return GetRecordByIndex(id); }
    /// Returns the row of a hero. A trial copy has the same row as the hero.
    const ConfigHeroRecord* GetConfigRecordByCatalogId(std::string_view catalogId) const;
    /// Returns the hero whose shards have this id, such as "shard_Kha", or null if the item isn't a shard.
    const ConfigHeroRecord* FindByShardId(std::string_view shardId) const;
    /// Returns the rarity of a hero, or Common for trial copies and unknown heroes.
    ItemRarity GetHeroRarityByCatalogId(std::string_view catalogId) const;
    std::string GetHeroShardIdByCatalogId(std::string_view catalogId) const;

    const Heroes& GetListRecordsByRarity(ItemRarity rarity, bool onlyHeroAvailable) const;
    std::vector<int> GetIdsHeroBasedOnFilter(ERace race) const;
    Heroes GetChessByClassOrRace(std::string_view classOrRace) const;
    /// Returns the last hero of a rarity that can be summoned, or else the first hero in the table.
    const ConfigHeroRecord* PickHeroHighestIDCanSummon(ItemRarity rarity) const;

protected:
    void RebuildIndex() override;

private:
    std::array<Heroes, 6> heroesByRarity_, heroesAvailableByRarity_;
};

}  // namespace talvenor
