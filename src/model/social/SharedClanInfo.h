#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/social/ClanTypes.h"

namespace talvenor {

struct ClanGift;

/// What everyone may know about a clan.
struct SharedClanInfo {
    static constexpr int kLowestRequirement = 10;  // the lowest account level that a leader can ask for

    Text id, name, notice;
    int badge = 0, expPoint = 0, level = 1, levelRequired = 1;
    Text lang;
    ClanVerificationType verificationType{};
    int totalCheckedIn = 0, pointHunting = 0;
    DateTime timeSessionBossQoD;
    int64_t lastHighestDamageKoL = 0, lastHighestDamageQoD = 0;
    List<std::shared_ptr<ClanGift>> giftCandidates;
    DateTime timeRefreshEarnPoint;
    int dailyPointEarned = 0;
    int CountMember = 0;  // sent separately from the record

    /// Returns the number of members and its limit, such as "12/24".
    std::string Members() const;
    bool IsFull(int members) const;
    /// Returns a NetAPIErrorCode if the clan is closed or full, or asks for a higher account level, or 0.
    int FindJoinError(int playerLevel, int members) const;
};

struct ClanSuggestData {
    std::shared_ptr<SharedClanInfo> info;
    int numMember = 0;
};

}  // namespace talvenor
