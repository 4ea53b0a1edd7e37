#pragma once

#include <memory>

#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "items/EquippedGears.h"

namespace talvenor {

/// What the player's heroes wear.
struct KeyEquippedGear {
    // By the hero's instance id.
    Map<Text, std::shared_ptr<EquippedGears>> EquippedOfHeroes{kEmpty};
    Map<Text, int> EquippedSkin{kEmpty};
    // By the artifact's item id.
    Map<Text, std::shared_ptr<HeroEquipedArtifact>> EquipedArtifactOfHero{kEmpty};

    /// Null for a hero that never wore anything.
    std::shared_ptr<EquippedGears> GetEquippedGearsOfHero(std::string_view heroInstanceId) const {
        return EquippedOfHeroes.Get(heroInstanceId);
    }
    int GetSkinEquippedByHero(std::string_view heroInstanceId) const {
        return EquippedSkin.Get(heroInstanceId);
    }
};

}  // namespace talvenor
