#pragma once

#include <functional>
#include <memory>

namespace talvenor {

struct PFGrandTournamentTopPlayerInfo;
struct TitleGrandTournament;
class Text;

/// Fetches data about the grand tournaments, unless the known data is still valid.
struct GrandTournamentNews {
    using Done = std::function<void()>;

    /// Fetches the tournament of the player's own region, unless the known state is still valid. `done` is
    /// also called if that fails.
    static void Update(Done done);
    /// Does the same for any region.
    static void UpdateRegion(int region, Done done);

    /// Finds the region of a server in the published list of regions, and stores it as the player's region.
    /// Returns false if the player's region is still unknown.
    static bool FindRegion(const Text& published, int server);

    /// Returns the state of a region's tournament, or null if it hasn't been fetched.
    static std::shared_ptr<TitleGrandTournament> OfRegion(int region);
    static std::shared_ptr<TitleGrandTournament> OfPlayer();
    /// Returns the data of a player who takes part in the tournament, or null if there is none.
    static std::shared_ptr<PFGrandTournamentTopPlayerInfo> CardOf(int region, const Text& playerId);
    static bool IsPlayerMeInTournament();

private:
    static bool IsStale(int region);
};

}  // namespace talvenor
