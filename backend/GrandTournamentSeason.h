#pragma once

#include "model/pvp/GrandTournament.h"

namespace talvenor::backend {

class PlayerStore;
struct StoredPlayer;

/// The grand tournament of all game servers: 64 players fight for two weeks, a week in groups and then
/// against each other. It is one file, and whoever asks for it gets it as it stands now: whatever is due has
/// happened.
struct GrandTournamentSeason {
    using Cards = List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>>;
    using Logs = List<std::shared_ptr<PFBattleLogInfo>>;
    static constexpr int kRegion = 1, kPlayers = 64, kGroups = 8, kDays = 14;

    std::shared_ptr<TitleGrandTournament> state;
    /// The knockout rounds of all seasons before, for the bets and frames of whoever was away.
    List<std::shared_ptr<TitleGrandTournament>> former = kEmpty;
    std::shared_ptr<TitleGrandTournament> before;  // only in older files: the last of them
    Cards players = kEmpty;

    static GrandTournamentSeason Now(PlayerStore& players);
    std::shared_ptr<PFGrandTournamentTopPlayerInfo> CardOf(const Text& id) const;
    /// How a match of the knockout rounds has ended: NONE before that.
    BattleResult ResultOf(int season, int phase, int match) const;
    /// Whether a player has ended a season in that place: the champion in the first.
    bool HasEndedIn(int place, const Text& id) const;
    /// The battles of one of eight parts of the groups' matches, by match. They are made up when somebody
    /// asks.
    Map<int, Logs> LogsOfGroups(int part, PlayerStore& players) const;

private:
    void Begin(int number, DateTime start, PlayerStore& players);
    void SetTimes() const;
    bool Decide(PlayerStore& players);
    void DecideGroups();
    bool DecideRound(int phase, PlayerStore& players);
    BattleResult Fight(int round, const PFGrandTournamentPlayerMatchmake& match) const;
    Logs LogsOf(int round, const PFGrandTournamentPlayerMatchmake& match, PlayerStore& players) const;
};

}  // namespace talvenor::backend
