#pragma once

#include "battle/flow/BattleReport.h"

namespace talvenor {

struct PlayerNotice;

/// What each mode reports of a battle, and what it does with the answer. BattleReport.cpp says which mode
/// calls what.
struct BattleReports {
    using Battle = BattleReport::Battle;

    /// How many battles of a mode this device has lost in a row. The player's notices keep that the first was
    /// lost.
    static void CountLosses(const char* preference, BattleResult result, int PlayerNotice::*first);

    // CampaignReports.cpp
    static void RequestCampaignCompleted(BattleReport& report, const Battle& battle);
    static void RequestTowerCompleted(BattleReport& report, const Battle& battle);
};

}  // namespace talvenor
