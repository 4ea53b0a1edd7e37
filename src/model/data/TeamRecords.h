#pragma once

#include <type_traits>

#include "model/battle/GameMode.h"
#include "model/data/PlayerRecords.h"
#include "model/heroes/SavedTeams.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

/// Names one of the player's saved teams. The arena has a second one for defence, and each tower has its own.
struct TeamName {
    GameMode mode{};
    bool isDefence = false;
    TowerRace tower = TowerRace::Normal;

    bool operator==(const TeamName&) const = default;
};

template <auto>
struct Value;
/// Returns the entity of the record that a member holds.
template <auto kMember, class... Places>
consteval int EntityOf(RecordPlaces<Places...>) {
    return ((std::is_same_v<Value<kMember>, Value<Places::kRecord>> ? Places::kEntity : 0) + ...);
}

/// A team, the record of KeyFormation that keeps it, and the record's member with the heroes.
template <TeamName kTeam, auto kRecordMember, auto kHeroesMember>
struct TeamAt {
    static constexpr TeamName kName = kTeam;
    static constexpr int kEntity = EntityOf<kRecordMember>(PlayerRecords());
    static constexpr auto kRecord = kRecordMember;
    static constexpr auto kHeroes = kHeroesMember;
    using Record = typename std::remove_cvref_t<decltype(KeyFormation().*kRecord)>::element_type;
};

template <class... Teams>
struct TeamPlaces {
    /// Calls `use` with the team's TeamAt. Returns false if there is no such team.
    template <class Use>
    static bool Find(const TeamName& name, Use use) {
        return ((Teams::kName == name && (use(Teams()), true)) || ...);
    }
    static Map<int, Text> Read(const KeyFormation& saved, const TeamName& name) {
        Map<int, Text> heroes;
        Find(name, [&]<class Team>(Team) {
            if (const auto& record = saved.*Team::kRecord) heroes = (*record).*Team::kHeroes;
        });
        return heroes;
    }
};

/// Where the teams of most modes are kept. Set-up screens start with them, and the server saves them there.
using TeamRecords = TeamPlaces<
    TeamAt<TeamName{GameMode::CAMPAIGN}, &KeyFormation::camp, &CampaignFormation::l>,
    TeamAt<TeamName{GameMode::TOWER}, &KeyFormation::tower, &TowerFormation::l>,
    TeamAt<TeamName{GameMode::TOWER, false, TowerRace::Beast}, &KeyFormation::towerBeast, &TowerFormation::l>,
    TeamAt<TeamName{GameMode::TOWER, false, TowerRace::Elf}, &KeyFormation::towerElf, &TowerFormation::l>,
    TeamAt<TeamName{GameMode::TOWER, false, TowerRace::Goblin}, &KeyFormation::towerGoblin,
           &TowerFormation::l>,
    TeamAt<TeamName{GameMode::TOWER, false, TowerRace::Human}, &KeyFormation::towerHuman, &TowerFormation::l>,
    TeamAt<TeamName{GameMode::TOWER, false, TowerRace::Undead}, &KeyFormation::towerUndead,
           &TowerFormation::l>,
    TeamAt<TeamName{GameMode::ARENA}, &KeyFormation::arena, &ArenaFormation::atkFormation>,
    TeamAt<TeamName{GameMode::ARENA, true}, &KeyFormation::arena, &ArenaFormation::defFormation>,
    TeamAt<TeamName{GameMode::FRIENDLY_BATTLE}, &KeyFormation::arena, &ArenaFormation::atkFormation>,
    TeamAt<TeamName{GameMode::CLAN_BOSS_KOL}, &KeyFormation::kolFormation, &ClanBossFormation::formation>,
    TeamAt<TeamName{GameMode::CLAN_BOSS_QOD}, &KeyFormation::qodFormation, &ClanBossFormation::formation>,
    TeamAt<TeamName{GameMode::FRIEND_BOSS}, &KeyFormation::friendExploreFormation,
           &FriendExploreBossFormation::formation>,
    TeamAt<TeamName{GameMode::WORLD_BOSS}, &KeyFormation::worldBossFormation, &WorldBossFormation::formation>,
    TeamAt<TeamName{GameMode::EVENT_LOST_SIGIL}, &KeyFormation::evtLostSigilFormation,
           &EventFormation::formation>,
    TeamAt<TeamName{GameMode::TRAIL_ASCENSION}, &KeyFormation::evtLostSigilFormation,
           &EventFormation::formation>,
    TeamAt<TeamName{GameMode::LUNAR_BOSS}, &KeyFormation::evtLostSigilFormation, &EventFormation::formation>,
    TeamAt<TeamName{GameMode::NAGA_BOSS}, &KeyFormation::evtLostSigilFormation, &EventFormation::formation>>;

}  // namespace talvenor
