#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigHeroSkinRecord {
    ConfigHeroSkinRecord() = default;
    /// Makes an entry for a hero's default look, which is listed like a skin.
    ConfigHeroSkinRecord(int id, int heroId, std::string name, std::string avatar);

    int id = 0;  // from 1: 0 is the default look
    int heroId = 0;
    std::string name, avatar;
    float growthStat = 0;
    int maxHpPercentBonus = 0;
    int atkDamagePercentBonus = 0;
    float atkSpeedPercentBonus = 0;
    float atkRangePercentBonus = 0;
    float atkPointPercentBonus = 0;
    float movementSpeedPercentBonus = 0;
    int defensePercentBonus = 0;
    float evasionPercentBonus = 0;
    float critRatePercentBonus = 0;
    float physicResistPercentBonus = 0;
    float magicResistPercentBonus = 0;
    float lifeLeechPercentBonus = 0;
    float reduceCCPercentBonus = 0;
    int recoveryPercentBonus = 0;
    std::string catalogId;
    std::string iconName;
    std::string eventSourcesString;  // the events that offer the skin

    std::vector<int> eventSources;

    std::string AvatarFrame() const { return avatar + "_frame"; }
};

class ConfigHeroSkin : public ZKConfigDataTable<ConfigHeroSkinRecord, &ConfigHeroSkinRecord::id> {
public:
    const ConfigHeroSkinRecord* GetConfigRecordById(int id) const {
        return id < 1 ? nullptr : GetRecordByIndex(id);
    }
    /// Returns the skin that an item stands for, or null if the item isn't a skin.
    const ConfigHeroSkinRecord* GetConfigByItemId(std::string_view itemId) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
