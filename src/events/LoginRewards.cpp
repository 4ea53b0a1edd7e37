#include "events/LoginRewards.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(NewComerLoginReward, Member<&NewComerLoginReward::ClaimedNewComerReward>(0));
DESCRIBE(DailyLoginReward, Member<&DailyLoginReward::CanClaimAt>(0),
         Member<&DailyLoginReward::CurrentDayIndex>(1));
DESCRIBE(ComebackLoginReward, Member<&ComebackLoginReward::activeAt>(0),
         Member<&ComebackLoginReward::canClaimAt>(1), Member<&ComebackLoginReward::LastLoginAt>(2),
         Member<&ComebackLoginReward::currentDayIdx>(3), Member<&ComebackLoginReward::EventConcludeAt>(4),
         Member<&ComebackLoginReward::viewedListFriendInactive>(5),
         Member<&ComebackLoginReward::joinedNewClan>(6), Member<&ComebackLoginReward::boughtOfferPack>(7),
         Member<&ComebackLoginReward::seenRecommend>(8));
DESCRIBE(EventLoginReward, Member<&EventLoginReward::currentEventType>(0),
         Member<&EventLoginReward::dictLookup>(1), Member<&EventLoginReward::canClaimAt>(2));
DESCRIBE(OnlineReward, Member<&OnlineReward::nextAt>(0), Member<&OnlineReward::isClaimed>(1));
DESCRIBE(LoginAutoClaimModel, Member<&LoginAutoClaimModel::CanClaimAt>(0),
         Member<&LoginAutoClaimModel::CurrentDayIndex>(1));
DESCRIBE(LoginRewardModel, Member<&LoginRewardModel::RewardIdx>(0), Member<&LoginRewardModel::IsClaimable>(1),
         Member<&LoginRewardModel::IsClaimed>(2));
DESCRIBE(LoginManualClaimModel, Member<&LoginManualClaimModel::Rewards>(0),
         Member<&LoginManualClaimModel::nextClaimable>(1));
DESCRIBE(AutoWeeklyEvent, Member<&AutoWeeklyEvent::eventId>(0), Member<&AutoWeeklyEvent::startDate>(1),
         Member<&AutoWeeklyEvent::endDate>(2));

bool LoginAutoClaimModel::HasClaimable() const { return UtcTime::Now() >= CanClaimAt; }
bool LoginManualClaimModel::HasClaimable() const {
    return std::ranges::any_of(Rewards,
                               [](const auto& day) { return day && day->IsClaimable && !day->IsClaimed; });
}

}  // namespace talvenor
