#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

/// At which hero levels the skills of a rarity unlock and rise: ascending, separated by ";".
struct ConfigSkillLevelRecord {
    std::string rarity;
    std::string ultimateLevels;
    std::string skill1levels, skill2levels, skill3levels;

    const std::vector<int>& UltimateLevels() const { return levels[0]; }
    ItemRarity Rariry() const;

    std::vector<int> levels[4];  // the same as numbers: ultimate, skill 1, 2, 3
};

class ConfigSkillLevel : public ZKConfigDataTable<ConfigSkillLevelRecord, &ConfigSkillLevelRecord::rarity> {
public:
    const ConfigSkillLevelRecord* GetConfigRecordByRarity(ItemRarity rarity) const {
        return GetRecordByIndex(ToString(rarity));
    }
    const ConfigSkillLevelRecord* GetConfigRecordByRarity(std::string_view rarity) const {
        return GetRecordByIndex(rarity);
    }

    /// These return the level of the skill at a hero's level, or -1 while the skill is locked.
    int GetLevelUltimateSkill(ItemRarity rarity, int levelHero) const;
    int GetLevelSkill1(ItemRarity rarity, int levelHero) const;
    /// Returns the hero levels in a skill's cell, as texts. Skill 0 is the ultimate. Null for skills above 3.
    List<Text> GetLevelsSkill(ItemRarity rarity, int indexSkill) const;
    /// Returns the same as numbers: the hero level of each level of the skill.
    const std::vector<int>& GetLevelRequire(ItemRarity rarity, int indexSkill) const;
    /// These return the next hero level at which the skill unlocks or rises, or INT32_MAX if there is none.
    int FindNextUnlockOrLevelUltimateLevel(ItemRarity rarity, int currentLevel) const;
    int FindNextUnlockOrLevelAbility1Level(ItemRarity rarity, int currentLevel) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
