/*
 * Declares the requests that save, name, clear or rate the player's teams, each with an empty
 * response. A team is a map from slots to instance ids, which lets slots stay empty without
 * filler. Tournaments send a list of such maps, and the team campaign sends a map of them by team
 * number.
 */
#pragma once

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/GameMode.h"
#include "model/modes/TowerRace.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

// The numbers count up from 200, so SETUP_TEAM_CAMPAIGN_FORMATION is 205.
COMMANDS(Formation, SETUP_FORMATION = 200, SETUP_TOURNAMENT, SETUP_SUBFORMATION_NAME, CLEAR_FORMATION,
         UPDATE_POWER_RATING, SETUP_TEAM_CAMPAIGN_FORMATION)

/// Saves the team of a mode or, with gameMode NONE, one of the player's ten saved teams.
struct SetupFormationRequest : Request<NetAPICommand::SETUP_FORMATION, struct SetupFormationResponse> {
    GameMode gameMode{};
    Map<int, Text> heroes;  // slots to instance ids
    int idxSubFormation = 0, powerRating = 0;
    bool setupDefend = false;
    TowerRace towerType{};
    Text formationName;
};
struct SetupFormationResponse : Response<SetupFormationRequest> {};

struct SetupTournamentRequest : Request<NetAPICommand::SETUP_TOURNAMENT, struct SetupTournamentResponse> {
    // The place in the list tells the teams apart, so their order matters, unlike teamHeroes
    // below, where the key does that.
    List<Map<int, Text>> team;  // at most three
    bool setupDefend = false, isGrandTournament = false;
};
struct SetupTournamentResponse : Response<SetupTournamentRequest> {};

struct SetupSubFormationNameRequest
    : Request<NetAPICommand::SETUP_SUBFORMATION_NAME, struct SetupSubFormationNameResponse> {
    int idx = 0;
    Text name;
};
struct SetupSubFormationNameResponse : Response<SetupSubFormationNameRequest> {};

struct ClearFormationRequest : Request<NetAPICommand::CLEAR_FORMATION, struct ClearFormationResponse> {
    int idxFormation = 0;
};
struct ClearFormationResponse : Response<ClearFormationRequest> {};

// Sends the rating without the heroes, for when a team's strength changes but its slots don't.
struct UpdateFormationPowerRatingRequest
    : Request<NetAPICommand::UPDATE_POWER_RATING, struct UpdateFormationPowerRatingResponse> {
    GameMode gameMode{};
    int powerRating = 0;
};
struct UpdateFormationPowerRatingResponse : Response<UpdateFormationPowerRatingRequest> {};

struct SetupTeamCampaignFormationRequest
    : Request<NetAPICommand::SETUP_TEAM_CAMPAIGN_FORMATION, struct SetupTeamCampaignFormationResponse> {
    Map<int, Text> heroes;
    int powerRating = 0, team = 0;
    // A nested map: the outer key picks the team and the inner key the slot, so teamHeroes[2][1]
    // is the hero in slot 1 of team 2.
    Map<int, Map<int, Text>> teamHeroes;  // by number of the team
};
struct SetupTeamCampaignFormationResponse : Response<SetupTeamCampaignFormationRequest> {};

}  // namespace talvenor
