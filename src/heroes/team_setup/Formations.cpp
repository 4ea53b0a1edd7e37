#include "heroes/team_setup/Formations.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ListTeamCampaign, Member<&ListTeamCampaign::teamCampaign>(0, "l"));
DESCRIBE(CampaignFormation, Member<&CampaignFormation::l>(0), Member<&CampaignFormation::lt>(1));
DESCRIBE(TowerFormation, Member<&TowerFormation::l>(0));
DESCRIBE(ArenaFormation, Member<&ArenaFormation::atkFormation>(0, "l"),
         Member<&ArenaFormation::defFormation>(1, "d"));
DESCRIBE(SubFormation, Member<&SubFormation::l>(0), Member<&SubFormation::name>(1, "n"));
DESCRIBE(TournamentFormation, Member<&TournamentFormation::atkTeam>(0, "l"),
         Member<&TournamentFormation::defTeam>(1, "d"));
DESCRIBE(ClanBossFormation, Member<&ClanBossFormation::formation>(0, "l"));
DESCRIBE(EventFormation, Member<&EventFormation::formation>(0, "l"));
DESCRIBE(FriendExploreBossFormation, Member<&FriendExploreBossFormation::formation>(0, "1"));
DESCRIBE(WorldBossFormation, Member<&WorldBossFormation::formation>(0, "l"));

}  // namespace talvenor
