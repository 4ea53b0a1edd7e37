#include "social/clan/ClanPlayer.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ClanPlayer, Member<&ClanPlayer::playFabId>(0), Member<&ClanPlayer::entityId>(1),
         Member<&ClanPlayer::displayName>(2), Member<&ClanPlayer::level>(3), Member<&ClanPlayer::server>(4),
         Member<&ClanPlayer::avatar>(5), Member<&ClanPlayer::frame>(6));
DESCRIBE(ClanMember, Extends<ClanPlayer>(), Member<&ClanMember::activityPoint>(7),
         Member<&ClanMember::role>(8), Member<&ClanMember::highestDamageKoL>(9),
         Member<&ClanMember::highestDamageQoD>(10), Member<&ClanMember::checkedIn>(11),
         Member<&ClanMember::loginAt>(12));
DESCRIBE(ClanApplication, Extends<ClanPlayer>(), Member<&ClanApplication::timeSent>(7));

}  // namespace talvenor
