#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"

namespace talvenor {

struct MatrixClaimedReward;

/// Counts the player's rewards for watching advertisements. Nothing reads this record.
struct AdsReward {
    int fastRewardIndex = 0;
    DateTime timeRefresh, nextTimeFastRewardAds, nextTimeCommonScroll, nextTimeSpecialScroll;
    int dailyLoginIndex = 0;
    bool claimedFreePack = false;
    DateTime timeCooldownFreePack;
    int countClaimFreePack = 0;
    bool claimFirstFortune = false;
    int countFortuneSpinInDay = 0;
    DateTime nextFortuneSpin;
    int countNormalSummon = 0, countSpecialSummon = 0;
};

struct AdsLuckyWheel {
    bool claimedFirstTime = false;
    int dailyClaimedReward = 0;
    DateTime nextReset;
};

/// The wheel on the matrix board, with the tiles whose spin the player has used.
struct AdsLuckyWheelMatrix : AdsLuckyWheel {
    List<std::shared_ptr<MatrixClaimedReward>> listClaimedReward;
};

}  // namespace talvenor
