#pragma once

#include <memory>

#include "engine/values/List.h"
#include "model/battle/BattleStatisticsHeroData.h"

namespace talvenor::backend {

struct StoredPlayer;

/// Nobody simulates the fights of house players. Logs that tell of them get figures that could be theirs.
struct HouseFights {
    using Figures = BattleStatisticsHeroData;
    using Team = List<std::shared_ptr<Figures>>;

    /// The heroes of his campaign's team.
    static Team TeamOf(const StoredPlayer& house);
    /// Another hero of that fight, as strong as a given one.
    static std::shared_ptr<Figures> Of(const StoredPlayer& house, Figures hero);
};

}  // namespace talvenor::backend
