// The BattleMode of the clan war: how its battles are set up, started and reported.

#include <fmt/core.h>

#include <string>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/BattleReport.h"
#include "battle/flow/RunReport.h"
#include "battle/flow/UnitLoader.h"
#include "battle/hud/HPBarController.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STFightState.h"
#include "items/ItemDetail.h"
#include "items/UITooltipComponent.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigClan.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanPlayer.h"
#include "model/social/ClanTypes.h"
#include "model/social/ClanWar.h"
#include "model/social/MasterClan.h"
#include "net/api/RequestSender.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

using Manager = ClientClanManager;

/// Sets up a team for the clan war: to defend one of the clan's bases, or to attack one of the enemy's.
class STClanWarState : public STFightState {
public:
    ~STClanWarState() override { StopListening(); }

    void EnterState(PopupSetupTeam& dialog) override {
        STFightState::EnterState(dialog);
        Listen();
        popup->btnFight->Owner().SetActive(!Setup().isDeployTeam);
        popup->btnClanDeploy->Owner().SetActive(Setup().isDeployTeam);
        popup->txtEnemyPowerRating->Owner().SetActive(HasEnemies());
    }

    /// Also shows the HP bars, because heroes that join the team later have them, too.
    void UpdateHudPos() override {
        STBaseState::UpdateHudPos();
        for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
            if (unit && unit->IsPlayer() && unit->hudController) unit->hudController->ActiveHPBar(true);
    }

    void OnClickedBattle() override {
        if (!Setup().isDeployTeam) return STFightState::OnClickedBattle();
        Manager::Heroes heroes = kEmpty;
        for (const BattleHeroInfo& hero : GameManager::instance->heroesManager->ListOnBoardToBattleHero(true))
            heroes.push_back(std::make_shared<BattleHeroInfo>(hero));
        if (heroes.empty()) return ShowFloatingText("UI_CLAN_WAR_FORMATION_EMPTY");
        Manager::RequestAssign(Setup().clanTower, Setup().clanDefBase, heroes,
                               [dialog = popup, state = popup->currentState](
                                   ClanWarAssignDefenseBaseResponse* answer, int error) {
                                   const bool isTaken =
                                       error == NetAPIErrorCode::CLAN_WAR_MEMBER_HAD_ASSIGNED;
                                   if ((!answer && !isTaken) || !dialog || dialog->currentState != state)
                                       return;
                                   dialog->CloseDialog();
                                   if (isTaken) ShowFloatingText("UI_OTHER_MEMBER_ALREADY_DEPLOYED");
                               });
    }

protected:
    void LoadEnemies() override {
        if (HasEnemies()) UnitLoader::LoadEnemyFromList(Setup().listEnemies);
    }
    std::string Title() const override { return Translate(HasEnemies() ? "UI_CLAN_WAR" : "UI_DEPLOY_TEAM"); }

private:
    static bool HasEnemies() { return !Setup().isDeployTeam && !Setup().listEnemies.empty(); }

    /// Returns whether the team set-up is open. Stays true while it waits for an answer, although another
    /// state replaces this one meanwhile.
    bool IsOpen() const {
        return popup && popup->state == DialogState::Shown && Setup().gameMode == GameMode::CLAN_WAR;
    }
    void OnKicked() {
        if (IsOpen()) popup->Leave();
    }
    void OnClanWarUpdate(bool isPushed) {
        if (isPushed || !IsOpen() || ConfigClanWar::GetCurrentPhase() != ClanWarPhase::PREPARE ||
            Manager::IsPlayerJoinedClanWar())
            return;
        popup->CloseDialog();
        ShowFloatingText("UI_CLAN_WAR_LEADER_WITHDRAW_TEAM_MEMBER");
    }

    void Listen() {
        StopListening();
        kicked_ = Messages::Of(MessageType::OnClanPlayerMeBeKicked).Add([this] { OnKicked(); });
        updated_ = Messages::Of(MessageType::OnClanWarUpdate).Add([this](bool isPushed) {
            OnClanWarUpdate(isPushed);
        });
    }
    void StopListening() {
        Messages::Of(MessageType::OnClanPlayerMeBeKicked).Remove(std::exchange(kicked_, {}));
        Messages::Of(MessageType::OnClanWarUpdate).Remove(std::exchange(updated_, {}));
    }

    Subscription kicked_, updated_;
};

