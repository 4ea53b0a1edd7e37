#pragma once

#include <functional>
#include <string_view>

#include "model/battle/BattleHeroInfo.h"
#include "model/pvp/PvpRules.h"

namespace talvenor {

enum class GameMode : int;

/// The teams that players have saved for the matches of the grand tournament. In these matches, all heroes
/// have the same level and the best gear.
struct MatchTeams {
    static constexpr int kTeams = TournamentRules::kTeams;

    /// Called with three teams, which are all empty if the player has saved none, or with null and an error.
    using Fetched = std::function<void(const List<HeroTeam>& teams, std::string_view error)>;
    /// Fetches a player's teams with the current login to the account service.
    static void FetchPlayerTeamBattleData(const Text& playerId, GameMode mode, Fetched done);
};

}  // namespace talvenor
