#include "social/clan/MasterClan.h"

#include "engine/describe/Describe.h"
#include "social/clan/ClanPlayer.h"
#include "social/clan/ClanWar.h"
#include "social/clan/SharedClanInfo.h"

namespace talvenor {

DESCRIBE(MasterClan,
         Member<&Self::serverId>(0),
         Member<&Self::sharedInfo>(1),
         Member<&Self::members>(2),
         Member<&Self::applications>(3),
         Member<&Self::blocks>(4),
         Member<&Self::clanWar>(5),
         Member<&Self::lastUpdate>(6));

}  // namespace talvenor
