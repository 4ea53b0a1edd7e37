#pragma once

#include <string_view>
#include <utility>
#include <vector>

#include "model/heroes/SummonTypes.h"
#include "model/items/ItemConsumableType.h"

// The rules of summons, for both the screens and the backend.
namespace talvenor {

enum class ERace : int16_t;
struct ConfigHeroRecord;
struct ShopDesireSummon;
struct ShopGrandSummon;
struct ShopSwitchRace;

struct SummonOffer {
    int heroes = 1;
    std::string_view code;  // the currency or item that it costs; empty if there is no price
    int price = 0;
};
SummonOffer OfferOf(SummonHeroType type);
SummonOffer OfferOf(GrandSummonType type);
/// Returns the same summon, but paid with common scrolls, which are used before gems. Returns `type` itself
/// if there is no such summon.
SummonHeroType ToScrollSummon(SummonHeroType type);

/// How many heroes from the wish list the player can still summon this month, and the limits.
struct WishesLeft {
    int legendary = 0, mostLegendary = 0;
    int epic = 0, mostEpic = 0;

    bool AreAllGone() const { return legendary < 1 && epic < 1; }
};
WishesLeft CountWishes(const ShopDesireSummon* wishes, int vipLevel);
/// Returns false for demons, Naga and gods, which can't be on the wish list.
bool CanBeWished(const ConfigHeroRecord& hero);

// Special scrolls bring one race a day, or the one that the player has switched to until midnight.

ERace RaceOfTheDay();
/// Returns the race that special scrolls bring now. `choice` may be null, and is ignored if it is from
/// another day.
ERace FeaturedRace(const ShopSwitchRace* choice);
bool IsRaceUnlocked(const ShopSwitchRace* choice, ERace race);

/// The gauge that summons fill: the gifts of its current step, and how far the player is.
struct SummonGauge {
    struct Gift {
        ItemConsumableType item{};
        int quantity = 0;
    };
    int reached = 0, needed = 1;  // within the step
    std::vector<Gift> gifts;

    static SummonGauge At(int totalToken);
};

/// The heroes that the grand summon features until the player has chosen others.
inline constexpr int kGrandEpicHero = 63, kGrandLegendaryHero = 51;
/// Returns the ids of the epic and the legendary hero that the grand summon features. `choice` may be null.
std::pair<int, int> FeaturedHeroes(const ShopGrandSummon* choice);

}  // namespace talvenor
