/*
 * Describes the formation message types by tying their fields to numbers counted from 0 in each
 * type; every response has an empty list, so all the data described here is in the requests.
 */
#include "net/messages/FormationMessages.h"

#include "engine/describe/Describe.h"

namespace talvenor {

// Compare numbers before reusing entries: powerRating is 3 here but 1 in the rating update and in
// the team campaign setup, and heroes is 1 here but 0 in the latter.
DESCRIBE(SetupFormationRequest, Member<&SetupFormationRequest::gameMode>(0),
         Member<&SetupFormationRequest::heroes>(1), Member<&SetupFormationRequest::idxSubFormation>(2),
         Member<&SetupFormationRequest::powerRating>(3), Member<&SetupFormationRequest::setupDefend>(4),
         Member<&SetupFormationRequest::towerType>(5), Member<&SetupFormationRequest::formationName>(6));
DESCRIBE(SetupFormationResponse);
DESCRIBE(SetupTournamentRequest, Member<&SetupTournamentRequest::team>(0),
         Member<&SetupTournamentRequest::setupDefend>(1),
         Member<&SetupTournamentRequest::isGrandTournament>(2));
DESCRIBE(SetupTournamentResponse);
DESCRIBE(SetupSubFormationNameRequest, Member<&SetupSubFormationNameRequest::idx>(0),
         Member<&SetupSubFormationNameRequest::name>(1));
DESCRIBE(SetupSubFormationNameResponse);
// The index has three names in these requests: idxFormation here, idx in the naming request and
// idxSubFormation in the setup request.
DESCRIBE(ClearFormationRequest, Member<&ClearFormationRequest::idxFormation>(0));
DESCRIBE(ClearFormationResponse);
DESCRIBE(UpdateFormationPowerRatingRequest, Member<&UpdateFormationPowerRatingRequest::gameMode>(0),
         Member<&UpdateFormationPowerRatingRequest::powerRating>(1));
DESCRIBE(UpdateFormationPowerRatingResponse);
DESCRIBE(SetupTeamCampaignFormationRequest, Member<&SetupTeamCampaignFormationRequest::heroes>(0),
         Member<&SetupTeamCampaignFormationRequest::powerRating>(1),
         Member<&SetupTeamCampaignFormationRequest::team>(2),
         Member<&SetupTeamCampaignFormationRequest::teamHeroes>(3));
DESCRIBE(SetupTeamCampaignFormationResponse);

}  // namespace talvenor
