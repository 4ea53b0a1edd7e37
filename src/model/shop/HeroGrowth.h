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

/// Packs along a hero's way up: each opens at a tier and division. The merchant has them for the heroes of
/// the month, and for another one of the player's choice.
namespace HeroGrowth {

/// The merchant keeps them for those who have brought some heroes to the last tier.
bool IsUnlocked(const ClientDataPlayer& me);
/// Null: the player has no such hero.
bool IsReached(const PackageInfo& pack, const ItemInstance* hero);
/// Whether a free pack of a hero of the month waits for the player.
bool HasClaimable(const ClientDataPlayer& me, const Text& heroCatalogId);
bool CanBeChosen(const ConfigHeroRecord& hero, const HeroGrowthEvent* ofTheMonth);

/// What is on sale for a hero of the player's choice.
List<PackageInfo> PacksForChosen(const Text& heroCatalogId);
std::shared_ptr<GiftPack> RewardOf(const PackageInfo& pack);

}  // namespace HeroGrowth
}  // namespace talvenor
