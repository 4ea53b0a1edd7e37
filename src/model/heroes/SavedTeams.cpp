#include "model/heroes/SavedTeams.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ListTeamCampaign, Member<&Self::teamCampaign>(0, "l"));
DESCRIBE(CampaignFormation, Member<&Self::l>(0), Member<&Self::lt>(1));
DESCRIBE(TowerFormation, Member<&Self::l>(0));
DESCRIBE(ArenaFormation, Member<&Self::atkFormation>(0, "l"), Member<&Self::defFormation>(1, "d"));
DESCRIBE(SubFormation, Member<&Self::l>(0), Member<&Self::name>(1, "n"));
DESCRIBE(TournamentFormation, Member<&Self::atkTeam>(0, "l"), Member<&Self::defTeam>(1, "d"));
DESCRIBE(ClanBossFormation, Member<&Self::formation>(0, "l"));
DESCRIBE(EventFormation, Member<&Self::formation>(0, "l"));
DESCRIBE(FriendExploreBossFormation, Member<&Self::formation>(0, "1"));
DESCRIBE(WorldBossFormation, Member<&Self::formation>(0, "l"));

}  // namespace talvenor
