#pragma once

#include <algorithm>

#include "model/data/ItemInstance.h"
#include "model/heroes/ERace.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

// Access to the custom data of items. Invalid values are logged and not stored.

/// A hero's progress.
struct PFHero {
    static int GetLevel(const ItemInstance& hero) { return hero.GetInt("lv", 1); }
    static void SetLevel(ItemInstance& hero, int newLevel);
    /// Returns the hero's tier, or the given rarity if that is higher. HeroHelper::TierOf finds the hero's
    /// rarity by itself.
    static int GetTier(const ItemInstance& hero, ItemRarity clampItemRarity) {
        return std::max(hero.GetInt("t", 0), static_cast<int>(clampItemRarity));
    }
    static void SetTier(ItemInstance& hero, int newTier);
    static int GetDivision(const ItemInstance& hero) { return hero.GetInt("d", 0); }
    static void SetDivision(ItemInstance& hero, int newDivision);
    static bool IsGotStoryReward(const ItemInstance& hero) { return hero.GetInt("s", 0) == 1; }
    static void SetGotStoryReward(ItemInstance& hero, bool isGot) { hero.SetInt("s", isGot); }
    /// Returns the level of the hero's signature item, or -1 without one.
    static int GetSignatureLevel(const ItemInstance& hero) { return hero.GetInt("sig", -1); }
    static void SetSignature(ItemInstance& hero, int newLevel);
    /// Only castle battles use this skin. KeyEquippedGear has the one that the hero wears.
    static int GetSkinId(const ItemInstance& hero) { return hero.GetInt("skin", 0); }
    static void SetSkinId(ItemInstance& hero, int skinId);
};

/// A hero lent for some days.
struct PFHeroTrial : PFHero {
    /// Returns the rarity, tier and level of all gear that the hero wears, as "rarity_tier_level".
    static Text GetGearInfo(const ItemInstance& hero) { return hero.GetString("g"); }
    static void SetGearInfo(ItemInstance& hero, const Text& gearInfo);
};

struct PFGear {
    static int GetEnhancementPoint(const ItemInstance& gear) { return gear.GetInt("ep", 0); }
    static void SetEnhancementPoint(ItemInstance& gear, int newEnhancementPoint);
    static int GetStar(const ItemInstance& gear) { return gear.GetInt("star", 0); }
    static void SetStar(ItemInstance& gear, int newStar);
    /// Returns the race whose heroes get a bonus from the gear.
    static ERace GetRaceBonus(const ItemInstance& gear) {
        return static_cast<ERace>(static_cast<int16_t>(gear.GetInt("race", 0)));
    }
    static void SetRaceBonus(ItemInstance& gear, ERace newRace) {
        gear.SetInt("race", static_cast<int>(newRace));
    }
    /// Returns the tier of the enhancement stone, or 0 without a stone.
    static int GetEnhanceStone(const ItemInstance& gear) { return gear.GetInt("stone", 0); }
    static void SetEnhanceStone(ItemInstance& gear, int newTier);
    static bool CanStackMe(const ItemInstance& gear) {
        return GetEnhancementPoint(gear) == 0 && GetStar(gear) == 0 && GetRaceBonus(gear) == ERace{} &&
               GetEnhanceStone(gear) == 0;
    }
};

struct PFArtifact {
    static int GetStar(const ItemInstance& artifact) { return artifact.GetInt("star", 0); }
    static void SetStar(ItemInstance& artifact, int newStar);
    static bool IsUnlocked(const ItemInstance& artifact) { return artifact.GetInt("lock", 0) != 0; }
    static void UnlockItem(ItemInstance& artifact) { artifact.SetInt("lock", 1); }
};

}  // namespace talvenor
