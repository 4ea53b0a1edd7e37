#include "model/shop/OfferEvents.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(EventOffer, MEMBERS(startAt, endAt, version, seem));
DESCRIBE(HeroGrowthConfig, MEMBERS(hero, startAt, endAt));
DESCRIBE(HeroGrowthEvent, MEMBERS(heroes, version, seem));
DESCRIBE(HeroGrowCustomConfig, MEMBERS(startAt, endAt));
DESCRIBE(HeroGrowthCustom, MEMBERS(config, version));
DESCRIBE(SkinOfferConfig, MEMBERS(skinCatalogId, startDate, endDate));
DESCRIBE(EventSkinOffer, MEMBERS(skinOfferConfigs, version));

namespace {

bool IsNowWithin(DateTime start, DateTime end) {
    const DateTime now = UtcTime::Now();
    return start <= now && now <= end;
}

}  // namespace

bool EventOffer::IsActive() const { return IsNowWithin(startAt, endAt); }

bool HeroGrowthEvent::IsActive(std::string_view catalogId) const {
    const auto found = FindBy(heroes, &HeroGrowthConfig::hero, catalogId);
    return found && IsNowWithin(found->startAt, found->endAt);
}
bool HeroGrowthEvent::HasAnyActive() const {
    return std::ranges::any_of(
        heroes, [](const auto& hero) { return hero && IsNowWithin(hero->startAt, hero->endAt); });
}

bool HeroGrowthCustom::IsActive() const { return config && IsNowWithin(config->startAt, config->endAt); }

bool EventSkinOffer::IsActive(std::string_view skinCatalogId) const {
    const auto offer = GetSkinOfferbySkinCatalogId(skinCatalogId);
    return offer && IsNowWithin(offer->startDate, offer->endDate);
}
bool EventSkinOffer::IsAnyActive() const {
    return std::ranges::any_of(skinOfferConfigs,
                               [&](const auto& offer) { return offer && IsActive(offer->skinCatalogId); });
}
std::shared_ptr<SkinOfferConfig> EventSkinOffer::GetSkinOfferbySkinCatalogId(
    std::string_view skinCatalogId) const {
    return FindBy(skinOfferConfigs, &SkinOfferConfig::skinCatalogId, skinCatalogId);
}

}  // namespace talvenor
