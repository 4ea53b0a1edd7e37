#include "social/clan/ClanActivity.h"

#include "engine/describe/Describe.h"
#include "social/clan/ClanPlayer.h"

namespace talvenor {

DESCRIBE(ClanGift, Member<&ClanGift::id>(0, "i"), Member<&ClanGift::packId>(1, "p"),
         Member<&ClanGift::numClaimed>(2, "c"), Member<&ClanGift::maxClaimed>(3, "m"),
         Member<&ClanGift::timeExpired>(4, "t"), Member<&ClanGift::playerBought>(5, "pb"));
DESCRIBE(ClanActivity, Member<&ClanActivity::dailyBossKOL>(0), Member<&ClanActivity::dailyBossQOD>(1),
         Member<&ClanActivity::nextResetActivity>(2), Member<&ClanActivity::nextResetSessionQoD>(3),
         Member<&ClanActivity::highestDamageKOL>(4), Member<&ClanActivity::highestDamageQOD>(5),
         Member<&ClanActivity::checkIn>(6), Member<&ClanActivity::nextCanJoinClan>(7),
         Member<&ClanActivity::nextResetClanGift>(8), Member<&ClanActivity::numClaimedGift>(9),
         Member<&ClanActivity::giftReceived>(10));
DESCRIBE(ClanPersistenceInfo, Member<&ClanPersistenceInfo::id>(0), Member<&ClanPersistenceInfo::server>(1));
DESCRIBE(ClanApply, Member<&ClanApply::listApplies>(0));

}  // namespace talvenor
