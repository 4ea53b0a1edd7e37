#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Gifts between friends, as lists of player ids.
struct FriendReward {
    DateTime lastUpdate;
    List<Text> todaySent = kEmpty, todayReceived = kEmpty, todayGiftsFromFriends = kEmpty;
};

/// Who invited the player, and how many players have accepted his own invitations or friend requests.
struct FriendReferral {
    Text invitedBy;
    int numInvited = 0;
    /// Whether the reward of each milestone has been claimed.
    Map<int, bool> dictClaimReward = {{0, false}, {1, false}, {2, false}, {3, false}, {4, false}};
    bool sendRemind = false;  // the reward for both has been sent
    bool isVerified = false;
    int inviterServerId = 0;
};

struct FriendSuggestData {
    Text playerId;
    int playerIconId = 0, playerFrameId = 0, level = 0, server = 0, campaignPower = 0;
    int stage = 0;
    int64_t lastOnline = 0;  // Unix seconds, or UtcTime::SHIFT_TIME while online
    Text playerName;
};

struct PFUserFriendInfo {
    Text pfId, userName;
    int userAvt = 0, userAvtFrame = 0, rankPoint = 0, status = 0, recentPlayTogether = 0;
    Text clanId, clanName;
    bool joinedClan = false;
    int rank = 0;
    bool vip = false;
};

}  // namespace talvenor
