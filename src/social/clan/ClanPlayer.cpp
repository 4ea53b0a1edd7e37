#include "social/clan/ClanPlayer.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ClanPlayer, Member<&ClanPlayer::playFabId>(0, "i"), Member<&ClanPlayer::entityId>(1, "e"),
         Member<&ClanPlayer::displayName>(2, "n"), Member<&ClanPlayer::level>(3, "l"),
         Member<&ClanPlayer::server>(4, "s"), Member<&ClanPlayer::avatar>(5, "a"),
         Member<&ClanPlayer::frame>(6, "f"));
DESCRIBE(ClanMember, Extends<ClanPlayer>(), Member<&ClanMember::activityPoint>(7, "p"),
         Member<&ClanMember::role>(8, "r"), Member<&ClanMember::highestDamageKoL>(9, "kol"),
         Member<&ClanMember::highestDamageQoD>(10, "qod"), Member<&ClanMember::checkedIn>(11, "c"),
         Member<&ClanMember::loginAt>(12, "t"));
DESCRIBE(ClanApplication, Extends<ClanPlayer>(), Member<&ClanApplication::timeSent>(7));

}  // namespace talvenor
