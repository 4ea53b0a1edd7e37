#include "modes/trail/TrailAscensionInfo.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"
#include "items/CustomItemReward.h"

namespace talvenor {

DESCRIBE(TrailAscensionPlayerHelpInfo, Member<&TrailAscensionPlayerHelpInfo::playFabId>(0, "i"),
         Member<&TrailAscensionPlayerHelpInfo::displayName>(1, "n"),
         Member<&TrailAscensionPlayerHelpInfo::level>(2, "l"),
         Member<&TrailAscensionPlayerHelpInfo::avatar>(3, "a"),
         Member<&TrailAscensionPlayerHelpInfo::frame>(4, "f"),
         Member<&TrailAscensionPlayerHelpInfo::server>(5, "s"),
         Member<&TrailAscensionPlayerHelpInfo::floorToHelp>(6, "fh"),
         Member<&TrailAscensionPlayerHelpInfo::logInfo>(7, "bl"));
DESCRIBE(TrailAscensionInfo, Member<&TrailAscensionInfo::enemyPowerRating>(0, "p"),
         Member<&TrailAscensionInfo::currentFloorUnlocked>(1, "f"),
         Member<&TrailAscensionInfo::nextReset>(2, "t1"), Member<&TrailAscensionInfo::timeEnd>(3, "t2"),
         Member<&TrailAscensionInfo::nextTimeOpenFullFloor>(4, "t3"),
         Member<&TrailAscensionInfo::listRewardsClaimed>(5, "rc"),
         Member<&TrailAscensionInfo::listRewardsUnlocked>(6, "ru"),
         Member<&TrailAscensionInfo::listUltiRewardsChoiced>(7, "u1"),
         Member<&TrailAscensionInfo::listUltiRewardsClaimed>(8, "u2"),
         Member<&TrailAscensionInfo::listSentHelp>(9, "sh"),
         Member<&TrailAscensionInfo::listHelpGiven>(10, "lh"),
         Member<&TrailAscensionInfo::listHelpReceived>(11, "lr"),
         Member<&TrailAscensionInfo::listHelpRequest>(12, "ls"),
         Member<&TrailAscensionInfo::friendPointEarned>(13, "fp"));

}  // namespace talvenor
