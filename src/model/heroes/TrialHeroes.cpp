#include "model/heroes/TrialHeroes.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(TrialHeroInfo, MEMBERS(heroId, startAt, endAt, daysTrial));
DESCRIBE(TrialHeroOwned, MEMBERS(listOwnedTrialHeroes));
DESCRIBE(EventTrialHero, MEMBERS(trialHeroes));

namespace {

bool IsOffered(const TrialHeroInfo& hero) {
    const DateTime now = UtcTime::Now();
    return hero.startAt <= now && now < hero.endAt;
}

}  // namespace

std::shared_ptr<TrialHeroInfo> TrialHeroOwned::GetTrialHero(std::string_view heroCatalogId) const {
    return FindBy(listOwnedTrialHeroes, &TrialHeroInfo::heroId, heroCatalogId);
}
bool TrialHeroOwned::IsActive(std::string_view heroCatalogId) const {
    return std::ranges::any_of(listOwnedTrialHeroes, [&](const auto& hero) {
        return hero && hero->heroId == heroCatalogId && UtcTime::Now() < hero->endAt;
    });
}

bool EventTrialHero::IsActive(std::string_view heroCatalogId) const {
    const auto hero = FindBy(trialHeroes, &TrialHeroInfo::heroId, heroCatalogId);
    return hero && IsOffered(*hero);
}
bool EventTrialHero::HasAnyActive() const {
    return std::ranges::any_of(trialHeroes, [](const auto& hero) { return hero && IsOffered(*hero); });
}

}  // namespace talvenor
