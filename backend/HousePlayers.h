#pragma once

#include <deque>
#include <functional>
#include <string_view>
#include <vector>

#include "StoredPlayer.h"

namespace talvenor::backend {

class GameServer;
class PlayerStore;

/// Other people, on a machine where hardly anybody else plays: on each game server 64 players like all
/// others, but whom no login opens. Whatever deals with players finds them without a word about them. They
/// are as strong as half the best real player up to one and a half times, and keep up with him from day to
/// day. In the campaign they go on as people do: a few stages an hour.
class HousePlayers {
public:
    static constexpr int kCount = 64;

    explicit HousePlayers(GameServer& game) : game_(game) {}
    /// Makes those who are missing, and their clans, and renews all of them when a day has begun or somebody
    /// has outgrown them: one at a time, since real players wait for the server.
    void Update();
    bool IsBusy() const { return !due_.empty(); }

    /// Null before they were made.
    static StoredPlayer* Find(PlayerStore& players, int server, int number);
    /// From 1, the weakest, to 64; 0 for a real player.
    static int NumberOf(const StoredPlayer& player) { return player.session.Get(kNumber); }
    static bool Is(const StoredPlayer& player) { return NumberOf(player) > 0; }
    static bool Is(const StoredPlayer* player) { return player && Is(*player); }
    /// For a list of so many rows: they take what real players leave free.
    static void PutLast(std::vector<StoredPlayer*>& players);
    /// What house players do is worked out when somebody asks, and always comes out the same: one of so many
    /// `choices`, by who they are, what it is about, and when, such as DayOf(now).
    static int Choose(const StoredPlayer& player, std::string_view what, int when, int choices);
    // Where on the ladders he begins a season.
    static int LadderPointsOf(int number) { return 900 + 8 * number; }
    static int TournamentPointsOf(int number) { return 400 - 2 * (kCount - number); }
    /// When he was last seen, in seconds since 2020; 0 while he is online.
    static int StatusOf(const StoredPlayer& player);

private:
    struct Due {
        int server, number;
        double power;   // that he should have
        size_t leader;  // the place of the stage that the best real player has reached
    };
    static constexpr const char* kNumber = "house";

    /// Answers whether a real player is there.
    bool LookAt(int server);
    void Renew(const Due& due);

    GameServer& game_;
    int64_t lastLook_ = 0;
    std::deque<std::function<void()>> due_;
    std::vector<int> powersOfStages_;
};

}  // namespace talvenor::backend
