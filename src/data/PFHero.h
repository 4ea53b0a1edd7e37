#pragma once

#include <algorithm>

#include "data/ItemInstance.h"
#include "heroes/ERace.h"
#include "items/ItemRarity.h"

namespace talvenor {

/// How far a hero of the inventory has come.
struct PFHero {
    static int GetLevel(const ItemInstance& hero) { return hero.GetInt("lv", 1); }
    /// Never below the rarity that the hero is born with.
    static int GetTier(const ItemInstance& hero, ItemRarity clampItemRarity) {
        return std::max(hero.GetInt("t", 0), static_cast<int>(clampItemRarity));
    }
    static int GetDivision(const ItemInstance& hero) { return hero.GetInt("d", 0); }
    /// -1 without a signature.
    static int GetSignatureLevel(const ItemInstance& hero) { return hero.GetInt("sig", -1); }
};

/// The same for gears; artifacts have their stars under the same key.
struct PFGear {
    static int GetStar(const ItemInstance& gear) { return gear.GetInt("star", 0); }
    static int GetEnhanceStone(const ItemInstance& gear) { return gear.GetInt("stone", 0); }
    /// Heroes of this race get more out of it.
    static ERace GetRaceBonus(const ItemInstance& gear) {
        return static_cast<ERace>(static_cast<int16_t>(gear.GetInt("race", 0)));
    }
};

}  // namespace talvenor
