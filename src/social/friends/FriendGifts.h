#pragma once

#include <string_view>

#include "engine/values/List.h"
#include "foundation/QEVGameConst.h"
#include "model/social/FriendRecords.h"
#include "model/social/PFFriend.h"

namespace talvenor {

/// Today's gifts between the player and his friends: one to each a day, and one from each.
class FriendGifts {
public:
    static constexpr int kMaxSent = QEVGameConst::MAX_DAILY_SEND_FRIEND_GIFT,
                         kMaxCollected = QEVGameConst::MAX_DAILY_RECEIVE_FRIEND_GIFT;

    /// Returns today's gifts from the player's data. A new day starts with none, even before the server has
    /// sent that.
    static FriendGifts Now();

    bool IsSent(std::string_view id) const { return today_.todaySent.Contains(id); }
    bool CanSend(std::string_view id) const { return !IsSent(id) && today_.todaySent.Count() < kMaxSent; }
    bool IsCollected(std::string_view id) const { return today_.todayReceived.Contains(id); }
    bool IsWaiting(std::string_view id) const {
        return today_.todayGiftsFromFriends.Contains(id) && !IsCollected(id);
    }
    int CountCollected() const { return today_.todayReceived.Count(); }
    bool IsFull() const { return CountCollected() >= kMaxCollected; }

    /// All that can be sent and collected now.
    struct Exchange {
        List<Text> send = kEmpty, receive = kEmpty;
    };
    Exchange PlanExchange(const PFFriend::List& friends) const;

private:
    FriendReward today_;
};

}  // namespace talvenor
