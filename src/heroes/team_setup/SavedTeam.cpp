// What the server is told of a team that has been set up.

#include <set>
#include <utility>

#include "app/ServerErrorHandler.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "data/ClientDataPlayer.h"
#include "engine/text/Translate.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/FormationMessages.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

using Slots = Map<int, Text>;  // instance ids of heroes

Slots IdsOf(const Formation& formation) {
    Slots ids = kEmpty;
    for (const auto& [slot, hero] : formation) ids[slot] = hero.instanceId;
    return ids;
}

bool HasHeroTwice(const Formation& formation) {
    std::set<int> heroes;
    for (const auto& [slot, hero] : formation)
        if (!heroes.insert(hero.id).second) return true;
    return false;
}

template <class Question>
void Send(Question question, const Ref<PopupSetupTeam>& dialog, const std::function<void(bool)>& done) {
    using Answer = typename Question::Answer;
    const bool isSent = ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success =
                                  [=](Answer&, ClientDataPlayer&) {
                                      if (dialog) dialog->flagChangedTeam = false;
                                      done(true);
                                  },
                              .error =
                                  [=](Answer&, int error) {
                                      ServerErrorHandler::HandleError(error);
                                      done(false);
                                  },
                              .onTimeOut = [=] { done(false); }});
    if (!isSent) done(false);
}

}  // namespace

void PopupSetupTeam::RequestSetupTeam(std::function<void(bool)> done, bool isBack) {
    constexpr int kMostHeroes = 7;
    FormationStore& store = FormationStore::Instance();
    const Formation& team = *store.listPlayerBattle;
    const auto refuse = [&](const char* why) {
        UIManager::Instance().AddFloatingText(Translate(why));
        done(false);
    };
    if (team.empty()) return isBack ? done(false) : refuse("UI_FORMATION_EMPTY");
    if (team.Count() > kMostHeroes) return refuse("UI_FORMATION_INVALID");
    if (!flagChangedTeam || !ClientDataPlayer::PlayerMe()) return done(true);

    const int power = GameManager::instance->heroesManager->GetPlayerPowerRating();
    if (param.gameMode == GameMode::TOURNAMENT || param.gameMode == GameMode::GRAND_TOURNAMENT) {
        const bool isGrand = param.gameMode == GameMode::GRAND_TOURNAMENT;
        SetupTournamentRequest request{
            .team = kEmpty, .setupDefend = param.isDefTeam, .isGrandTournament = isGrand};
        for (const FormationRef& one :
             isGrand ? store.listPlayerTeamGrandTournament : store.GetListHeroTournament(param.isDefTeam))
            request.team.push_back(IdsOf(*one));
        return Send(std::move(request), this, done);
    }
    if (HasHeroTwice(team)) return refuse("UI_FORMATION_INVALID");
    if (FormationStore::IsFoughtByTeams(param)) {
        SetupTeamCampaignFormationRequest request{
            .heroes = IdsOf(team), .powerRating = power, .team = param.team, .teamHeroes = kEmpty};
        for (const auto& [number, one] : store.listPlayerTeamCampaignBattle)
            request.teamHeroes[number] = IdsOf(*one);
        return Send(std::move(request), this, done);
    }
    // Friends fight with the arena's team.
    const bool isFriendly = param.gameMode == GameMode::FRIENDLY_BATTLE;
    Send(SetupFormationRequest{.gameMode = isFriendly ? GameMode::ARENA : param.gameMode,
                               .heroes = IdsOf(team),
                               .idxSubFormation = param.idxSubFormation,
                               .powerRating = power,
                               .setupDefend = param.isDefTeam,
                               .towerType = param.towerRace,
                               .formationName = ""},
         this, done);
}

}  // namespace talvenor
