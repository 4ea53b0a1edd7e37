#pragma once

#include <functional>
#include <memory>

namespace talvenor {

struct PFGrandTournamentTopPlayerInfo;
struct TitleGrandTournament;
class Text;

/// Keeps what the game knows of the grand tournaments up to date. The servers publish a new state whenever
/// one of the times that it names has passed.
struct GrandTournamentNews {
    using Done = std::function<void()>;

    /// Fetches the state of the player's own region, unless the known one is still valid. `done` runs in any
    /// case.
    static void Update(Done done);
    /// The same for any region.
    static void UpdateRegion(int region, Done done);

    /// Sets the player's region to that of a server, from the published list of regions. False if it isn't
    /// known.
    static bool FindRegion(const Text& published, int server);

    /// Null while there is none.
    static std::shared_ptr<TitleGrandTournament> OfRegion(int region);
    static std::shared_ptr<TitleGrandTournament> OfPlayer();
    /// The card of somebody who takes part; null for others.
    static std::shared_ptr<PFGrandTournamentTopPlayerInfo> CardOf(int region, const Text& playerId);
    static bool IsPlayerMeInTournament();

private:
    static bool IsStale(int region);
};

}  // namespace talvenor