namespace {

using Battle = BattleReport::Battle;

BattleRun Run(const ClientDataPlayer& me, const BattleSetup& setup) {
    if (setup.isDeployTeam) return {.heroes = setup.listHeroesDeploy};
    const auto& war = me.Data.KeyClan.clanWar;
    return {.heroes = war ? war->listHeroes : kEmpty};
}

/// Calls `met` with the defender's elder tree, or with null if it can't be fetched.
void FetchDefenderTree(const Text& id, const std::function<void(const PFDataManager::Tree&)>& met) {
    if (id.empty()) return met(nullptr);
    PFDataManager::Instance().GetPlayerProfile(
        id, Me().Statistic.Server,
        [met](const std::shared_ptr<ClientDataPlayer>& defender) {
            met(defender ? defender->Data.KeyElderTree.elderTreeInfo : nullptr);
        },
        {.getArenaFormation = true});
}

/// Begins a battle. Asks the server last, because its answer already costs the ticket.
void Begin(BattleSetup& setup, const BattleMode::Outcome& started) {
    const auto& enemy = ClientClanManager::clanOpponentData;
    const auto base = enemy && enemy->clanWar
                          ? enemy->clanWar->GetOwnTowerDefenseBase(setup.clanTower, setup.clanDefBase)
                          : nullptr;
    const auto defender = base ? base->memberAssigned : nullptr;
    if (defender) setup.opponentName = PublicPlayer::Of(*defender).ShownName();
    FetchDefenderTree(defender ? defender->playFabId : Text(),
                      [started, game = GameManager::instance](const auto& tree) {
                          if (!game) return;  // the connection was lost, and there is a new menu
                          game->setup.opponentTree = tree;
                          AskOnce(ClanWarBattleBeginRequest{.tower = game->setup.clanTower,
                                                            .defenseBase = game->setup.clanDefBase},
                                  started, [](ClanWarBattleBeginResponse& answer, auto&) {
                                      GameManager::instance->clanWarBattleId = answer.battleId;
                                  });
                      });
}

void Report(BattleReport& report, const Battle& battle) {
    const std::shared_ptr<PlayerClanWar> war = Me().Data.KeyClan.clanWar;
    const BattleRun::Heroes heroes =
        RunReport::HeroesAfterBattle(war ? war->listHeroes : BattleRun::Heroes(kEmpty), *battle, true);
    BattleRun::Heroes status = kEmpty;
    for (const FinishedBattle::Unit& unit : battle->units)
        if (unit.isPlayer)
            status.push_back(std::make_shared<BattleHeroInfo>(BattleHeroInfo{
                .idx = unit.idxFormation,
                .id = unit.heroId,
                .instanceId = unit.instanceId,
                .status = battle->result == BattleResult::LOSE ? HeroStatus::DIED : unit.status}));
    battle->log->battleId = GameManager::instance->clanWarBattleId;
    BattleReport::UploadReplay(battle, battle->log->battleId);
    report.Send(ClanWarBattleCompletedRequest{.tower = battle->setup.clanTower,
                                              .defenseBase = battle->setup.clanDefBase,
                                              .result = battle->result,
                                              .listHeroesStatus = status,
                                              .battleLog = battle->log},
                [=](ClanWarBattleCompletedResponse& answer, ClientDataPlayer&) {
                    ClientClanManager::OnBaseFought(battle->setup.clanTower, battle->setup.clanDefBase,
                                                    answer.defBaseConquestPoint);
                    if (war) war->listHeroes = heroes;
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.conquestPoint = answer.rewardConquestPoint;
                    result.prestigePoint = answer.rewardPrestigePoint;
                    return BattleReport::ShowResult(result);
                });
}

void ShowResult(PopupResult& dialog) {
    const PopupResult::Param& shown = dialog.shown();
    dialog.HideRewards();
    if (shown.prestigePoint == 0) return;  // in a replay, or after a lost connection
    if (dialog.IsWon()) PopupResult::Write(dialog.txtConquestPoint, fmt::format("+{}", shown.conquestPoint));
    PopupResult::Write(dialog.txtPrestigePoint, std::to_string(shown.prestigePoint));
    if (const ItemDetailRef prestige = MakeItemDetail("PRESTIGE", Me().Inventory.CountOf("PRESTIGE")))
        dialog.txtPrestigePoint->Owner().Get<UITooltipComponent>()->Setup(*prestige);
}

const BattleMode kClanWar{{.mode = GameMode::CLAN_WAR,
                           .setupState = MakeState<STClanWarState>,
                           .run = Run,
                           .begin = Begin,
                           .scenery = ArenaManager::IDMapColiseum,
                           .canLeave = false,
                           .report = Report,
                           .showResult = ShowResult,
                           .returnDialogs = {UIDialogName::PopupClanWar}}};

}  // namespace
}  // namespace talvenor
