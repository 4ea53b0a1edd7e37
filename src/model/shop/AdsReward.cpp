#include "model/shop/AdsReward.h"

#include "engine/describe/Describe.h"
#include "model/modes/MatrixMode.h"

namespace talvenor {

DESCRIBE(AdsReward,
         Member<&Self::fastRewardIndex>(0),
         Member<&Self::timeRefresh>(1),
         Member<&Self::nextTimeFastRewardAds>(2),
         Member<&Self::nextTimeCommonScroll>(3),
         Member<&Self::nextTimeSpecialScroll>(4),
         Member<&Self::dailyLoginIndex>(5),
         Member<&Self::claimedFreePack>(6),
         Member<&Self::timeCooldownFreePack>(7),
         Member<&Self::countClaimFreePack>(8),
         Member<&Self::claimFirstFortune>(9),
         Member<&Self::countFortuneSpinInDay>(10),
         Member<&Self::nextFortuneSpin>(11),
         Member<&Self::countNormalSummon>(12),
         Member<&Self::countSpecialSummon>(13));
DESCRIBE(AdsLuckyWheel,
         Member<&Self::claimedFirstTime>(0, "f"),
         Member<&Self::dailyClaimedReward>(1, "c"),
         Member<&Self::nextReset>(2, "t"));
DESCRIBE(AdsLuckyWheelMatrix, Extends<AdsLuckyWheel>(), Member<&Self::listClaimedReward>(3, "l"));

}  // namespace talvenor
