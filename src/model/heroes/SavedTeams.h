#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

// Saved teams: the instance ids of their heroes by slot.

struct ListTeamCampaign {
    Map<int, Text> teamCampaign;
};

struct CampaignFormation {
    Map<int, Text> l;
    Map<int, std::shared_ptr<ListTeamCampaign>> lt;  // for stages that need several teams, by number
};

struct TowerFormation {
    Map<int, Text> l;
};

struct ArenaFormation {
    Map<int, Text> atkFormation, defFormation;
};

/// One of the ten formations that the player can save and name.
struct SubFormation {
    Map<int, Text> l;
    Text name;
};

/// Up to three teams for attack, and as many for defence.
struct TournamentFormation {
    List<Map<int, Text>> atkTeam, defTeam;
};

struct ClanBossFormation {
    Map<int, Text> formation;
};

struct EventFormation {
    Map<int, Text> formation;
};

struct FriendExploreBossFormation {
    Map<int, Text> formation;
};

struct WorldBossFormation {
    Map<int, Text> formation;
};

/// Returns the slots of a record, or none if there is no record.
template <class Record>
Map<int, Text> SlotsOf(const std::shared_ptr<Record>& record, Map<int, Text> Record::*slots) {
    return record ? (*record).*slots : Map<int, Text>();
}

}  // namespace talvenor
