#include "social/friends/FriendGifts.h"

#include "data/Me.h"
#include "foundation/UtcTime.h"

namespace talvenor {

FriendGifts FriendGifts::Now() {
    FriendGifts now;
    const auto reward = Me().Data.KeyFriend.friendReward;
    if (!reward) return now;
    if (UtcTime::FindDiffDays(reward->lastUpdate, UtcTime::Now()) >= 1)
        *reward = {.lastUpdate = UtcTime::Now()};
    now.today_ = *reward;
    return now;
}

FriendGifts::Exchange FriendGifts::PlanExchange(const PFFriend::List& friends) const {
    Exchange all;
    for (const FriendInfo& one : friends) {
        const Text& id = one.FriendPlayFabId;
        if (!IsSent(id) && today_.todaySent.Count() + all.send.Count() < kMaxSent) all.send.push_back(id);
        if (IsWaiting(id) && CountCollected() + all.receive.Count() < kMaxCollected)
            all.receive.push_back(id);
    }
    return all;
}

}  // namespace talvenor
