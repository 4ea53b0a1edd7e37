/*
 * Describes the player's clan records by field number and looks up the best damage for a boss.
 * ClanGift also gives each field a short key, while the other three types have numbers alone.
 */
#include "model/social/ClanActivity.h"

#include "engine/describe/Describe.h"
#include "model/social/ClanPlayer.h"

namespace talvenor {

DESCRIBE(ClanGift,
         Member<&Self::id>(0, "i"),
         Member<&Self::packId>(1, "p"),
         Member<&Self::numClaimed>(2, "c"),
         Member<&Self::maxClaimed>(3, "m"),
         Member<&Self::timeExpired>(4, "t"),
         Member<&Self::playerBought>(5, "pb"));
DESCRIBE(ClanActivity,
         Member<&Self::dailyBossKOL>(0),
         Member<&Self::dailyBossQOD>(1),
         Member<&Self::nextResetActivity>(2),
         Member<&Self::nextResetSessionQoD>(3),
         Member<&Self::highestDamageKOL>(4),
         Member<&Self::highestDamageQOD>(5),
         Member<&Self::checkIn>(6),
         Member<&Self::nextCanJoinClan>(7),
         Member<&Self::nextResetClanGift>(8),
         Member<&Self::numClaimedGift>(9),
         Member<&Self::giftReceived>(10));
DESCRIBE(ClanPersistenceInfo, Member<&Self::id>(0), Member<&Self::server>(1));
DESCRIBE(ClanApply, Member<&Self::listApplies>(0));

// A boss other than the two clan bosses gives 0, the same as a boss with no damage yet, so the
// result can't tell these cases apart.
int64_t ClanActivity::GetDailyHighestDamage(ClanBossType boss) const {
    if (boss == ClanBossType::KING_OF_LIGHT) return highestDamageKOL;
    return boss == ClanBossType::QUEEN_OF_DARKNESS ? highestDamageQOD : 0;
}

}  // namespace talvenor
