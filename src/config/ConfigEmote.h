#pragma once

#include "config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigEmoteRecord {
    int id = 0;
    std::string catalogItemId, title, icon;
    int isDefault = 0;  // 1: everybody has it
    int gemPrice = 0;

    bool IsDefault() const { return isDefault == 1; }
};

class ConfigEmote : public ZKConfigDataTable<ConfigEmoteRecord, &ConfigEmoteRecord::id> {
public:
    const ConfigEmoteRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigEmoteRecord* GetConfigByCatalogId(std::string_view id) const {
        return Find(&ConfigEmoteRecord::catalogItemId, id);
    }
    std::vector<int> GetDefaultEmotes() const;
};

struct ConfigCountryRecord {
    std::string code, countryName, iconName;
};

class ConfigCountry : public ZKConfigDataTable<ConfigCountryRecord, &ConfigCountryRecord::code> {
public:
    const ConfigCountryRecord* GetConfigByCode(std::string_view code) const { return GetRecordByIndex(code); }
};

/// What a hero says in the idle scene, line by line.
struct ConfigConversationRecord {
    int id = 0;  // of the hero
    std::string name;
    std::string conversation;  // lines separated by ;

    std::vector<std::string> listConversation;
    mutable size_t idx = 0;  // of the next line

    /// The next line; the first again after the last.
    const std::string& GetConversation() const;
};

class ConfigConversation : public ZKConfigDataTable<ConfigConversationRecord, &ConfigConversationRecord::id> {
public:
    const ConfigConversationRecord* GetConfigByHeroId(int id) const { return GetRecordByIndex(id); }
    /// Empty for a hero without lines.
    std::string GetConversationbyHeroId(int id) const;

protected:
    void RebuildIndex() override;
};

struct ConfigTipRecord {
    int id = 0;
    std::string tip;
};

class ConfigTip : public ZKConfigDataTable<ConfigTipRecord, &ConfigTipRecord::id> {
public:
    const ConfigTipRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Null in an empty table.
    const ConfigTipRecord* GetRandom() const;
};

}  // namespace talvenor
