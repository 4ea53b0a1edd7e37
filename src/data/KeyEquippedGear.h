#pragma once

#include <memory>

#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "items/EquippedGears.h"

namespace talvenor {

/// What the player's heroes wear.
struct KeyEquippedGear {
    Map<Text, std::shared_ptr<EquippedGears>> EquippedOfHeroes{kEmpty};  // by the hero's instance id
    Map<Text, int> EquippedSkin{kEmpty};                                 // the same

    /// Null for a hero that never wore anything.
    std::shared_ptr<EquippedGears> GetEquippedGearsOfHero(std::string_view heroInstanceId) const {
        return EquippedOfHeroes.Get(heroInstanceId);
    }
    int GetSkinEquippedByHero(std::string_view heroInstanceId) const {
        return EquippedSkin.Get(heroInstanceId);
    }
};

}  // namespace talvenor
