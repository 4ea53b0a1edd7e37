#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "battle/flow/UnitLoader.h"
#include "battle/hud/HPBarController.h"
#include "battle/units/AIController.h"
#include "config/ConfigClan.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "net/codes/NetAPIErrorCode.h"
#include "social/clan/ClanTypes.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/MasterClan.h"

namespace talvenor {

using Manager = ClientClanManager;

static PopupSetupTeamParam& Param() { return PopupSetupTeam::param; }

/// A team for the clan's war: to defend one of its bases, or against one of the enemy's. Whoever leaves is
/// back at the war.
class STClanWarState : public STBaseState {
public:
    ~STClanWarState() override { StopListening(); }

    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        Listen();
        GameManager& battle = *GameManager::instance;
        popup->btnFight->Owner().SetActive(!Param().isDeployTeam);
        popup->btnClanDeploy->Owner().SetActive(Param().isDeployTeam);
        battle.opponentName = Param().opponentName;
        // Since the last fight somebody may have died; and the base may have another team than the last one.
        FormationStore::Instance().SaveListFormationPlayerData(GameMode::CLAN_WAR, 0, false,
                                                               TowerRace::Normal);
        UnitLoader::LoadPlayerHeroes(Param(), true);
        battle.heroesManager->DestroyGameObjectByGameTag("Enemy");
        const bool hasEnemies = !Param().isDeployTeam && !Param().listEnemies.empty();
        if (hasEnemies) UnitLoader::LoadEnemyFromList(Param().listEnemies);
        popup->txtEnemyPowerRating->Owner().SetActive(hasEnemies);
        popup->txtEnemyPowerRating->SetText(std::to_string(battle.heroesManager->GetEnemyPowerRating()));
        popup->txtStage->SetText(Translate(hasEnemies ? "UI_CLAN_WAR" : "UI_DEPLOY_TEAM"));
    }

    /// As those have who join the team now.
    void UpdateHudPos() override {
        STBaseState::UpdateHudPos();
        for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
            if (unit && unit->IsPlayer() && unit->hudController) unit->hudController->ActiveHPBar(true);
    }

    void HandleOnClickedBack() override {
        STBaseState::HandleOnClickedBack();
        UIManager::Instance().ShowDialog(UIDialogName::PopupClanWar);
    }

    void OnClickedBattle() override {
        if (!Param().isDeployTeam) return STBaseState::OnClickedBattle();
        Manager::Heroes heroes = kEmpty;
        for (const BattleHeroInfo& hero : GameManager::instance->heroesManager->ListOnBoardToBattleHero(true))
            heroes.push_back(std::make_shared<BattleHeroInfo>(hero));
        if (heroes.empty()) return Tell("UI_CLAN_WAR_FORMATION_EMPTY");
        Manager::RequestAssign(Param().clanTower, Param().clanDefBase, heroes,
                               [dialog = popup, state = popup->currentState](
                                   ClanWarAssignDefenseBaseResponse* answer, int error) {
                                   const bool isTaken =
                                       error == NetAPIErrorCode::CLAN_WAR_MEMBER_HAD_ASSIGNED;
                                   if ((!answer && !isTaken) || !dialog || dialog->currentState != state)
                                       return;
                                   BackToWar(*dialog);
                                   if (isTaken) ForgetTeam("UI_OTHER_MEMBER_ALREADY_DEPLOYED");
                               });
    }

private:
    static void BackToWar(PopupSetupTeam& dialog) {
        dialog.CloseDialog();
        UIManager::Instance().ShowDialog(UIDialogName::PopupClanWar);
    }
    static void ForgetTeam(const char* why) {
        FormationStore::Instance().listPlayerClanWarDeploy = std::make_shared<Formation>(kEmpty);
        Tell(why);
    }

    /// Also while the dialog awaits an answer, and another state stands in for this one.
    bool IsOpen() const {
        return popup && popup->state == DialogState::Shown && Param().gameMode == GameMode::CLAN_WAR;
    }
    void OnKicked() {
        if (!IsOpen()) return;
        popup->Leave();
        UIManager::Instance().HideDialog(UIDialogName::PopupClanWar);
        UIManager::Instance().ShowMessage(Translate("UI_YOU_HAD_BEEN_KICKED"));  // the clan's page is hidden
    }
    /// What the server tells by itself brings data, and is of no interest here.
    void OnClanWarUpdate(const Message& message) {
        if (message.Is<bool>() || !IsOpen() || ConfigClanWar::GetCurrentPhase() != ClanWarPhase::PREPARE ||
            Manager::IsPlayerJoinedClanWar())
            return;
        BackToWar(*popup);
        ForgetTeam("UI_CLAN_WAR_LEADER_WITHDRAW_TEAM_MEMBER");
    }

    void Listen() {
        StopListening();
        kicked_ =
            Messages::Of(MessageType::OnClanPlayerMeBeKicked).Add([this](const Message&) { OnKicked(); });
        updated_ = Messages::Of(MessageType::OnClanWarUpdate).Add([this](const Message& message) {
            OnClanWarUpdate(message);
        });
    }
    void StopListening() {
        Messages::Of(MessageType::OnClanPlayerMeBeKicked).Remove(std::exchange(kicked_, {}));
        Messages::Of(MessageType::OnClanWarUpdate).Remove(std::exchange(updated_, {}));
    }

    Subscription kicked_, updated_;
};

static const SetupState<STClanWarState> kState{GameMode::CLAN_WAR};

}  // namespace talvenor
