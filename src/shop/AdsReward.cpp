#include "shop/AdsReward.h"

#include "engine/describe/Describe.h"
#include "modes/matrix/MatrixMode.h"

namespace talvenor {

DESCRIBE(AdsReward, Member<&AdsReward::fastRewardIndex>(0), Member<&AdsReward::timeRefresh>(1),
         Member<&AdsReward::nextTimeFastRewardAds>(2), Member<&AdsReward::nextTimeCommonScroll>(3),
         Member<&AdsReward::nextTimeSpecialScroll>(4), Member<&AdsReward::dailyLoginIndex>(5),
         Member<&AdsReward::claimedFreePack>(6), Member<&AdsReward::timeCooldownFreePack>(7),
         Member<&AdsReward::countClaimFreePack>(8), Member<&AdsReward::claimFirstFortune>(9),
         Member<&AdsReward::countFortuneSpinInDay>(10), Member<&AdsReward::nextFortuneSpin>(11),
         Member<&AdsReward::countNormalSummon>(12), Member<&AdsReward::countSpecialSummon>(13));
DESCRIBE(AdsLuckyWheel, Member<&AdsLuckyWheel::claimedFirstTime>(0, "f"),
         Member<&AdsLuckyWheel::dailyClaimedReward>(1, "c"), Member<&AdsLuckyWheel::nextReset>(2, "t"));
DESCRIBE(AdsLuckyWheelMatrix, Extends<AdsLuckyWheel>(),
         Member<&AdsLuckyWheelMatrix::listClaimedReward>(3, "l"));

}  // namespace talvenor
