/*
 * Turns hero items into candidates, checks a team against a quest's conditions and finds a team by
 * itself. BountyCandidates keeps one entry for each hero, sorted by rising tier, and AutoFillQuest
 * relies on that order to spend the weakest heroes that will do. Its result passes the same
 * BountyTeamCheck that judges other teams.
 */
#include "model/modes/BountyTeam.h"

#include <algorithm>

#include "engine/values/FindBy.h"
#include "model/config/ConfigHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/modes/BountyQuest.h"

namespace talvenor {

std::optional<BountyCandidate> BountyCandidate::Of(const ItemInstance& hero) {
    const auto* record = hero.ItemClass == "Hero" ? HeroHelper::RowOf(hero) : nullptr;
    if (!record) return {};
    const List<ERace> races = record->Races();
    // Only the first race counts for quests, even if the hero has several.
    return BountyCandidate{.heroId = record->id,
                           .tier = HeroHelper::TierOf(hero),
                           .race = races.empty() ? ERace::None : races[0]};
}

void BountyCandidates::Add(const ItemInstance& hero) {
    const auto candidate = BountyCandidate::Of(hero);
    if (!candidate || busy_.Contains(candidate->heroId)) return;
    if (const auto* other = Find(candidate->heroId)) {
        // On equal tiers the copy already here stays. A better one replaces it, and has to be
        // inserted anew because its place in the order changes.
        if (other->tier >= candidate->tier) return;
        Remove({candidate->heroId});
    }
    // Goes in behind heroes of the same tier: a 3 added to tiers 1, 3, 3, 5 lands just before the
    // 5.
    all_.insert(std::ranges::upper_bound(all_, candidate->tier, {}, &BountyCandidate::tier), *candidate);
}

void BountyCandidates::Remove(const List<int>& heroIds) {
    std::erase_if(all_, [&](const BountyCandidate& hero) { return heroIds.Contains(hero.heroId); });
}

// The pointer leads into all_, so don't keep it across Add or Remove.
const BountyCandidate* BountyCandidates::Find(int heroId) const {
    return FindBy(all_, &BountyCandidate::heroId, heroId);
}

BountyTeamCheck::BountyTeamCheck(const BountyQuest& quest, const std::vector<BountyCandidate>& team)
    : races(quest.raceRequired.size()) {
    for (const BountyCandidate& hero : team) {
        // Counts heroes whether or not their race is asked for. An empty place has tier -1 and so
        // never reaches a rarity of 0 or more.
        rarityFulfilled += hero.tier >= quest.rarity;
        for (size_t i = 0; i < races.size(); ++i) {
            // Each hero covers one place at most. If a quest asks for the same race twice, one
            // such hero sets only the first. The id check keeps an empty place from matching
            // through its default race.
            if (races[i] || hero.heroId == 0 || quest.raceRequired[i] != hero.race) continue;
            races[i] = true;
            break;
        }
    }
    // Capped so that CanDepart can test for equality: 3 strong heroes where 2 are needed count as
    // 2.
    rarityFulfilled = std::min(rarityFulfilled, quest.numRarityRequired);
}

bool BountyTeamCheck::CanDepart(const BountyQuest& quest) const {
    return rarityFulfilled == quest.numRarityRequired && std::ranges::count(races, false) == 0;
}

std::optional<List<int>> AutoFillQuest(const BountyQuest& quest, const BountyCandidates& candidates) {
    std::vector<BountyCandidate> free = candidates.All(), team;
    int matched = 0;
    for (const ERace race : quest.raceRequired) {
        // Asks for the quest's rarity until enough picks have met it, then takes any tier. With
        // rarity 3, one such hero needed and two places of one race, tiers 1, 4, 5 give 4 and then
        // 1, and the 5 stays free.
        const int tier = matched < quest.numRarityRequired ? quest.rarity : 0;
        const auto first = [&](int least) {
            return std::ranges::find_if(
                free, [&](const BountyCandidate& hero) { return hero.race == race && hero.tier >= least; });
        };
        auto pick = first(tier);
        if (pick != free.end())
            ++matched;
        else
            pick = first(0);
        // A weaker hero may fill the place, since a later race can still supply the rarity.
        // Without any hero of this race the whole search fails.
        if (pick == free.end()) return {};
        team.push_back(*pick);
        free.erase(pick);
    }
    // Every place is filled by now, but too few heroes may reach the rarity.
    if (!BountyTeamCheck(quest, team).CanDepart(quest)) return {};
    List<int> heroes = kEmpty;
    for (const BountyCandidate& hero : team) heroes.push_back(hero.heroId);
    return heroes;
}

}  // namespace talvenor
