#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"

namespace talvenor {

/// The player's idle rewards, which gather even while he is away.
struct IdleTime {
    enum {
        VERSION_1_CUMULATIVE_TIME = 1,
        VERSION_2_CUMULATIVE_TIME,
        NEW_VERSION = VERSION_2_CUMULATIVE_TIME
    };

    int MaxCumulativeHours = 0;
    int64_t lastCollect = 0;  // Unix seconds
    int64_t Gold = 0, HeroExp = 0, AccountExp = 0, HeroEssence = 0, RandomCommonItem = 0;
    int64_t RandomRareItem = 0, RandomEpicItem = 0, RandomLegendaryItem = 0;
    int64_t RandomUltimateItem = 0;
    DateTime nextTimeAds;
    int64_t RandomImmortalItem = 0, BlessingEssence = 0, StoneT1 = 0;
    int DBVersion = 0;
    int64_t Artifact = 0;
};

/// The idle rewards that the player has brought forward today.
struct FastReward {
    DateTime LastClaimAt;
    int CurrentIndex = 0;     // claims today, without those for advertisements
    int MaxDailyClaim = 0;    // advertisements a day
    int ForwardMintutes = 0;  // minutes of rewards for each
    int CountClaim = 0;       // advertisements watched today
};

struct BootCampInfo {
    static constexpr int kDays = 7;

    int bootCampVersion = 0;
    DateTime expiredBootCampAt;

    /// Returns when the quests of a day open, from day 1 on. They stay open until the boot camp ends.
    DateTime OpensAt(int day) const { return expiredBootCampAt.AddDays(day - 1 - kDays); }
    bool IsOpen(int day) const;
};

}  // namespace talvenor
