#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

/// A hero's signature item. The stats are those of its highest level; lower levels add less.
struct ConfigSignatureItemRecord {
    int id = 0;  // of the hero
    int rarity = 0;
    std::string heroName, signatureName, skillName;
    float maxLevel = 0;
    float maxHP = 0, maxAttack = 0, maxDef = 0;
    float maxAS = 0, maxPR = 0, maxMR = 0, maxCrit = 0, maxDodge = 0, maxLL = 0;
    std::string milestones;  // the levels that unlock or improve abilities
    bool enable = false;

    std::vector<int> Milestones;

    ItemRarity Rarity() const { return static_cast<ItemRarity>(rarity); }
    float GetHpStats(int level) const { return StatAt(level, maxHP); }
    float GetAtkStats(int level) const { return StatAt(level, maxAttack); }
    float GetDefStats(int level) const { return StatAt(level, maxDef); }
    float GetASStats(int level) const { return StatAt(level, maxAS); }
    float GetPRStats(int level) const { return StatAt(level, maxPR); }
    float GetMRStats(int level) const { return StatAt(level, maxMR); }
    float GetCritStats(int level) const { return StatAt(level, maxCrit); }
    float GetDodgeStats(int level) const { return StatAt(level, maxDodge); }
    float GetLLStats(int level) const { return StatAt(level, maxLL); }
    /// Returns the next milestone, or the last one if all are reached. Returns 0 if there is none.
    int GetNextMilestoneByLevel(int level) const;

private:
    float StatAt(int level, float most) const;
};

class ConfigSignatureItem
    : public ZKConfigDataTable<ConfigSignatureItemRecord, &ConfigSignatureItemRecord::id> {
public:
    /// The tier from which on a hero can activate its signature item.
    static constexpr int kActivationTier = 4;

    const ConfigSignatureItemRecord* GetConfigByid(int heroId) const { return GetRecordByIndex(heroId); }
    const ConfigSignatureItemRecord* GetConfigByHeroCatalogId(std::string_view heroCatalogId) const;

protected:
    void RebuildIndex() override;
};

/// The abilities that a signature item gives a hero in battle, by the item's level.
struct ConfigSignatureAbilityRecord {
    int id = 0;  // of the hero
    std::string name;
    std::string Sign0, Sign10, Sign20, Sign30;  // names, joined by |

    /// Returns the abilities at a signature level, or null below 0. The columns begin at levels 0, 10, 20 and
    /// 30.
    List<Text> GetSign(int levelSign) const;
};

class ConfigSignatureAbility
    : public ZKConfigDataTable<ConfigSignatureAbilityRecord, &ConfigSignatureAbilityRecord::id> {
public:
    static constexpr int LEVEL_SIGN_MIN = 0, LEVEL_SIGN_MAX = 30;

    const ConfigSignatureAbilityRecord* GetConfigRecordById(int heroId) const {
        return GetRecordByIndex(heroId);
    }
};

/// The emblems that a level costs. Only one of the columns is above 0.
struct ConfigSignatureEnhanceRecord {
    int lv = 0;
    int regular = 0, super = 0, mighty = 0;

    int GetResourceRequired() const { return regular > 0 ? regular : super > 0 ? super : mighty; }
};

class ConfigSignatureEnhance
    : public ZKConfigDataTable<ConfigSignatureEnhanceRecord, &ConfigSignatureEnhanceRecord::lv> {
public:
    /// Returns the row of a level. Levels outside the table get the first or last row.
    const ConfigSignatureEnhanceRecord* GetConfigByLevel(int level) const;
};

}  // namespace talvenor
