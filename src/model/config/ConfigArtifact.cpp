#include "model/config/ConfigArtifact.h"

#include <stdexcept>

#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigArtifactRecord, id, unstackCatalogId, stackCatalogId, displayName, gearType, descDetail,
        levelDetail);
TABLE(ConfigArtifact);
COLUMNS(ConfigArtifactEnhanceRecord, level, goldRequired, fragmentRequired);
TABLE(ConfigArtifactEnhance);

int ConfigArtifactRecord::GetSlotStarRequired(int slot) {
    constexpr int kStars[] = {1, 1, 2, 3, 4, 4, 5, 5};
    return slot >= 0 && slot < 8 ? kStars[slot] : 1;
}

void ConfigArtifact::RebuildIndex() {
    stackArtifact_.clear();
    unstackArtifact_.clear();
    for (ConfigArtifactRecord* artifact : records) {
        artifact->artifactAttributes = ReadJson<Map<Text, ArtifactAttribute>>(artifact->levelDetail);
        artifact->artifactDesc = ReadJson<ArtifactDesc>(artifact->descDetail);
        auto type = ParseEnum<GearType>(artifact->gearType);
        if (!type)
            throw std::invalid_argument("Can not convert string " + artifact->gearType + " to enum GearType");
        artifact->GearType = *type;
        stackArtifact_.Add(artifact->stackCatalogId, artifact);
        unstackArtifact_.Add(artifact->unstackCatalogId, artifact);
    }
}

void ConfigArtifactEnhance::RebuildIndex() {
    Map<int, const ConfigArtifactEnhanceRecord*> stars;
    for (const ConfigArtifactEnhanceRecord* star : Records())
        stars.Add(star->level, star);  // throws if known
}

const ConfigArtifactRecord* ConfigArtifact::GetArtifactByCatalogId(std::string_view catalogId) const {
    const ConfigArtifactRecord* artifact = stackArtifact_.Get(catalogId);
    return artifact ? artifact : unstackArtifact_.Get(catalogId);
}

}  // namespace talvenor
