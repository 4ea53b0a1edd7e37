/*
 * Describes the members of the formation messages, each with a number from 0 up within its
 * message. The five requests with a response of the same stem hold the data, and the responses
 * have empty entries.
 */
#include "model/net/messages/FormationMessages.h"

#include "engine/describe/Describe.h"

namespace talvenor {

// formationName has the last number, 6. To add a member, take the next free number, 7, rather than
// renumber the others.
DESCRIBE(SetupFormationRequest,
         Member<&Self::gameMode>(0),
         Member<&Self::heroes>(1),
         Member<&Self::idxSubFormation>(2),
         Member<&Self::powerRating>(3),
         Member<&Self::setupDefend>(4),
         Member<&Self::towerType>(5),
         Member<&Self::formationName>(6));
DESCRIBE(SetupFormationResponse);
DESCRIBE(SetupTournamentRequest,
         Member<&Self::team>(0),
         Member<&Self::setupDefend>(1),
         Member<&Self::isGrandTournament>(2));
DESCRIBE(SetupTournamentResponse);
DESCRIBE(SetupSubFormationNameRequest, Member<&Self::idx>(0), Member<&Self::name>(1));
DESCRIBE(SetupSubFormationNameResponse);
DESCRIBE(ClearFormationRequest, Member<&Self::idxFormation>(0));
DESCRIBE(ClearFormationResponse);
DESCRIBE(UpdateFormationPowerRatingRequest, Member<&Self::gameMode>(0), Member<&Self::powerRating>(1));
DESCRIBE(UpdateFormationPowerRatingResponse);
// team is the number of one team, while teamHeroes holds whole teams.
DESCRIBE(SetupTeamCampaignFormationRequest,
         Member<&Self::heroes>(0),
         Member<&Self::powerRating>(1),
         Member<&Self::team>(2),
         Member<&Self::teamHeroes>(3));
DESCRIBE(SetupTeamCampaignFormationResponse);

}  // namespace talvenor
