#pragma once

#include <cstdint>
#include <memory>

#include "battle/HeroBoardInfo.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

struct ElderTreeInfo;

/// What is fought, and by whom: from the moment when the player sets up a team for it until the way back from
/// its result. Or it is the saved team that is edited. A mode fills what it needs.
struct BattleSetup {
    GameMode gameMode = GameMode::CAMPAIGN;  // NONE: a team that is kept for later, for no battle
    bool isDefTeam = false;                  // of the arena, a tournament or a castle
    int idxSubFormation = 0;                 // with NONE: which of the ten, from 0

    /// The player's, by number: copies of the saved ones (SavedFormations), which are gone with this value
    /// when nobody saves them.
    Formations teams = {{0, kEmpty}};
    int team = 0;  // the one on the board; of a castle's defence 3 to 5 are in reserve

    Text opponentId, opponentName;  // "bot" is the computer's id
    int opponentLevel = 0, opponentAvatar = 0, opponentLadderPoint = 0, opponentFrame = 0;
    bool isRevenge = false;  // arena: for a battle of the player's log
    int64_t battleId = 0;    // that battle
    HeroTeam opponentHeroes = kEmpty;
    std::shared_ptr<ElderTreeInfo> opponentTree;  // strengthens all teams of another player; null: none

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
    HeroTeams opponentCastleDefenseList = kEmpty;

    int clanTower = 0, clanDefBase = 0;
    bool isDeployTeam = false;  // clan war: to defend a base
    List<std::shared_ptr<BattleHeroInfo>> listHeroesDeploy = kEmpty;
    int bossId = 0;  // of the friends' exploration

    // The player's on the board.
    Formation& Team() { return teams[team]; }
    const Formation& Team() const {
        static const Formation none = kEmpty;
        const Formation* known = teams.Find(team);
        return known ? *known : none;
    }
};

}  // namespace talvenor
