#pragma once

#include <memory>

#include "engine/values/List.h"
#include "model/battle/BattleStatisticsHeroData.h"

namespace talvenor::backend {

struct StoredPlayer;

/// Plausible numbers for the logs of house players' fights, because nobody simulates these fights.
struct HouseFights {
    using Figures = BattleStatisticsHeroData;
    using Team = List<std::shared_ptr<Figures>>;

    /// Returns the heroes of a house player's campaign team.
    static Team TeamOf(const StoredPlayer& house);
    /// Fills in damage and healing that suit a hero's level and tier.
    static std::shared_ptr<Figures> Of(const StoredPlayer& house, Figures hero);
};

}  // namespace talvenor::backend
