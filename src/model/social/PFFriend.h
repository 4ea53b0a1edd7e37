#pragma once

#include <nlohmann/json_fwd.hpp>
#include <vector>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/social/FriendStatus.h"

namespace talvenor {

/// The public data of another player, from a friend list or a profile.
struct FriendInfo {
    Text FriendPlayFabId;
    List<Text> Tags = kEmpty;  // names of FriendStatus
    Text TitleDisplayName, Username;
    Map<Text, int> Statistics = kEmpty;  // of his profile

    bool Has(FriendStatus tag) const { return Tags.Contains(Text(std::string(ToString(tag)))); }
    /// Returns a statistic, or a default value if it is missing.
    int GetStatistic(std::string_view name) const;
    /// Returns a statistic that each game server counts separately, such as "stage".
    int GetStatisticOfServer(std::string_view name) const;

    /// These read the player from an entry of a friend list, or from a profile.
    static FriendInfo Read(const nlohmann::ordered_json& entry);
    static FriendInfo ReadProfile(const nlohmann::ordered_json& profile);
};

/// A player's friend list: friends, blocked players, and friend requests in both directions.
class PFFriend {
public:
    using List = std::vector<FriendInfo>;

    bool IsLoad = false;

    void ImportFromPlayFab(List infos) {
        IsLoad = true;
        infos_ = std::move(infos);
    }
    void Remove(std::string_view id) {
        std::erase_if(infos_, [&](const FriendInfo& info) { return info.FriendPlayFabId == id; });
    }
    /// Makes a player who has asked for friendship a friend.
    void Accept(std::string_view id);

    bool IsFriend(std::string_view id) const { return IsTagged(id, FriendStatus::FRIEND); }
    bool IsBlock(std::string_view id) const { return IsTagged(id, FriendStatus::BLOCKED); }
    bool IsSentRequest(std::string_view id) const { return IsTagged(id, FriendStatus::REQUESTED); }
    bool CanApprove(std::string_view id) const { return IsTagged(id, FriendStatus::RESPONSE); }
    List GetFriendList() const { return TaggedWith(FriendStatus::FRIEND); }
    List GetBlockedList() const { return TaggedWith(FriendStatus::BLOCKED); }
    List GetFriendRequestList() const { return TaggedWith(FriendStatus::REQUESTED); }
    List GetFriendResponseList() const { return TaggedWith(FriendStatus::RESPONSE); }
    /// Returns the entry of a player, whatever its tag, or null if he isn't in the list.
    const FriendInfo* GetFriendInfo(std::string_view id) const;
    FriendStatus GetFriendStatus(std::string_view id) const;
    const List& All() const { return infos_; }

private:
    bool IsTagged(std::string_view id, FriendStatus tag) const;
    List TaggedWith(FriendStatus tag) const;

    List infos_;
};

}  // namespace talvenor
