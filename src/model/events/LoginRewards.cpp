#include "model/events/LoginRewards.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(NewComerLoginReward, Member<&Self::ClaimedNewComerReward>(0));
DESCRIBE(DailyLoginReward, Member<&Self::CanClaimAt>(0), Member<&Self::CurrentDayIndex>(1));
DESCRIBE(ComebackLoginReward,
         Member<&Self::activeAt>(0),
         Member<&Self::canClaimAt>(1),
         Member<&Self::LastLoginAt>(2),
         Member<&Self::currentDayIdx>(3),
         Member<&Self::EventConcludeAt>(4),
         Member<&Self::viewedListFriendInactive>(5),
         Member<&Self::joinedNewClan>(6),
         Member<&Self::boughtOfferPack>(7),
         Member<&Self::seenRecommend>(8));
DESCRIBE(EventLoginReward,
         Member<&Self::currentEventType>(0),
         Member<&Self::dictLookup>(1),
         Member<&Self::canClaimAt>(2));
DESCRIBE(OnlineReward, Member<&Self::nextAt>(0), Member<&Self::isClaimed>(1));
DESCRIBE(LoginAutoClaimModel, Member<&Self::CanClaimAt>(0), Member<&Self::CurrentDayIndex>(1));
DESCRIBE(LoginRewardModel,
         Member<&Self::RewardIdx>(0),
         Member<&Self::IsClaimable>(1),
         Member<&Self::IsClaimed>(2));
DESCRIBE(LoginManualClaimModel, Member<&Self::Rewards>(0), Member<&Self::nextClaimable>(1));
DESCRIBE(AutoWeeklyEvent, Member<&Self::eventId>(0), Member<&Self::startDate>(1), Member<&Self::endDate>(2));

bool LoginAutoClaimModel::HasClaimable() const { return UtcTime::Now() >= CanClaimAt; }
void LoginAutoClaimModel::Init() {
    ResetEvent();
    CanClaimAt = UtcTime::ToDay();
}
void LoginAutoClaimModel::ResetEvent() {
    CanClaimAt = {};
    CurrentDayIndex = -1;
}

void LoginManualClaimModel::Init(int durationByDay) {
    ResetEvent();
    for (int day = 0; day < durationByDay; ++day)
        Rewards.push_back(std::make_shared<LoginRewardModel>(LoginRewardModel{.RewardIdx = day}));
    nextClaimable = UtcTime::ToDay();
}
void LoginManualClaimModel::ResetEvent() {
    Rewards = kEmpty;
    nextClaimable = {};
}
LoginRewardModel* LoginManualClaimModel::At(int day) const {
    return day >= 0 && day < Rewards.Count() ? Rewards[day].get() : nullptr;
}
bool LoginManualClaimModel::IsClaimable(int day) const {
    const LoginRewardModel* reward = At(day);
    return reward && reward->IsClaimable && !reward->IsClaimed;
}
bool LoginManualClaimModel::IsClaimed(int day) const {
    const LoginRewardModel* reward = At(day);
    return reward && reward->IsClaimed;
}
void LoginManualClaimModel::SetClaimable(int day, bool value) {
    if (LoginRewardModel* reward = At(day)) reward->IsClaimable = value;
}
void LoginManualClaimModel::SetClaimed(int day, bool value) {
    if (LoginRewardModel* reward = At(day)) reward->IsClaimed = value;
}
bool LoginManualClaimModel::HasClaimable() const {
    for (int day = 0; day < Rewards.Count(); ++day)
        if (IsClaimable(day)) return true;
    return false;
}

bool AutoWeeklyEvent::IsActiveEvent(CircleEventID event) const {
    const DateTime now = UtcTime::Now();
    return eventId == static_cast<int>(event) && now >= startDate && now <= endDate;
}

bool AutoWeeklyEvent::IsEventPlayerActive(CircleEventID event, int stage) const {
    if (!IsActiveEvent(event)) return false;
    const auto* turn = FindBy(listEventID, &Turn::event, event);
    return turn && turn->requiredStage < stage;
}

bool AutoWeeklyEvent::HasAnyEventActive(int playerStage) const {
    return std::ranges::any_of(listEventID, [&](const Turn& turn) {
        return turn.requiredStage <= playerStage && IsActiveEvent(turn.event);
    });
}

void AutoWeeklyEvent::UpdateEvent() {
    if (UtcTime::Now() < startDate) return;
    startDate = UtcTime::PreviousSunday();
    endDate = startDate.AddDays(7);
    const int week = static_cast<int>(startDate.ticks / TimeSpan::kPerDay / 7);
    eventId = week % static_cast<int>(std::size(listEventID));
}

}  // namespace talvenor
