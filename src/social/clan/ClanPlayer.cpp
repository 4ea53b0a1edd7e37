#include "social/clan/ClanPlayer.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ClanPlayer,
         Member<&Self::playFabId>(0, "i"),
         Member<&Self::entityId>(1, "e"),
         Member<&Self::displayName>(2, "n"),
         Member<&Self::level>(3, "l"),
         Member<&Self::server>(4, "s"),
         Member<&Self::avatar>(5, "a"),
         Member<&Self::frame>(6, "f"));
DESCRIBE(ClanMember,
         Extends<ClanPlayer>(),
         Member<&Self::activityPoint>(7, "p"),
         Member<&Self::role>(8, "r"),
         Member<&Self::highestDamageKoL>(9, "kol"),
         Member<&Self::highestDamageQoD>(10, "qod"),
         Member<&Self::checkedIn>(11, "c"),
         Member<&Self::loginAt>(12, "t"));
DESCRIBE(ClanApplication, Extends<ClanPlayer>(), Member<&Self::timeSent>(7));

}  // namespace talvenor
