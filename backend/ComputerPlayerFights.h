#pragma once

#include <memory>

#include "engine/values/List.h"
#include "model/battle/BattleStatisticsHeroData.h"

namespace talvenor::backend {

struct StoredPlayer;

/// Plausible numbers for the logs of computer players' fights, because nobody simulates these fights.
struct ComputerPlayerFights {
    using Figures = BattleStatisticsHeroData;
    using Team = List<std::shared_ptr<Figures>>;

    /// Returns such numbers for the heroes of a computer player's campaign team.
    static Team TeamOf(const StoredPlayer& computerPlayer);
    /// Fills in damage and healing that suit a hero's level and tier.
    static std::shared_ptr<Figures> Of(const StoredPlayer& computerPlayer, Figures hero);
};

}  // namespace talvenor::backend
