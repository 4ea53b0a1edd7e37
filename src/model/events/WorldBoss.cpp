#include "model/events/WorldBoss.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(EventWorldBoss,
         MEMBERS(isActive, limitChallange, limitRefresh, totalEventItem, timeReset, lstIndividualReward,
                 lstServerReward, totalServerItem));
DESCRIBE(EventWorldBossPlayerInfo,
         Member<&Self::playfabId>(0),
         Member<&Self::displayName>(1),
         Member<&Self::level>(2),
         Member<&Self::avatar>(3),
         Member<&Self::powerRating>(4),
         Member<&Self::itemGot>(5),
         Member<&Self::frame>(6),
         Member<&Self::timeUpdate>(7));
DESCRIBE(WorldBossLeaderBoard, Member<&Self::totalItemAllServer>(0), Member<&Self::wbLeaderboard>(1));

int EventWorldBoss::GemsOfPlace(int place) {
    constexpr int kGems[] = {0, 1000, 700, 500}, kOfOthers = 200;
    return place < 4 ? kGems[place < 0 ? 0 : place] : kOfOthers;
}

void EventWorldBoss::Reset() {
    isActive = false;
    limitChallange = limitRefresh = kChances;
    totalEventItem = 0;
}

void EventWorldBoss::RefreshChallange() {
    limitChallange = kChances;
    --limitRefresh;
}

void EventWorldBoss::AddClaimedRewardId(std::string_view type, int id) {
    if (type == ToString(RewardType::Individual)) lstIndividualReward.push_back(id);
    if (type == ToString(RewardType::Server)) lstServerReward.push_back(id);
}

bool EventWorldBoss::HasClaimedReward(std::string_view type, int id) const {
    if (type == ToString(RewardType::Individual)) return lstIndividualReward.Contains(id);
    if (type == ToString(RewardType::Server)) return lstServerReward.Contains(id);
    return true;
}

}  // namespace talvenor
