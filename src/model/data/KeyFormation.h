#pragma once

#include <memory>
#include <string_view>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

enum class GameMode : int;
struct ArenaFormation;
struct CampaignFormation;
struct ClanBossFormation;
struct EventFormation;
struct FriendExploreBossFormation;
struct SubFormation;
struct TournamentFormation;
struct TowerFormation;
struct WorldBossFormation;

/// The teams that the player has saved: those for the modes, and ten more with names.
struct KeyFormation {
    KeyFormation();

    std::shared_ptr<CampaignFormation> camp;
    std::shared_ptr<TowerFormation> tower;
    std::shared_ptr<ArenaFormation> arena;
    std::shared_ptr<TournamentFormation> tournament;
    std::shared_ptr<TowerFormation> towerBeast, towerElf, towerGoblin, towerHuman, towerUndead;
    std::shared_ptr<SubFormation> sub1, sub2, sub3, sub4, sub5, sub6, sub7, sub8, sub9, sub10;
    std::shared_ptr<ClanBossFormation> kolFormation, qodFormation;
    std::shared_ptr<EventFormation> evtLostSigilFormation;
    std::shared_ptr<TournamentFormation> grandTournament;
    std::shared_ptr<FriendExploreBossFormation> friendExploreFormation;
    std::shared_ptr<WorldBossFormation> worldBossFormation;

    /// Returns a named team by its index from 0 to 9, or null for any other index.
    std::shared_ptr<SubFormation> GetSubFormationByIndex(int index) const;
    /// Returns the SyncEntityName of a named team, or -1.
    static int GetNameEntityByIndex(int index);
    /// Returns the saved defending teams, or an empty list if there are none. A player without teams for the
    /// grand tournament defends it with those of the normal one.
    List<Map<int, Text>> TournamentDefence(bool isGrand) const;
    /// Returns whether the hero is in the team saved for the campaign or the main tower, or in one saved for
    /// the defence in the arena or a tournament. Returns false for other modes.
    bool IsHeroInFormation(std::string_view heroInstanceId, GameMode mode) const;
};

}  // namespace talvenor
