#pragma once

#include <cstdint>
#include <memory>

#include "battle/HeroBoardInfo.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

struct ElderTreeInfo;

/// What is fought, and who takes part. It lasts from the team set-up until the way back from the result, and
/// also serves to edit a saved team. Each mode only fills what it needs.
struct BattleSetup {
    GameMode gameMode = GameMode::CAMPAIGN;  // NONE: a team is saved for later use
    bool isDefTeam = false;                  // of the arena, a tournament or a castle
    int idxSubFormation = 0;                 // with NONE: which of the ten saved teams, from 0

    /// The player's teams by number: copies of the saved ones (SavedFormations). Changes are lost unless
    /// somebody saves them.
    Formations teams = {{0, kEmpty}};
    int team = 0;  // number of the team on the board; 3 to 5 are the reserves of a castle's defence

    Text opponentId, opponentName;  // "bot" is the computer's id
    int opponentLevel = 0, opponentAvatar = 0, opponentLadderPoint = 0, opponentFrame = 0;
    bool isRevenge = false;  // arena: revenge for a battle of the player's log
    int64_t battleId = 0;    // of the battle to avenge
    HeroTeam opponentHeroes = kEmpty;
    std::shared_ptr<ElderTreeInfo> opponentTree;  // strengthens all teams of another player; null: none

    int opponentTournamentPoint = 0;
    List<HeroTeam> opponentTeam = kEmpty;

    List<std::shared_ptr<BattleHeroInfo>> listEnemies = kEmpty;  // of dungeon, matrix, trail and clan war
    bool isDungeonMysteryBoss = false;
    int tileIndex = 0;  // of the matrix
    int floorTrailAscension = 0;
    Text playerIdToHelp;  // the owner of the trail's floor; empty: the player
    TowerRace towerRace = TowerRace::Normal;

    int opponentServer = 0;
    int castleId = 0;  // the chapter
    HeroTeams opponentCastleDefenseList = kEmpty;

    int clanTower = 0, clanDefBase = 0;
    bool isDeployTeam = false;  // clan war: to defend a base
    List<std::shared_ptr<BattleHeroInfo>> listHeroesDeploy = kEmpty;
    int bossId = 0;  // of the friends' exploration

    // The player's team on the board.
    Formation& Team() { return teams[team]; }
    const Formation& Team() const {
        static const Formation none = kEmpty;
        const Formation* known = teams.Find(team);
        return known ? *known : none;
    }
};

}  // namespace talvenor
