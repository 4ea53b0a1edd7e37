#pragma once

#include <deque>
#include <functional>
#include <string_view>
#include <vector>

#include "StoredPlayer.h"

namespace talvenor::backend {

class GameServer;
class PlayerStore;

/// Computer players, for a machine on which hardly anybody else plays: 64 on each game server that a real
/// player has joined. They are ordinary players whom no login can open, so most features need no special code
/// for them. Their strength follows that of the best real player: some are weaker, others stronger. In the
/// campaign they advance by at most a few stages an hour.
class ComputerPlayers {
public:
    static constexpr int kCount = 64;

    explicit ComputerPlayers(GameServer& game) : game_(game) {}
    /// Creates missing computer players and their clans, and renews all of them when a day has begun or a
    /// real player has become stronger than they are. Each call takes one step, because real players wait for
    /// the server.
    void Update();
    bool IsBusy() const { return !pendingSteps_.empty(); }

    /// Returns null if the player hasn't been created yet, or if his record is damaged.
    static StoredPlayer* Find(PlayerStore& players, int server, int number);
    /// Returns a computer player's number, from 1 to 64; 0 for a real player.
    static int NumberOf(const StoredPlayer& player) { return player.session.Get(kNumber); }
    static bool Is(const StoredPlayer& player) { return NumberOf(player) > 0; }
    static bool Is(const StoredPlayer* player) { return player && Is(*player); }
    /// Moves computer players to the end, so that a short list shows real players first.
    static void PutLast(std::vector<StoredPlayer*>& players);
    /// Returns one of `choices` for a computer player, as a number from 0. The same arguments always give the
    /// same number; `when` is often DayOf(now). So what computer players do can be worked out when somebody
    /// asks.
    static int Choose(const StoredPlayer& player, std::string_view what, int when, int choices);
    // The points with which a computer player begins a season.
    static int LadderPointsOf(int number) { return 900 + 8 * number; }
    static int TournamentPointsOf(int number) { return 400 - 2 * (kCount - number); }
    /// Returns when a player was last online, in seconds since 2020; 0 while he is online.
    static int StatusOf(const StoredPlayer& player);

private:
    struct Due {
        int server, number;
        double power;      // the power that his first team should have
        size_t bestStage;  // the place of the stage that the best real player has reached
    };
    static inline const SavedKey kNumber{"house"};

    /// Queues the steps that are due on a server; returns false if no real player is there.
    bool LookAt(int server);
    void UpdatePlayer(const Due& due);

    GameServer& game_;
    int64_t lastLook_ = 0;
    std::deque<std::function<void()>> pendingSteps_;
    std::vector<int> powersOfStages_;
};

}  // namespace talvenor::backend
