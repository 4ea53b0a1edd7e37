#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A hero lent for some days. In an offer, the dates say when it can be claimed. In TrialHeroOwned, endAt is
/// the end of the trial.
struct TrialHeroInfo {
    Text heroId = kEmpty;  // "hero_Ares_Trial"
    DateTime startAt, endAt;
    int daysTrial = 0;
};

/// The trial heroes that the player has claimed. A new week removes those whose trial is over.
struct TrialHeroOwned {
    List<std::shared_ptr<TrialHeroInfo>> listOwnedTrialHeroes = kEmpty;

    /// Returns whether this list has a trial hero, even if the trial is over.
    bool HasTrialHero(std::string_view heroCatalogId) const { return GetTrialHero(heroCatalogId) != nullptr; }
    std::shared_ptr<TrialHeroInfo> GetTrialHero(std::string_view heroCatalogId) const;
    bool IsActive(std::string_view heroCatalogId) const;
};

/// The trial heroes on offer.
struct EventTrialHero {
    List<std::shared_ptr<TrialHeroInfo>> trialHeroes = kEmpty;

    bool IsActive(std::string_view heroCatalogId) const;
    bool HasAnyActive() const;
};

}  // namespace talvenor
