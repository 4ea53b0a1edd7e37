#include "social/clan/MasterClan.h"

#include "engine/describe/Describe.h"
#include "social/clan/ClanPlayer.h"
#include "social/clan/ClanWar.h"
#include "social/clan/SharedClanInfo.h"

namespace talvenor {

DESCRIBE(MasterClan, Member<&MasterClan::serverId>(0), Member<&MasterClan::sharedInfo>(1),
         Member<&MasterClan::members>(2), Member<&MasterClan::applications>(3),
         Member<&MasterClan::blocks>(4), Member<&MasterClan::clanWar>(5), Member<&MasterClan::lastUpdate>(6));

}  // namespace talvenor
