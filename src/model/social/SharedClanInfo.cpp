#include "model/social/SharedClanInfo.h"

#include "engine/describe/Describe.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/social/ClanActivity.h"

namespace talvenor {

DESCRIBE(SharedClanInfo,
         Member<&Self::id>(0, "i"),
         Member<&Self::name>(1, "n"),
         Member<&Self::notice>(2, "d"),
         Member<&Self::badge>(3, "b"),
         Member<&Self::expPoint>(4, "e"),
         Member<&Self::level>(5, "l"),
         Member<&Self::levelRequired>(6, "lr"),
         Member<&Self::lang>(7, "lg"),
         Member<&Self::verificationType>(8, "v"),
         Member<&Self::totalCheckedIn>(9, "c"),
         Member<&Self::pointHunting>(10, "p"),
         Member<&Self::timeSessionBossQoD>(11, "q"),
         Member<&Self::lastHighestDamageKoL>(12, "lk"),
         Member<&Self::lastHighestDamageQoD>(13, "lq"),
         Member<&Self::giftCandidates>(14, "cg"),
         Member<&Self::timeRefreshEarnPoint>(15, "tp"),
         Member<&Self::dailyPointEarned>(16, "dp"));
DESCRIBE(ClanSuggestData, Member<&Self::info>(0), Member<&Self::numMember>(1));

std::string SharedClanInfo::Members() const {
    const auto* row = GameConfigManager::configClan->GetConfigByLevel(level);
    return std::to_string(CountMember) + (row ? "/" + std::to_string(row->maxMember) : "");
}

bool SharedClanInfo::IsFull(int members) const {
    const auto* row = GameConfigManager::configClan->GetConfigByLevel(level);
    return row && members >= row->maxMember;
}

int SharedClanInfo::FindJoinError(int playerLevel, int members) const {
    if (playerLevel < levelRequired) return NetAPIErrorCode::CLAN_LEVEL_REQUIRED_NOT_ENOUGH;
    if (IsFull(members)) return NetAPIErrorCode::CLAN_MAX_MEMBER;
    return verificationType == ClanVerificationType::CLOSED ? NetAPIErrorCode::CLAN_CLOSED : 0;
}

}  // namespace talvenor
