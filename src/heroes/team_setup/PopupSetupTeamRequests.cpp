// What the server is told of a team that has been set up.

#include <algorithm>
#include <set>
#include <utility>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "data/ClientDataPlayer.h"
#include "foundation/QEVGameConst.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/TeamRequest.h"
#include "modes/dungeon/DungeonMode.h"
#include "modes/matrix/MatrixMode.h"
#include "net/messages/CastleLordMessages.h"
#include "net/messages/FormationMessages.h"
#include "social/clan/ClanWar.h"

namespace talvenor {
namespace {

using Heroes = List<std::shared_ptr<BattleHeroInfo>>;
using TeamRequest::Outcome;

Map<int, Text> IdsOf(const FormationRef& formation) { return SubFormations::IdsOf(*formation); }
PopupSetupTeamParam& Param() { return PopupSetupTeam::param; }
FormationStore& Store() { return FormationStore::Instance(); }

bool HasHeroTwice(const Formation& formation) {
    std::set<int> heroes;
    for (const auto& [slot, hero] : formation)
        if (!heroes.insert(hero.id).second) return true;
    return false;
}

void SaveTournament(const Outcome& done) {
    const bool isGrand = Param().gameMode == GameMode::GRAND_TOURNAMENT, isDefence = Param().isDefTeam;
    SetupTournamentRequest request{.team = kEmpty, .setupDefend = isDefence, .isGrandTournament = isGrand};
    for (const FormationRef& team :
         isGrand ? Store().listPlayerTeamGrandTournament : Store().GetListHeroTournament(isDefence))
        request.team.push_back(IdsOf(team));
    TeamRequest::Send(std::move(request), done);
}

void SaveStageTeams(const FormationRef& team, int power, const Outcome& done) {
    SetupTeamCampaignFormationRequest request{
        .heroes = IdsOf(team), .powerRating = power, .team = Param().team, .teamHeroes = kEmpty};
    for (const auto& [number, one] : Store().listPlayerTeamCampaignBattle)
        request.teamHeroes[number] = IdsOf(one);
    TeamRequest::Send(std::move(request), done);
}

/// Castles keep their heroes by value, injuries and all.
HeroTeams ForCastle(const Formations* teams) {
    HeroTeams heroes = kEmpty;
    if (!teams) return heroes;
    for (const auto& [number, team] : *teams)
        for (const auto& [slot, hero] : *team)
            if (const auto info = ClientDataPlayer::PlayerMe()->GetBattleHeroInfoInCastle(hero.instanceId)) {
                info->idx = slot;
                heroes[number][slot] = info;
            }
    return heroes;
}

void SaveCastle(const Outcome& done) {
    const int castle = Param().castleId;
    if (!Param().isDefTeam)
        return TeamRequest::Send(
            CastleLordSetupAttackTeamRequest{.attackTeam = ForCastle(&Store().castleLordAttack)}, done);
    TeamRequest::Send(
        CastleLordSetupDefenseTeamRequest{.defTeam = ForCastle(Store().castleLordDefense.Find(castle)),
                                          .subDefTeam = ForCastle(Store().castleLordSubDef.Find(castle)),
                                          .castleId = castle},
        done);
}

/// A run remembers where its heroes stand.
void RememberPlaces(GameMode mode, const Map<int, Text>& team, const PFData& data) {
    Heroes heroes = kEmpty;
    if (mode == GameMode::CLAN_WAR && data.KeyClan.clanWar) heroes = data.KeyClan.clanWar->listHeroes;
    if (mode == GameMode::MATRIX && data.KeyMatrix.matrix) heroes = data.KeyMatrix.matrix->listHeroes;
    if (mode == GameMode::DUNGEON && data.KeyGameMode.DungeonMode)
        heroes = data.KeyGameMode.DungeonMode->listHeroes;
    for (const auto& [slot, id] : team) {
        const auto hero =
            std::ranges::find_if(heroes, [&](const auto& one) { return one && one->instanceId == id; });
        if (hero != heroes.end()) (*hero)->idx = slot;
    }
}

void SaveTeam(const FormationRef& team, int power, const Outcome& done) {
    const GameMode mode = Param().gameMode;
    const Map<int, Text> heroes = IdsOf(team);
    // Friends fight with the arena's team.
    TeamRequest::Send(
        SetupFormationRequest{.gameMode = mode == GameMode::FRIENDLY_BATTLE ? GameMode::ARENA : mode,
                              .heroes = heroes,
                              .idxSubFormation = Param().idxSubFormation,
                              .powerRating = power,
                              .setupDefend = Param().isDefTeam,
                              .towerType = Param().towerRace,
                              .formationName = ""},
        done, [mode, heroes](SetupFormationResponse&, ClientDataPlayer& me) {
            RememberPlaces(mode, heroes, me.Data);
        });
}

}  // namespace

void PopupSetupTeam::RequestSetupTeam(std::function<void(bool)> done, bool isBack) {
    const FormationRef team = Store().listPlayerBattle;
    const auto refuse = [&](const char* why) {
        Tell(why);
        done(false);
    };
    if (team->empty()) return isBack ? done(false) : refuse("UI_FORMATION_EMPTY");
    if (team->Count() > QEVGameConst::MAX_HERO_EACH_SIDE) return refuse("UI_FORMATION_INVALID");
    if (!flagChangedTeam || !ClientDataPlayer::PlayerMe()) return done(true);

    const Outcome saved = [self = Ref(this), done = std::move(done)](bool isSaved) {
        if (self && isSaved) self->flagChangedTeam = false;
        done(isSaved);
    };
    if (param.gameMode == GameMode::CASTLE_LORD) return SaveCastle(saved);
    if (param.gameMode == GameMode::TOURNAMENT || param.gameMode == GameMode::GRAND_TOURNAMENT)
        return SaveTournament(saved);
    if (HasHeroTwice(*team)) return Tell("UI_FORMATION_INVALID"), saved(false);
    const int power = GameManager::instance->heroesManager->GetPlayerPowerRating();
    if (FormationStore::IsFoughtByTeams(param)) return SaveStageTeams(team, power, saved);
    SaveTeam(team, power, saved);
}

}  // namespace talvenor
