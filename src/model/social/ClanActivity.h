#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

struct ClanPlayer;
enum class ClanBossType : int;

/// A gift that a member's purchase has brought to the clan.
struct ClanGift {
    int id = 0;
    int packId = 0;  // what was bought
    int numClaimed = 0;
    bool maxClaimed = false;
    DateTime timeExpired;
    std::shared_ptr<ClanPlayer> playerBought;
};

/// What the player has done in clans. KOL and QOD are their bosses.
struct ClanActivity {
    static constexpr int kRest = 60 * 60;  // waiting time after leaving a clan, in seconds
    static constexpr int kVipForQuickBattle = 6;
    /// Returns the limit of dailyBossKOL and of dailyBossQOD, which count fights.
    static constexpr int BossFightsADay(int vipLevel) { return vipLevel < 6 ? 2 : 3; }

    int dailyBossKOL = 0, dailyBossQOD = 0;
    DateTime nextResetActivity, nextResetSessionQoD;
    int64_t highestDamageKOL = 0, highestDamageQOD = 0;
    int checkIn = 0;
    DateTime nextCanJoinClan, nextResetClanGift;
    int numClaimedGift = 0;
    List<int> giftReceived;  // ids of gifts

    int64_t GetDailyHighestDamage(ClanBossType boss) const;
};

/// The player's clan.
struct ClanPersistenceInfo {
    Text id;
    int server = 0;

    /// Marks the player as being in no clan.
    void Reset() { *this = {.id = ""}; }
};

/// Clans the player wants to join.
struct ClanApply {
    List<Text> listApplies = kEmpty;

    void ClearList() { listApplies.clear(); }
    void RemoveApply(const Text& clanId) { listApplies.Remove(clanId); }
};

}  // namespace talvenor
