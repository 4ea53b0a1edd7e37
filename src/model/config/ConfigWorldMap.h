#pragma once

#include "engine/math/Vector.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A node of the world map.
struct ConfigWorldMapRecord {
    int id = 0;
    int arenaId = 0;
    std::string imgName;
    std::string chapter;     // the chapters that belong to it
    std::string imgNodePos;  // where its icon stands: "x;y"
    std::string castleName, castlePos;

    float GetXPos() const;
    float GetYPos() const;
    Vector2 GetCastlePos() const;
};

class ConfigWorldMap : public ZKConfigDataTable<ConfigWorldMapRecord, &ConfigWorldMapRecord::id> {
public:
    const ConfigWorldMapRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Finds a node by its own id, despite the function's name.
    const ConfigWorldMapRecord* GetConfigByArenaId(int arenaId) const { return GetRecordByIndex(arenaId); }
    const ConfigWorldMapRecord* GetConfigByChapter(int chapter) const;
    /// Returns the picture of a node, or that of the first node if it has none.
    std::string GetMapNameById(int id) const;
};

}  // namespace talvenor
