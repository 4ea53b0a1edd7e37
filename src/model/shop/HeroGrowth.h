#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
struct ConfigHeroRecord;
struct GiftPack;
struct HeroGrowthEvent;
struct ItemInstance;
struct PackageInfo;

/// Growth packs, each of which opens when a hero reaches a tier and division. The merchant offers them for
/// the heroes of the month, and for one hero of the player's choice.
namespace HeroGrowth {

/// Returns whether the player has enough heroes of the last tier. Before that, the merchant doesn't offer the
/// packs.
bool IsUnlocked(const ClientDataPlayer& me);
/// Returns whether a hero has the tier and division for a pack. `hero` is null if the player has no such
/// hero.
bool IsReached(const PackageInfo& pack, const ItemInstance* hero);
/// Returns whether the player can claim a free pack of a hero of the month.
bool HasClaimable(const ClientDataPlayer& me, const Text& heroCatalogId);
bool CanBeChosen(const ConfigHeroRecord& hero, const HeroGrowthEvent* ofTheMonth);

/// Returns the packs on sale for a hero of the player's choice.
List<PackageInfo> PacksForChosen(const Text& heroCatalogId);
std::shared_ptr<GiftPack> RewardOf(const PackageInfo& pack);

}  // namespace HeroGrowth
}  // namespace talvenor
