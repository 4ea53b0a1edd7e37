#include "social/clan/SharedClanInfo.h"

#include "engine/describe/Describe.h"
#include "social/clan/ClanActivity.h"

namespace talvenor {

DESCRIBE(SharedClanInfo, Member<&SharedClanInfo::id>(0, "i"), Member<&SharedClanInfo::name>(1, "n"),
         Member<&SharedClanInfo::notice>(2, "d"), Member<&SharedClanInfo::badge>(3, "b"),
         Member<&SharedClanInfo::expPoint>(4, "e"), Member<&SharedClanInfo::level>(5, "l"),
         Member<&SharedClanInfo::levelRequired>(6, "lr"), Member<&SharedClanInfo::lang>(7, "lg"),
         Member<&SharedClanInfo::verificationType>(8, "v"), Member<&SharedClanInfo::totalCheckedIn>(9, "c"),
         Member<&SharedClanInfo::pointHunting>(10, "p"), Member<&SharedClanInfo::timeSessionBossQoD>(11, "q"),
         Member<&SharedClanInfo::lastHighestDamageKoL>(12, "lk"),
         Member<&SharedClanInfo::lastHighestDamageQoD>(13, "lq"),
         Member<&SharedClanInfo::giftCandidates>(14, "cg"),
         Member<&SharedClanInfo::timeRefreshEarnPoint>(15, "tp"),
         Member<&SharedClanInfo::dailyPointEarned>(16, "dp"));
DESCRIBE(ClanSuggestData, Member<&ClanSuggestData::info>(0), Member<&ClanSuggestData::numMember>(1));

}  // namespace talvenor
