#include "model/modes/TrailAscensionInfo.h"

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

DESCRIBE(TrailAscensionPlayerHelpInfo,
         Member<&Self::playFabId>(0, "i"),
         Member<&Self::displayName>(1, "n"),
         Member<&Self::level>(2, "l"),
         Member<&Self::avatar>(3, "a"),
         Member<&Self::frame>(4, "f"),
         Member<&Self::server>(5, "s"),
         Member<&Self::floorToHelp>(6, "fh"),
         Member<&Self::logInfo>(7, "bl"));
DESCRIBE(TrailAscensionInfo,
         Member<&Self::enemyPowerRating>(0, "p"),
         Member<&Self::currentFloorUnlocked>(1, "f"),
         Member<&Self::nextReset>(2, "t1"),
         Member<&Self::timeEnd>(3, "t2"),
         Member<&Self::nextTimeOpenFullFloor>(4, "t3"),
         Member<&Self::listRewardsClaimed>(5, "rc"),
         Member<&Self::listRewardsUnlocked>(6, "ru"),
         Member<&Self::listUltiRewardsChoiced>(7, "u1"),
         Member<&Self::listUltiRewardsClaimed>(8, "u2"),
         Member<&Self::listSentHelp>(9, "sh"),
         Member<&Self::listHelpGiven>(10, "lh"),
         Member<&Self::listHelpReceived>(11, "lr"),
         Member<&Self::listHelpRequest>(12, "ls"),
         Member<&Self::friendPointEarned>(13, "fp"));

bool TrailAscensionInfo::IsTooEarly(int floor) const {
    return floor > kLastLowerFloor && UtcTime::Now() < nextTimeOpenFullFloor;
}

int TrailAscensionInfo::GetAllCountChestUnlocked() const {
    int chests = 0;
    for (const auto& [floor, rewards] : listRewardsUnlocked) chests += rewards.Count();
    return chests;
}

}  // namespace talvenor
