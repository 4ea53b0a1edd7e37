#pragma once

#include <optional>

#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
struct BossBattleLog;
struct CacheLeaderboardEntry;
struct ChatMessage;
struct ClanPlayer;
struct FriendInfo;
struct PFBattleLogInfo;
struct PlayerLeaderboardEntry;

/// A player as others see him, made from one of the records that tell about players. PlayerRow shows it.
struct PublicPlayer {
    Text id, name;
    int server = 0;  // 0: not known
    int avatar = 1, frame = 0, level = 1;
    std::optional<int> power, stage;
    std::optional<int> status;  // 0: online; else when he last was, in seconds since 2020

    static PublicPlayer Of(const FriendInfo& info);
    static PublicPlayer Of(const ClientDataPlayer& player);
    static PublicPlayer Of(const ChatMessage& line);
    static PublicPlayer Of(const ClanPlayer& member);
    static PublicPlayer Of(const BossBattleLog& fight);
    /// Returns the opponent.
    static PublicPlayer Of(const PFBattleLogInfo& battle);
    // A row of a leaderboard doesn't tell which of the player's powers to show, so callers pass it.
    static PublicPlayer Of(const CacheLeaderboardEntry& row, std::optional<int> power = std::nullopt);
    static PublicPlayer Of(const PlayerLeaderboardEntry& row, std::optional<int> power = std::nullopt);

    bool IsMe() const;
    /// Returns the name, or "New Player" if he has never chosen one. The id "bot" gives "Mystery Player".
    Text ShownName() const;
};

}  // namespace talvenor
