#pragma once

#include "model/pvp/GrandTournament.h"

namespace talvenor::backend {

class PlayerStore;
struct StoredPlayer;

/// The grand tournament of all game servers: 64 players fight for two weeks, a week in groups and then in
/// knockout rounds. It is stored in one record, and the battles of each group in another. Now() first
/// decides all that is due, so nothing has to run in between.
struct GrandTournamentSeason {
    using Cards = List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>>;
    using Logs = List<std::shared_ptr<PFBattleLogInfo>>;
    static constexpr int kRegion = 1, kPlayers = 64, kGroups = 8, kDays = 14;

    std::shared_ptr<TitleGrandTournament> state;
    /// The knockout rounds of all past seasons, because they decide about bets and frames.
    List<std::shared_ptr<TitleGrandTournament>> former = kEmpty;
    std::shared_ptr<TitleGrandTournament> before;  // only in older records: the last of `former`
    Cards players = kEmpty;

    static GrandTournamentSeason Now(PlayerStore& players);
    std::shared_ptr<PFGrandTournamentTopPlayerInfo> CardOf(const Text& id) const;
    /// Returns the result of a match of the knockout rounds; NONE if it isn't decided.
    BattleResult ResultOf(int season, int phase, int match) const;
    /// Returns true if a player has ended an earlier season in this place; 1 is the champion's.
    bool HasPlaced(int place, const Text& id) const;
    /// Returns the state as clients read it. After the final, it names the start of the next season.
    TitleGrandTournament Published() const;
    /// Returns the battles of one of the eight groups by match, as JSON.
    static std::string LogsOfGroup(int group, PlayerStore& players);

private:
    void Begin(int number, DateTime start, PlayerStore& players);
    void SetTimes() const;
    bool Decide(PlayerStore& players);
    void DecideGroups(PlayerStore& players);
    bool DecideRound(int phase, PlayerStore& players);
    BattleResult Fight(int round, const PFGrandTournamentPlayerMatchmake& match) const;
    Logs LogsOf(int round, const PFGrandTournamentPlayerMatchmake& match, PlayerStore& players) const;
};

}  // namespace talvenor::backend
