#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Profile pictures other than those of heroes and skins.
struct ConfigAvatarNewRecord {
    int id = 0;
    std::string itemId, icon;
};

class ConfigAvatarNew : public ZKConfigDataTable<ConfigAvatarNewRecord, &ConfigAvatarNewRecord::id> {
public:
    const ConfigAvatarNewRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigAvatarNewRecord* GetConfigByItemId(std::string_view itemId) const {
        return Find(&ConfigAvatarNewRecord::itemId, itemId);
    }
};

/// An older list of profile pictures. Nothing uses it.
struct ConfigAvatarRecord {
    int id = 0;
    std::string catalogItemId, title, icon;
    int rarity = 0;
};

class ConfigAvatar : public ZKConfigDataTable<ConfigAvatarRecord, &ConfigAvatarRecord::id> {
public:
    const ConfigAvatarRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigAvatarRecord* GetConfigByCatalogId(std::string_view id) const {
        return Find(&ConfigAvatarRecord::catalogItemId, id);
    }
};

/// The frames around profile pictures. Frames 4 to 23 stand for a division, the last digit of their item id.
struct ConfigAvatarFrameRecord {
    int id = 0;
    std::string icon, effect;
    std::string itemId;
    std::string unlockDesc;
    int unlockValue = 0;

    /// Returns the division that the frame stands for, or -1 if there is none.
    int Division() const;
};

class ConfigAvatarFrame : public ZKConfigDataTable<ConfigAvatarFrameRecord, &ConfigAvatarFrameRecord::id> {
public:
    const ConfigAvatarFrameRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Returns the frame with this item id, or else the first frame. Null if the table is empty.
    const ConfigAvatarFrameRecord* GetConfigByItemId(std::string_view itemId) const;
    int GetConfigDivisonById(int id) const;
    int GetConfigDivisonByItemId(std::string_view itemId) const;
};

}  // namespace talvenor
