#pragma once

#include <utility>
#include <vector>

#include "SavedKey.h"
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
    /// Returns the power and the instance id of a player's strongest heroes, the best first. A hero comes
    /// once, however many of him the player has.
    static std::vector<std::pair<int, Text>> StrongestHeroes(const ClientDataPlayer& player, size_t most);

    /// The most power that a player's seven best heroes have ever had together. Opponents who have to suit
    /// the player go by it, because he can weaken his teams, and take off the heroes' gear, whenever he
    /// likes.
    static inline const SavedKey kPeakPower{"most power of the best heroes"};
    static int PeakPowerOf(const StoredPlayer& player);
    static void UpdatePeakPower(StoredPlayer& player, const ClientDataPlayer& client);
    /// Returns a copy of the player's data, for rules that need a ClientDataPlayer.
    static std::shared_ptr<ClientDataPlayer> AsClient(const StoredPlayer& player);
};

}  // namespace talvenor::backend
