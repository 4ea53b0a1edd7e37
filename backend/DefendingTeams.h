#pragma once

#include "model/battle/BattleHeroInfo.h"

namespace talvenor {
class ClientDataPlayer;
enum class GameMode : int;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// The teams that defend a player when others attack him: up to three in tournaments, otherwise one. A player
/// without such a team defends himself with his campaign team, except in tournaments.
struct DefendingTeams {
    using Slots = Map<int, Text>;  // instance ids of heroes

    /// Returns the heroes as they enter a battle.
    static List<HeroTeam> Of(const StoredPlayer& player, GameMode mode) {
        return Of(*AsClient(player), mode);
    }
    static List<HeroTeam> Of(const ClientDataPlayer& player, GameMode mode);
    static int PowerOf(const HeroTeam& team);
    static int PowerOf(const List<HeroTeam>& teams);

    static List<Slots> Saved(const ClientDataPlayer& player, GameMode mode);
    /// Returns a copy of the player's data, for rules that need a ClientDataPlayer.
    static std::shared_ptr<ClientDataPlayer> AsClient(const StoredPlayer& player);
};

}  // namespace talvenor::backend
