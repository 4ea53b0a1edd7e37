#pragma once

#include "model/config/ZKConfigDataTable.h"
#include "model/items/ArtifactAttribute.h"
#include "model/items/GearType.h"

namespace talvenor {

/// An item that several heroes share.
struct ConfigArtifactRecord {
    int id = 0;
    std::string unstackCatalogId, stackCatalogId;
    std::string displayName;
    std::string gearType;     // a GearType
    std::string descDetail;   // an ArtifactDesc
    std::string levelDetail;  // an ArtifactAttribute for each star

    talvenor::GearType GearType{};
    Map<Text, ArtifactAttribute> artifactAttributes = kEmpty;  // by star, such as "3"
    ArtifactDesc artifactDesc;

    /// Returns the attributes at a star, or empty ones if the artifact doesn't have this star.
    ArtifactAttribute AttributeAt(int star) const { return artifactAttributes.Get(std::to_string(star)); }
    /// Returns the star that opens a slot. Slots count from 0, and the first two are always open.
    static int GetSlotStarRequired(int slot);
};

class ConfigArtifact : public ZKConfigDataTable<ConfigArtifactRecord, &ConfigArtifactRecord::id> {
public:
    const ConfigArtifactRecord* GetArtifactbyId(int id) const { return GetRecordByIndex(id); }
    /// Finds an artifact by either of its two catalog ids.
    const ConfigArtifactRecord* GetArtifactByCatalogId(std::string_view catalogId) const;
    std::span<const ConfigArtifactRecord* const> GetAllArtifactRecords() const { return Records(); }

protected:
    void RebuildIndex() override;

private:
    Map<std::string, const ConfigArtifactRecord*> stackArtifact_, unstackArtifact_;
};

/// What it costs to raise an artifact to a star.
struct ConfigArtifactEnhanceRecord {
    int level = 0;
    int goldRequired = 0, fragmentRequired = 0;
};

class ConfigArtifactEnhance
    : public ZKConfigDataTable<ConfigArtifactEnhanceRecord, &ConfigArtifactEnhanceRecord::level> {
protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
