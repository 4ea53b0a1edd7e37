/*
 * Reads the artifacts, unpacks their JSON cells and finds them by catalog id. RebuildIndex turns
 * levelDetail into stats per star, and the two attribute converters read from that map, so they
 * have nothing to offer before it has run. An artifact has two catalog ids, one for each of the
 * maps that the lookup goes through.
 */
#include "config/ConfigArtifact.h"

#include <stdexcept>

#include "config/Cells.h"
#include "config/Columns.h"
#include "rules/BaseAttribute.h"

namespace talvenor {

COLUMNS(ConfigArtifactRecord, id, unstackCatalogId, stackCatalogId, displayName, gearType, descDetail,
        levelDetail);
TABLE(ConfigArtifact);
COLUMNS(ConfigArtifactEnhanceRecord, level, goldRequired, fragmentRequired);
TABLE(ConfigArtifactEnhance);

// A star without stats gives default attributes rather than an error.
BaseAttribute ConfigArtifactRecord::ToBaseAttributeByStar(std::string_view star) const {
    const ArtifactAttribute* stats = artifactAttributes.Find(star);
    if (!stats) return {};
    return {.maxHP = stats->UI_HP,
            .atkDamage = stats->UI_ATTACK_DAMAGE,
            .atkSpeed = stats->UI_ATTACK_SPEED,
            .criticalRate = stats->UI_CRITICAL_RATE_PERCENT,
            .defense = stats->UI_DEFENSE,
            .evasion = stats->UI_EVASION_PERCENT,
            .recovery = stats->UI_RECOVERY,
            .lifeLeech = stats->UI_LIFE_LEECH,
            .magicResist = stats->UI_MAGICAL_DAMAGE_R_PERCENT,
            .physicResist = stats->UI_PHYSICAL_DAMAGE_R_PERCENT};
}

// Takes the three bonus percentages from the same stats entry that ToBaseAttributeByStar reads.
BonusAttribute ConfigArtifactRecord::ToBonusAttributeByStar(std::string_view star) const {
    const ArtifactAttribute* stats = artifactAttributes.Find(star);
    if (!stats) return {};
    return {.bonusMaxHPPercent = stats->UI_BONUS_MAX_HP_PERCENT,
            .bonusAtkDamagePercent = stats->UI_BONUS_ATK_DAMAGE_PERCENT,
            .bonusDefensePercent = stats->UI_BONUS_DEFENSE_PERCENT};
}

// Slots count from 0: slot 2 needs 2 stars, slot 5 needs 4. A slot outside 0 to 7 asks for 1.
int ConfigArtifactRecord::GetSlotStarRequired(int slot) {
    constexpr int kStars[] = {1, 1, 2, 3, 4, 4, 5, 5};
    return slot >= 0 && slot < 8 ? kStars[slot] : 1;
}

void ConfigArtifact::RebuildIndex() {
    // Both maps hold pointers to rows, so entries of an earlier load must go first.
    stackArtifact_.clear();
    unstackArtifact_.clear();
    for (ConfigArtifactRecord* artifact : records) {
        artifact->artifactAttributes = ReadJson<Map<Text, ArtifactAttribute>>(artifact->levelDetail);
        artifact->artifactDesc = ReadJson<ArtifactDesc>(artifact->descDetail);
        auto type = ParseEnum<GearType>(artifact->gearType);
        // An unknown gear type ends the whole rebuild; this row and those behind it stay out of
        // both maps.
        if (!type)
            throw std::invalid_argument("Can not convert string " + artifact->gearType + " to enum GearType");
        artifact->GearType = *type;
        stackArtifact_.Add(artifact->stackCatalogId, artifact);
        unstackArtifact_.Add(artifact->unstackCatalogId, artifact);
    }
}

// The stack id goes first, so it wins if a text is found in both maps.
const ConfigArtifactRecord* ConfigArtifact::GetArtifactByCatalogId(std::string_view catalogId) const {
    const ConfigArtifactRecord* artifact = stackArtifact_.Get(catalogId);
    return artifact ? artifact : unstackArtifact_.Get(catalogId);
}

}  // namespace talvenor
