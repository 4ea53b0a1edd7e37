#pragma once

#include <string_view>
#include <vector>

#include "model/heroes/SummonTypes.h"
#include "model/items/ItemConsumableType.h"

// What the summons go by: both the screens and the game's own back end ask here.
namespace talvenor {

enum class ERace : int16_t;
struct ConfigHeroRecord;
struct ShopDesireSummon;
struct ShopSwitchRace;

struct SummonOffer {
    int heroes = 1;
    std::string_view code;  // what it is paid with: a currency, or an item; empty when it isn't
    int price = 0;
};
SummonOffer OfferOf(SummonHeroType type);
SummonOffer OfferOf(GrandSummonType type);
/// The same summon paid with common scrolls, which go before gems; itself when there is none.
SummonHeroType WithScrolls(SummonHeroType type);

/// How often this month still brings the heroes whom the player wishes for.
struct WishesLeft {
    int legendary = 0, mostLegendary = 0;
    int epic = 0, mostEpic = 0;

    bool AreAllGone() const { return legendary < 1 && epic < 1; }
};
WishesLeft CountWishes(const ShopDesireSummon* wishes, int vipLevel);
/// Demons, Naga and gods come by other ways.
bool CanBeWished(const ConfigHeroRecord& hero);

// Special scrolls bring one race a day, or the one that the player has switched to until midnight.

ERace RaceOfTheDay();
/// `choice` may be null, or of another day.
ERace FeaturedRace(const ShopSwitchRace* choice);
bool IsRaceUnlocked(const ShopSwitchRace* choice, ERace race);

/// The gauge that summons fill: what its present step brings, and how far the player is.
struct SummonGauge {
    struct Gift {
        ItemConsumableType item{};
        int quantity = 0;
    };
    int reached = 0, needed = 1;  // within the step
    std::vector<Gift> gifts;

    static SummonGauge At(int totalToken);
};

/// Whom the grand summon features until the player has chosen.
inline constexpr int kGrandEpicHero = 63, kGrandLegendaryHero = 51;

}  // namespace talvenor
