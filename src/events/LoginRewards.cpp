#include "events/LoginRewards.h"

#include <algorithm>

#include "engine/describe/Describe.h"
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
bool LoginManualClaimModel::HasClaimable() const {
    return std::ranges::any_of(Rewards,
                               [](const auto& day) { return day && day->IsClaimable && !day->IsClaimed; });
}

bool AutoWeeklyEvent::IsActiveEvent(CircleEventID event) const {
    const DateTime now = UtcTime::Now();
    return eventId == static_cast<int>(event) && now >= startDate && now <= endDate;
}

bool AutoWeeklyEvent::IsEventPlayerActive(CircleEventID event, int stage) const {
    if (!IsActiveEvent(event)) return false;
    const auto* turn = std::ranges::find(listEventID, event, &Turn::event);
    return turn != std::end(listEventID) && stage >= turn->requiredStage;
}

}  // namespace talvenor
