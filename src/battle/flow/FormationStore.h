#pragma once

#include <array>
#include <memory>

#include "engine/values/Map.h"
#include "heroes/team_setup/HeroBoardInfo.h"

namespace talvenor {

class ClientDataPlayer;
enum class GameMode : int;
enum class TowerRace : int;
struct Castle;
struct BattleSetup;

using Formation = Map<int, HeroBoardInfo>;  // by slot
/// Never null. Screens hold on to the one that they edit; after a rebuild they ask for it again.
using FormationRef = std::shared_ptr<Formation>;
using Formations = Map<int, FormationRef>;  // by number of the team
using ThreeFormations = std::array<FormationRef, 3>;

/// The player's teams for every mode as they are being edited, and the two that fight now.
///
/// In two sources: FormationStore.cpp, FormationStoreSaved.cpp (from the player's data). Which one belongs to
/// a mode is told by its BattleMode.
class FormationStore {
public:
    static FormationStore& Instance();
    FormationStore();

    FormationRef listPlayerBattle, listEnemyBattle;  // who fights, and from where

    FormationRef listPlayerCampaignMode;
    // Stages that several teams fight: as saved, and as they go into the battle.
    Formations listPlayerTeamCampaignMode = kEmpty, listPlayerTeamCampaignBattle = kEmpty;
    FormationRef listPlayerTowerMode, listPlayerTowerBeast, listPlayerTowerElf, listPlayerTowerGoblin,
        listPlayerTowerHuman, listPlayerTowerUndead;
    FormationRef listPlayerArenaAtk, listPlayerArenaDef, listPlayerFriendAttack;
    FormationRef listPlayerDungeon, listPlayerMatrix;
    FormationRef listPlayerClanBossKOL, listPlayerClanBossQOD;
    FormationRef listPlayerClanWarBattle, listPlayerClanWarDeploy;
    FormationRef listPlayerEvtLostSigil;  // also of the trail, the lunar and the naga boss
    FormationRef listPlayerFriendExplore, listPlayerWorldBoss;
    std::array<FormationRef, 10> listPlayerSubFormation;  // those with a name
    ThreeFormations listPlayerTeamTournamentAtk, listPlayerTeamTournamentDef, listPlayerTeamGrandTournament;
    Formations castleLordAttack = kEmpty;
    Map<int, Formations> castleLordDefense = kEmpty, castleLordSubDef = kEmpty;  // by castle

    // --- Which one a team set-up means
    /// Where there is none, an empty one that nobody keeps.
    FormationRef GetListFormationByGameMode(const BattleSetup& param);
    void SaveHeroSetupForGameMode(const BattleSetup& param, int idx, const HeroBoardInfo& info);
    /// The given object takes the old one's place.
    void SaveHeroSetupForGameMode(const BattleSetup& param, const FormationRef& list);
    /// The team of that number. It is made if there is none.
    static FormationRef& Kept(Formations& formations, int number);
    /// A stage of the campaign that needs several teams.
    static bool IsFoughtByTeams(const BattleSetup& param);
    void SaveHeroSetupForTeamCampaign(int team, const FormationRef& list);
    ThreeFormations& GetListHeroTournament(bool isDefTeam) {
        return isDefTeam ? listPlayerTeamTournamentDef : listPlayerTeamTournamentAtk;
    }
    void SaveHeroSetupTournament(int team, bool isDef, const FormationRef& list, GameMode mode);
    FormationRef GetCastleLordFormation(bool isDefTeam, int idxFormation, int castleId,
                                        bool isSubDefTeam) const;
    /// The battle begins with that team.
    void SaveListPlayerBattleByGameMode(const BattleSetup& param);

    // --- From what the servers keep (FormationStoreSaved.cpp). Heroes that are gone leave their slot empty.
    void InitPlayerFormation();
    void SaveListFormationPlayerData(GameMode gameMode, int idxSubFormation, bool isDefTeam,
                                     TowerRace towerType);
    void SaveListTeamFormationCampaign();
    void SaveListTeamFormationPlayerData(GameMode gameMode, bool isDefendTeam);
    void SaveListAtkCastleLord();
    /// Of the castles in the season, those that are the player's.
    void SaveListDefCastleLord(const Map<int, std::shared_ptr<Castle>>& castles);
    /// Tells the server how strong a team is that others fight.
    static void SyncPowerRatingToServer(GameMode gameMode, int powerRating);

private:
    FormationRef* Find(const BattleSetup& param);
    void SaveTeamCampaignHero(int team, int idx, const HeroBoardInfo& info);
};

}  // namespace talvenor
