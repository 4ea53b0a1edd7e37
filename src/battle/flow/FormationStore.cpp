#include "battle/flow/FormationStore.h"

#include <algorithm>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "config/ConfigCampaignChapter.h"
#include "config/GameConfigManager.h"

namespace talvenor {
namespace {

FormationRef NewFormation() { return std::make_shared<Formation>(kEmpty); }
FormationRef CopyOf(const FormationRef& formation) { return std::make_shared<Formation>(*formation); }

bool IsSpecialStage() {
    const auto* stage =
        GameConfigManager::configCampaignChapter->GetConfigById(GameManager::GetCurrentStageId());
    return stage && stage->IsSpecialStage();
}

}  // namespace

FormationStore& FormationStore::Instance() {
    static FormationStore store;
    return store;
}

FormationStore::FormationStore() {
    for (FormationRef* store : {&listPlayerBattle,       &listEnemyBattle,         &listPlayerCampaignMode,
                                &listPlayerTowerMode,    &listPlayerTowerBeast,    &listPlayerTowerElf,
                                &listPlayerTowerGoblin,  &listPlayerTowerHuman,    &listPlayerTowerUndead,
                                &listPlayerArenaAtk,     &listPlayerArenaDef,      &listPlayerFriendAttack,
                                &listPlayerDungeon,      &listPlayerMatrix,        &listPlayerClanBossKOL,
                                &listPlayerClanBossQOD,  &listPlayerClanWarBattle, &listPlayerClanWarDeploy,
                                &listPlayerEvtLostSigil, &listPlayerFriendExplore, &listPlayerWorldBoss})
        *store = NewFormation();
    std::ranges::generate(listPlayerSubFormation, NewFormation);
    for (ThreeFormations* teams :
         {&listPlayerTeamTournamentAtk, &listPlayerTeamTournamentDef, &listPlayerTeamGrandTournament})
        std::ranges::generate(*teams, NewFormation);
}

FormationRef& FormationStore::Kept(Formations& formations, int number) {
    FormationRef& formation = formations[number];
    if (!formation) formation = NewFormation();
    return formation;
}

/// Where the formation of a set-up is kept; null for modes without one. What is missing on the way is made.
FormationRef* FormationStore::Find(const BattleSetup& param) {
    const auto team = BattleMode::Of(param.gameMode).team;
    return team ? team(*this, param) : nullptr;
}

FormationRef FormationStore::GetListFormationByGameMode(const BattleSetup& param) {
    if (param.gameMode == GameMode::CASTLE_LORD)
        return GetCastleLordFormation(param.isDefTeam, param.idxCastleFormation, param.castleId,
                                      param.isSubDefTeam);
    if (param.gameMode == GameMode::NONE && !param.subFormation) {
        ThreeFormations& teams = GetListHeroTournament(param.isDefTeam);
        const bool isTeam = param.setupTournamentFormation && param.team < static_cast<int>(teams.size());
        return isTeam ? teams[param.team] : NewFormation();
    }
    const FormationRef* formation = Find(param);
    return formation ? *formation : NewFormation();
}

void FormationStore::SaveHeroSetupForGameMode(const BattleSetup& param, int idx, const HeroBoardInfo& info) {
    if (param.gameMode == GameMode::CAMPAIGN && IsSpecialStage())
        return SaveTeamCampaignHero(param.team, idx, info);
    if (const FormationRef* formation = Find(param)) (**formation)[idx] = info;
}

void FormationStore::SaveHeroSetupForGameMode(const BattleSetup& param, const FormationRef& list) {
    if (FormationRef* formation = Find(param)) *formation = list;
}

void FormationStore::SaveTeamCampaignHero(int team, int idx, const HeroBoardInfo& info) {
    if (const FormationRef* saved = listPlayerTeamCampaignMode.Find(team)) {
        (**saved)[idx] = info;
        return;
    }
    const auto formation = std::make_shared<Formation>(Formation{{idx, info}});
    if (listPlayerTeamCampaignMode.empty()) listPlayerTeamCampaignBattle = {{team, formation}};
    listPlayerTeamCampaignMode[team] = formation;
}

bool FormationStore::IsFoughtByTeams(const BattleSetup& param) {
    return param.gameMode == GameMode::CAMPAIGN && IsSpecialStage();
}

void FormationStore::SaveHeroSetupForTeamCampaign(int team, const FormationRef& list) {
    if (listPlayerTeamCampaignMode.empty()) listPlayerTeamCampaignBattle = kEmpty;
    const bool isKnown = listPlayerTeamCampaignMode.Contains(team);
    listPlayerTeamCampaignMode[team] = isKnown ? CopyOf(list) : list;
    listPlayerTeamCampaignBattle[team] = isKnown ? CopyOf(list) : list;
}

void FormationStore::SaveHeroSetupTournament(int team, bool isDef, const FormationRef& list, GameMode mode) {
    if (mode == GameMode::GRAND_TOURNAMENT) listPlayerTeamGrandTournament.at(team) = list;
    if (mode == GameMode::TOURNAMENT) GetListHeroTournament(isDef).at(team) = list;
}

FormationRef FormationStore::GetCastleLordFormation(bool isDefTeam, int idxFormation, int castleId,
                                                    bool isSubDefTeam) const {
    const auto& castles = isSubDefTeam ? castleLordSubDef : castleLordDefense;
    const Formations* formations = isDefTeam ? castles.Find(castleId) : &castleLordAttack;
    const FormationRef* formation = formations ? formations->Find(idxFormation) : nullptr;
    return formation && *formation ? *formation : NewFormation();
}

void FormationStore::SaveListPlayerBattleByGameMode(const BattleSetup& param) {
    // Matches of several teams put each on the board when its turn comes.
    if (param.gameMode != GameMode::NONE && param.gameMode != GameMode::TOURNAMENT)
        listPlayerBattle = CopyOf(GetListFormationByGameMode(param));
}

}  // namespace talvenor
