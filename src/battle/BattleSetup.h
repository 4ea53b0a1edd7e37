#pragma once

#include <cstdint>
#include <memory>

#include "heroes/team_setup/HeroBoardInfo.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

/// What is fought, and by whom: from the moment when the player sets up a team for it until the way back from
/// its result. Or it is the saved team that is edited. A mode fills what it needs.
struct BattleSetup {
    GameMode gameMode = GameMode::CAMPAIGN;  // NONE: a saved team, for no battle
    bool isDefTeam = false;                  // of the arena, a tournament or a castle
    bool subFormation = false;               // with NONE: one of the ten formations that have a name
    int idxSubFormation = 0;                 // which one, 0 to 9

    Text opponentId, opponentName;  // "bot" is the computer's id
    int opponentLevel = 0, opponentAvatar = 0, opponentLadderPoint = 0, opponentFrame = 0;
    bool isRevenge = false;  // arena: for a battle of the player's log
    int64_t battleId = 0;    // that battle
    HeroTeam opponentHeroes = kEmpty;

    bool setupTournamentFormation = false;  // with NONE: a tournament's team
    /// The player's, by number: copies of the saved ones (FormationStore::Saved), which are gone with this
    /// value when nobody saves them.
    Formations teams = {{0, std::make_shared<Formation>(kEmpty)}};
    int team = 0;  // the one on the board
    int opponentTournamentPoint = 0;
    List<HeroTeam> opponentTeam = kEmpty;

    List<std::shared_ptr<BattleHeroInfo>> listEnemies = kEmpty;  // of dungeon, matrix, trail and clan war
    bool isDungeonMysteryBoss = false;
    int tileIndex = 0;  // of the matrix
    int floorTrailAscension = 0;
    Text playerIdToHelp;  // whose floor of the trail it is; empty: the player's own
    TowerRace towerRace = TowerRace::Normal;

    int opponentServer = 0;
    int castleId = 0;  // the chapter
    int idxCastleFormation = 0;
    HeroTeams opponentCastleDefenseList = kEmpty;
    bool isSubDefTeam = false;  // the castle's second defence

    int clanTower = 0, clanDefBase = 0;
    bool isDeployTeam = false;  // clan war: to defend a base
    List<std::shared_ptr<BattleHeroInfo>> listHeroesDeploy = kEmpty;
    int bossId = 0;  // of the friends' exploration
};

}  // namespace talvenor
