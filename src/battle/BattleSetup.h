#pragma once

#include <cstdint>
#include <memory>

#include "battle/HeroBoardInfo.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

struct ElderTreeInfo;

/// Which battle is fought, and who takes part. It is also used to edit saved teams. Each mode only fills the
/// members that it needs.
struct BattleSetup {
    GameMode gameMode = GameMode::CAMPAIGN;  // NONE: one of the ten saved teams is edited
    bool isDefTeam = false;                  // edits a defence team (arena, tournament or castle)
    int idxSubFormation = 0;                 // with NONE: the number of the saved team, from 0

    /// The player's teams by number: copies of the saved ones (SavedFormations). Changes to them are lost
    /// unless they are saved.
    Formations teams = {{0, kEmpty}};
    int team = 0;  // number of the team on the board; 3 to 5 are the reserves of a castle's defence

    Text opponentId, opponentName;
    int opponentLevel = 0, opponentAvatar = 0, opponentLadderPoint = 0, opponentFrame = 0;
    bool isRevenge = false;  // arena: revenge for a battle of the player's log
    int64_t battleId = 0;    // the battle to avenge
    HeroTeam opponentHeroes = kEmpty;
    std::shared_ptr<ElderTreeInfo> opponentTree;  // strengthens all teams of another player; null: none

    int opponentTournamentPoint = 0;
    List<HeroTeam> opponentTeam = kEmpty;

    List<std::shared_ptr<BattleHeroInfo>> listEnemies = kEmpty;  // only dungeon, matrix, trail and clan war
    bool isDungeonMysteryBoss = false;
    int tileIndex = 0;  // the tile of the matrix that is fought
    int floorTrailAscension = 0;
    Text playerIdToHelp;  // whose floor of the trail is fought; empty: the player's own
    TowerRace towerRace = TowerRace::Normal;

    int opponentServer = 0;
    int castleId = 0;  // the number of the castle's chapter
    HeroTeams opponentCastleDefenseList = kEmpty;

    int clanTower = 0, clanDefBase = 0;
    bool isDeployTeam = false;  // clan war: the team will defend a base
    List<std::shared_ptr<BattleHeroInfo>> listHeroesDeploy = kEmpty;
    int bossId = 0;  // the boss of the friends' exploration

    /// Returns the player's team on the board.
    Formation& Team() { return teams[team]; }
    const Formation& Team() const {
        static const Formation none = kEmpty;
        const Formation* known = teams.Find(team);
        return known ? *known : none;
    }
};

}  // namespace talvenor
