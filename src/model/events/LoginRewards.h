#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "model/events/EventLoginType.h"

namespace talvenor {

struct NewComerLoginReward {
    List<int> ClaimedNewComerReward = kEmpty;

    bool IsClaimed(int day) const { return ClaimedNewComerReward.Contains(day); }
    void AddClaimed(int day) { ClaimedNewComerReward.push_back(day); }
};

struct DailyLoginReward {
    DateTime CanClaimAt;
    int CurrentDayIndex = 0;
};

struct ComebackLoginReward {
    DateTime activeAt, canClaimAt, LastLoginAt;
    int currentDayIdx = -1;
    DateTime EventConcludeAt;
    bool viewedListFriendInactive = false, joinedNewClan = false, boughtOfferPack = false;
    bool seenRecommend = false;
};

struct EventLoginReward {
    EventLoginType currentEventType{};
    Map<int, bool> dictLookup = kEmpty;  // by day: whether it was claimed
    DateTime canClaimAt;

    bool IsClaimable(int day) const { return dictLookup.Contains(day); }
    bool IsClaimed(int day) const { return dictLookup.Get(day); }
};

struct OnlineReward {
    DateTime nextAt;
    bool isClaimed = false;
};

/// The login calendar of a season. The game server begins and clears it.
struct IEventLoginModel {
    virtual ~IEventLoginModel() = default;
    virtual bool HasClaimable() const = 0;
    /// Returns whether the game server hasn't begun the calendar, or has cleared it.
    virtual bool IsAtdefault() const = 0;
    virtual void ResetEvent() = 0;
};

/// A calendar whose days are claimed one after the other.
struct LoginAutoClaimModel : IEventLoginModel {
    DateTime CanClaimAt;
    int CurrentDayIndex = 0;  // the last one claimed; Init sets it to -1

    void Init();
    bool HasClaimable() const override;
    bool IsAtdefault() const override { return CanClaimAt == DateTime(); }
    void ResetEvent() override;
};

struct LoginRewardModel {
    int RewardIdx = 0;
    bool IsClaimable = false, IsClaimed = false;
};

/// A calendar that opens a day at a time. Open days are claimed in any order.
struct LoginManualClaimModel : IEventLoginModel {
    List<std::shared_ptr<LoginRewardModel>> Rewards = kEmpty;
    DateTime nextClaimable;

    void Init(int durationByDay = 7);
    bool HasClaimable() const override;
    bool IsAtdefault() const override { return Rewards.empty() || nextClaimable == DateTime(); }
    void ResetEvent() override;

    // Days outside the calendar are neither claimable nor claimed, and can't be set.
    bool IsClaimable(int day) const;
    bool IsClaimed(int day) const;
    void SetClaimable(int day, bool value);
    void SetClaimed(int day, bool value);

private:
    LoginRewardModel* At(int day) const;
};

ENUM(CircleEventID, int, X2_AFK, X2_Bounty, Daily_Dungeon)

/// The event of the week. Three events take turns.
struct AutoWeeklyEvent {
    struct Turn {
        CircleEventID event;
        int requiredStage;
    };
    static constexpr Turn listEventID[] = {
        {CircleEventID::X2_AFK, 101}, {CircleEventID::X2_Bounty, 313}, {CircleEventID::Daily_Dungeon, 204}};

    int eventId = 0;
    DateTime startDate = DateTime::Of(2021, 1, 3);
    DateTime endDate = DateTime::Of(2021, 1, 10);

    bool IsActiveEvent(CircleEventID event) const;
    /// Returns whether the event is running and the player has passed the stage that opens it.
    bool IsEventPlayerActive(CircleEventID event, int stage) const;
    /// Returns whether the week's event is open to the player. For this, reaching the stage that opens it is
    /// enough.
    bool HasAnyEventActive(int playerStage) const;
    /// Sets the dates to the current week, from Sunday to Sunday, and the event to the one whose turn it is.
    /// Does nothing if startDate lies in the future.
    void UpdateEvent();
};

}  // namespace talvenor
