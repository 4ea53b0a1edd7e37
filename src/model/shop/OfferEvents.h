#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

// Offers that run for a limited time. Their windows include both ends.

struct EventOffer {
    DateTime startAt, endAt;
    int version = 0;
    bool seem = false;  // the player has seen it

    bool IsActive() const;
};

/// When the growth packs of a hero are on sale.
struct HeroGrowthConfig {
    Text hero;  // catalog id
    DateTime startAt, endAt;
};
struct HeroGrowthEvent {
    List<std::shared_ptr<HeroGrowthConfig>> heroes = kEmpty;
    int version = 0;
    bool seem = false;

    bool IsActive(std::string_view catalogId) const;
    bool HasAnyActive() const;
};

/// When growth packs for a hero of the player's choice are on sale.
struct HeroGrowCustomConfig {
    DateTime startAt, endAt;
};
struct HeroGrowthCustom {
    std::shared_ptr<HeroGrowCustomConfig> config;
    int version = 0;

    bool IsActive() const;
};

struct SkinOfferConfig {
    Text skinCatalogId;
    DateTime startDate, endDate;
};
struct EventSkinOffer {
    List<std::shared_ptr<SkinOfferConfig>> skinOfferConfigs = kEmpty;
    int version = 0;

    bool IsActive(std::string_view skinCatalogId) const;
    bool IsAnyActive() const;
    /// Returns the offer for a skin, also when it isn't running, or null if there is none.
    std::shared_ptr<SkinOfferConfig> GetSkinOfferbySkinCatalogId(std::string_view skinCatalogId) const;
};

}  // namespace talvenor
