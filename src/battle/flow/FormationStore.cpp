#include "battle/flow/FormationStore.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "config/ConfigCampaignChapter.h"
#include "config/GameConfigManager.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {
namespace {

using Store = FormationStore;

/// Modes with a single team: where it is edited, whether heroes are put there one by one, and which team goes
/// into the battle (null: the one on the board).
struct ModeStore {
    GameMode mode;
    FormationRef Store::*edited;
    bool takesHeroes;
    FormationRef Store::*fights;
};
constexpr ModeStore kModes[] = {
    {GameMode::DUNGEON, &Store::listPlayerDungeon, true, &Store::listPlayerDungeon},
    {GameMode::CLAN_BOSS_KOL, &Store::listPlayerClanBossKOL, true, &Store::listPlayerClanBossKOL},
    {GameMode::CLAN_BOSS_QOD, &Store::listPlayerClanBossQOD, true, &Store::listPlayerClanBossQOD},
    {GameMode::MATRIX, &Store::listPlayerMatrix, true, &Store::listPlayerMatrix},
    {GameMode::FRIENDLY_BATTLE, &Store::listPlayerFriendAttack, true, &Store::listPlayerArenaDef},
    {GameMode::EVENT_LOST_SIGIL, &Store::listPlayerEvtLostSigil, true, &Store::listPlayerEvtLostSigil},
    {GameMode::TRAIL_ASCENSION, &Store::listPlayerEvtLostSigil, true, &Store::listPlayerEvtLostSigil},
    {GameMode::LUNAR_BOSS, &Store::listPlayerEvtLostSigil, false, nullptr},
    {GameMode::NAGA_BOSS, &Store::listPlayerEvtLostSigil, false, nullptr},
    {GameMode::FRIEND_BOSS, &Store::listPlayerFriendExplore, true, &Store::listPlayerFriendExplore},
    {GameMode::WORLD_BOSS, &Store::listPlayerWorldBoss, true, &Store::listPlayerWorldBoss},
};
const ModeStore* ModeOf(GameMode mode) {
    const auto* at = std::ranges::find(kModes, mode, &ModeStore::mode);
    return at == std::end(kModes) ? nullptr : at;
}

FormationRef NewFormation() { return std::make_shared<Formation>(kEmpty); }
FormationRef CopyOf(const FormationRef& formation) { return std::make_shared<Formation>(*formation); }

bool IsSpecialStage() {
    const auto* stage =
        GameConfigManager::configCampaignChapter->GetConfigById(GameManager::GetCurrentStageId());
    return stage && stage->IsSpecialStage();
}

FormationRef& Kept(Formations& formations, int number) {
    FormationRef& formation = formations[number];
    if (!formation) formation = NewFormation();
    return formation;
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

/// Where the formation of a set-up is kept; null for modes without one. What is missing on the way is made.
FormationRef* FormationStore::Find(const PopupSetupTeamParam& param) {
    switch (param.gameMode) {
        case GameMode::NONE:
            return &listPlayerSubFormation.at(param.idxSubFormation);
        case GameMode::CAMPAIGN:
            return IsSpecialStage() ? &Kept(listPlayerTeamCampaignBattle, param.team)
                                    : &listPlayerCampaignMode;
        case GameMode::TOWER:
            switch (param.towerRace) {
                case TowerRace::Beast:
                    return &listPlayerTowerBeast;
                case TowerRace::Elf:
                    return &listPlayerTowerElf;
                case TowerRace::Goblin:
                    return &listPlayerTowerGoblin;
                case TowerRace::Human:
                    return &listPlayerTowerHuman;
                case TowerRace::Undead:
                    return &listPlayerTowerUndead;
                default:
                    return &listPlayerTowerMode;
            }
        case GameMode::ARENA:
            return param.isDefTeam ? &listPlayerArenaDef : &listPlayerArenaAtk;
        case GameMode::TOURNAMENT:
            return &GetListHeroTournament(param.isDefTeam).at(param.team);
        case GameMode::GRAND_TOURNAMENT:
            return &listPlayerTeamGrandTournament.at(param.team);
        case GameMode::CLAN_WAR:
            return param.isDeployTeam ? &listPlayerClanWarDeploy : &listPlayerClanWarBattle;
        case GameMode::CASTLE_LORD: {
            auto& castles = param.isSubDefTeam ? castleLordSubDef : castleLordDefense;
            return &Kept(param.isDefTeam ? castles[param.castleId] : castleLordAttack,
                         param.idxCastleFormation);
        }
        default: {
            const ModeStore* mode = ModeOf(param.gameMode);
            return mode ? &(this->*mode->edited) : nullptr;
        }
    }
}

FormationRef FormationStore::GetListFormationByGameMode(const PopupSetupTeamParam& param) {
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

void FormationStore::SaveHeroSetupForGameMode(const PopupSetupTeamParam& param, int idx,
                                              const HeroBoardInfo& info) {
    if (param.gameMode == GameMode::CAMPAIGN && IsSpecialStage())
        return SaveTeamCampaignHero(param.team, idx, info);
    const ModeStore* mode = ModeOf(param.gameMode);
    if (mode && !mode->takesHeroes) return;
    if (const FormationRef* formation = Find(param)) (**formation)[idx] = info;
}

void FormationStore::SaveHeroSetupForGameMode(const PopupSetupTeamParam& param, const FormationRef& list) {
    FormationRef* formation = param.gameMode == GameMode::CAMPAIGN ? &listPlayerCampaignMode : Find(param);
    if (formation) *formation = list;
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

bool FormationStore::IsFoughtByTeams(const PopupSetupTeamParam& param) {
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

void FormationStore::SaveListPlayerBattleByGameMode(const PopupSetupTeamParam& param) {
    switch (param.gameMode) {
        case GameMode::NONE:
        case GameMode::TOURNAMENT:
        case GameMode::GRAND_TOURNAMENT:
            return;
        case GameMode::CLAN_WAR:
            listPlayerBattle = CopyOf(listPlayerClanWarBattle);
            return;
        case GameMode::CASTLE_LORD:
            listPlayerBattle = GetListFormationByGameMode(param);
            return;
        case GameMode::CAMPAIGN: {
            const bool isTeam = IsSpecialStage() && listPlayerTeamCampaignBattle.Contains(param.team);
            listPlayerBattle =
                CopyOf(isTeam ? listPlayerTeamCampaignBattle[param.team] : listPlayerCampaignMode);
            return;
        }
        default: {
            const ModeStore* mode = ModeOf(param.gameMode);
            const FormationRef* fights = !mode          ? Find(param)
                                         : mode->fights ? &(this->*mode->fights)
                                                        : nullptr;
            if (fights) listPlayerBattle = CopyOf(*fights);
        }
    }
}

}  // namespace talvenor
