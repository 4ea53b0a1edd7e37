// The BattleMode of the castles: how their battles are set up, fought and reported.

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/flow/MatchReport.h"
#include "battle/flow/SavedStates.h"
#include "battle/flow/TeamBattles.h"
#include "battle/flow/UnitLoader.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/units/AIController.h"
#include "data/ClientCastleLordManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STThreeTeamsState.h"
#include "items/Claim.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/CastleLordMessages.h"
#include "modes/castle_lord/UICastleRevive.h"
#include "net/NetSignals.h"
#include "net/api/RequestSender.h"
#include "platform/UICachedDataManager.h"
#include "ui/UIManager.h"
#include "ui/popups/PopupInfo.h"

namespace talvenor {

/// The buttons that only castles add to the team set-up.
class CastleSetupButtons : public CastlePanel {
public:
    Ref<Button> btnReserve;  // switches between a defence's main and reserve teams
    Ref<PopupSetupTeam> popup;

    void OnClickedRevive();
    void OnClickedReserve();
    void OnClickedInfo();

    void OnCreated() override {
        Messages::Listen<&CastleSetupButtons::OnLostCastle>(MessageType::OnReceiveLostOwnershipMessage, this);
    }
    void OnLostCastle(int castleId);
};
DESCRIBE(CastleSetupButtons, Extends<CastlePanel>(), Member<&Self::btnReserve, &Self::OnClickedReserve>(), Operation<&Self::OnClickedRevive>(),
         Operation<&Self::OnClickedInfo>());

/// Sets up three teams to attack a castle, or to defend the player's own. A defence has three reserve teams,
/// too.
class STCastleLordState : public STThreeTeamsState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STThreeTeamsState::EnterState(dialog);
        popup->txtStage->SetText("");
        const auto buttons = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/CastleSetupButtons"),
                                               popup->btnBack->Owner().Parent());
        buttons_ = buttons->Get<CastleSetupButtons>();
        buttons_->popup = popup;
        ShowReserve();
    }

    // --- Starting and saving

    bool IsTeamMissing() const override { return !IsReserve() && STThreeTeamsState::IsTeamMissing(); }
    void OnClickedBattle() override {
        const auto& castles = Castles();
        if (!HasEmptyTeam() &&
            (castles.IsCastleBeingBusy(Setup().castleId) || castles.IsCastleBeingProtected(Setup().castleId)))
            return ShowFloatingText("UI_CASLTE_LORD_FAILED_ATTACK");
        STThreeTeamsState::OnClickedBattle();
    }
    void OnClickedSaveSubFormation() override {
        if (HasEmptyTeam()) return ShowFloatingText("UI_FORMATION_EMPTY");
        STThreeTeamsState::OnClickedSaveSubFormation();
    }
    void OnSaveSubFormationResult(bool result) override {
        STThreeTeamsState::OnSaveSubFormationResult(result);
        if (result) Castles().PullDataCastle([] {});
    }
    void SaveTeam(const Formation&, Outcome saved) override {
        if (!Setup().isDefTeam)
            return AskOnce(CastleLordSetupAttackTeamRequest{.attackTeam = WithInjuries(0)}, saved,
                           [](auto&, ClientDataPlayer&) { LogInfo("Set up team attack success"); });
        AskOnce(
            CastleLordSetupDefenseTeamRequest{
                .defTeam = WithInjuries(0), .subDefTeam = WithInjuries(kTeams), .castleId = Setup().castleId},
            saved, [](auto&, ClientDataPlayer&) { LogInfo("Set up team defense success"); });
    }
    void HandleOnReceiveLostOwnershipMessage(int castleId) {
        if (castleId != Setup().castleId) return;
        Castles().PullDataCastle([dialog = popup] {
            dialog->Leave();
            ShowFloatingText("UI_LOST_OWNERSHIP_THIS_CASTLE");
        });
    }

    // --- Buttons of its own

    void OnToggleSubCastleTeam() {
        Setup().team = (Setup().team + kTeams) % (2 * kTeams);
        ShowFloatingText(IsReserve() ? "UI_SUB_TEAM" : "UI_MAIN_TEAM", FloatingType::OK);
        ShowReserve();
        OnToggleChooseTeam(Setup().team);
    }
    void HandleOnClickedUsePotion() {
        CastlePanel::Open<UICastleRevive>(popup->Owner(), "UICastleRevive").Show(*popup);
    }
    void HandleOnClickedInfo() {
        OpenDialog<PopupInfo>({.content = Translate(Setup().isDefTeam ? "UI_CASTLE_LORD_DEFENSE_INFO"
                                                                      : "UI_CASTLE_LORD_ATTACK_INFO")});
    }

private:
    static bool IsReserve() { return Setup().team >= kTeams; }

    /// Returns the heroes of three teams, beginning with team `first`, with their injuries. Castles store a
    /// copy of each hero.
    static HeroTeams WithInjuries(int first) {
        HeroTeams heroes = kEmpty;
        for (int i = 0; i < kTeams; ++i)
            for (const auto& [slot, hero] : Setup().teams[first + i])
                if (const auto info = Me().GetBattleHeroInfoInCastle(hero.instanceId)) {
                    info->idx = slot;
                    heroes[i][slot] = info;
                }
        return heroes;
    }

    bool IsAttack() const override { return !Setup().opponentCastleDefenseList.empty(); }
    void LoadBoard() override {
        // An attacker sees only the first of the defending teams.
        popup->txtEnemyPowerRating->Owner().SetActive(IsAttack() && Setup().team == 0);
        UnitLoader::LoadPlayerHeroes(Setup(), false);
        UnitLoader::LoadHeroesFromTeamInCastleMode(Setup().opponentCastleDefenseList, Setup().team, "Enemy");
    }

    void ShowReserve() {
        buttons_->btnReserve->Owner().SetActive(Setup().isDefTeam);
        buttons_->btnReserve->Owner().GetInChildren<Label>(true)->SetText(
            Translate(IsReserve() ? "UI_MAIN_TEAM" : "UI_SUB_TEAM"));
    }

    Ref<CastleSetupButtons> buttons_;
};

/// Returns the state of the dialog, or null once the dialog closes.
static STCastleLordState* StateOf(const PopupSetupTeam& dialog) {
    return dynamic_cast<STCastleLordState*>(dialog.currentState.get());
}
void CastleSetupButtons::OnClickedRevive() {
    if (auto* state = StateOf(*popup)) state->HandleOnClickedUsePotion();
}
void CastleSetupButtons::OnClickedReserve() {
    if (auto* state = StateOf(*popup)) state->OnToggleSubCastleTeam();
}
void CastleSetupButtons::OnClickedInfo() {
    if (auto* state = StateOf(*popup)) state->HandleOnClickedInfo();
}
void CastleSetupButtons::OnLostCastle(int castleId) {
    if (auto* state = StateOf(*popup)) state->HandleOnReceiveLostOwnershipMessage(castleId);
}

namespace {

using Battle = BattleReport::Battle;

/// Returns the saved teams. In a defence the reserve teams follow the main teams.
BattleMode::SavedTeams SavedTeams(const ClientDataPlayer& me, const BattleSetup& setup) {
    BattleMode::SavedTeams teams = kEmpty;
    const auto add = [&](const HeroTeams& saved) {
        for (int i = 0; i < TeamBattles::kTeams; ++i) {
            Map<int, Text>& team = teams[teams.Count()];
            for (const auto& [slot, hero] : saved.Get(i, kEmpty))
                if (hero) team[slot] = hero->instanceId;
        }
    };
    if (!setup.isDefTeam) return add(me.GetCastleAttackingFormation()), teams;
    const auto castle = Castles().GetCastleData(setup.castleId);
    const bool isMine = castle && castle->ownerId == me.PlayerId;
    add(isMine ? castle->defenseTeam : kEmpty);
    add(isMine ? castle->subDefTeam : kEmpty);
    return teams;
}

void Begin(BattleSetup& setup, const BattleMode::Outcome& started) {
    AskOnce(CastleLordBeginRequest{.opponentId = setup.opponentId,
                                   .opponentServer = setup.opponentServer,
                                   .opponentName = setup.opponentName,
                                   .opponentLevel = setup.opponentLevel,
                                   .opponentAvatar = setup.opponentAvatar,
                                   .opponentFrame = setup.opponentFrame,
                                   .castleId = setup.castleId},
            started, [](CastleLordBeginResponse& answer, ClientDataPlayer& me) {
                const auto& info = me.Data.KeyCastleLord.castleLordInfo;
                if (answer.freeTicketUsed > 0 && info) info->freeTicket -= answer.freeTicketUsed;
                TeamBattles& battles = *GameManager::instance->teamBattles;
                battles.ClearResults();
                battles.castleLordBattleId = answer.castleLordBattleId;
            });
}

void Restore(AIController& controller) {
    BaseCharacter& unit = *controller.Character();
    const BattleSetup& param = GameManager::instance->setup;
    const HeroTeams teams =
        controller.IsPlayer() ? Me().GetCastleAttackingFormation() : param.opponentCastleDefenseList;
    const HeroTeam* team = teams.Find(param.team);
    const std::shared_ptr<BattleHeroInfo>* saved = nullptr;
    if (team)
        for (const auto& [slot, hero] : *team)
            if (hero && hero->id == unit.Id()) saved = &hero;
    if (!saved) {
        if (controller.IsPlayer()) LogError("No saved state of the hero {}", unit.Id());
        return;
    }
    SavedStates::SetHp(unit, (*saved)->hpPercent);
    if ((*saved)->status != HeroStatus::DIED) return;
    unit.SetIsDied(true);
    Board().ReleasePiece(&controller.Owner());
    if (const auto animation = controller.CharAnimator()) animation->ForceAnimDead();
}

/// Returns the heroes of one side with the health that the battle has left them, in the form in which teams
/// are saved.
HeroTeam WithRemainingHealth(const HeroTeams& teams, const FinishedBattle& battle, bool isPlayer) {
    HeroTeam left = kEmpty;
    const HeroTeam* team = teams.Find(GameManager::instance->teamBattles->battleTeam);
    for (const FinishedBattle::Unit& unit : battle.units) {
        if (!team || unit.isSuperMech || unit.isPlayer != isPlayer) continue;
        const auto saved = std::ranges::find_if(
            *team, [&](const auto& entry) { return entry.second && entry.second->id == unit.heroId; });
        if (saved == team->end()) continue;
        auto hero = std::make_shared<BattleHeroInfo>(*(*saved).second);
        hero->hpPercent = unit.hpPercent;
        hero->status = unit.status;
        left[(*saved).first] = std::move(hero);
    }
    return left;
}

void OnCastleRefused(int error) {
    if (error != NetAPIErrorCode::CASTLE_LORD_DIFFERENT_LORD) return BattleReport::LeaveWithMessage(error);
    UIManager::Instance().ShowMessage(Translate("UI_CASLTE_LORD_FAILED_ATTACK"),
                                      [game = GameManager::instance](MessageBox::DialogResult) {
                                          if (game) game->ResetGame();
                                      });
}

void ReportMatch(BattleReport& report, const Battle& battle) {
    const TeamBattles& match = *GameManager::instance->teamBattles;
    const auto logs = match.lastTeamBattleLog;
    const BattleSetup& castle = battle->setup;
    report.Send(
        CastleLordCompletedRequest{.result = battle->result,
                                   .castleId = castle.castleId,
                                   .opponentId = castle.opponentId,
                                   .opponentServer = castle.opponentServer,
                                   .playerStatus = match.LastTeamPlayerStatus,
                                   .enemyStatus = match.LastteamEnemyStatus,
                                   .playerStatisticsTeam1 = logs[0]->playerStatistics,
                                   .opponentStatisticsTeam1 = logs[0]->opponentStatistics,
                                   .playerStatisticsTeam2 = logs[1]->playerStatistics,
                                   .opponentStatisticsTeam2 = logs[1]->opponentStatistics,
                                   .playerStatisticsTeam3 = logs[2]->playerStatistics,
                                   .opponentStatisticsTeam3 = logs[2]->opponentStatistics},
        [battle, logs](CastleLordCompletedResponse& answer, ClientDataPlayer& me) -> BattleReport::Ending {
            // The winner now has the castle to defend, so the attacking teams are dissolved.
            const auto& info = me.Data.KeyCastleLord.castleLordInfo;
            if (battle->result == BattleResult::WIN && info) info->castleLordAtkData = kEmpty;
            PopupResult::Param result = BattleReport::ResultOf(battle);
            result.result = answer.battleResult;
            return [result, reward = answer.botReward] {
                BattleReport::ShowResult(result)();
                Claim::ShowReward({.rewards = reward});
                UICachedDataManager::UpdateCastleLordRank();
            };
        },
        OnCastleRefused);
}

void Report(BattleReport& report, const Battle& battle) {
    TeamBattles& match = *GameManager::instance->teamBattles;
    const HeroTeams& enemies = battle->setup.opponentCastleDefenseList;
    match.LastTeamPlayerStatus[match.battleTeam] =
        WithRemainingHealth(Me().GetCastleAttackingFormation(), *battle, true);
    match.LastteamEnemyStatus[match.battleTeam] = WithRemainingHealth(enemies, *battle, false);
    const auto hasEnemies = [&](int team) { return enemies.Contains(team) && !enemies.Find(team)->empty(); };
    MatchReport::Note(report, battle, match.castleLordBattleId, hasEnemies, ReportMatch);
}

void ShowResult(PopupResult& dialog) {
    dialog.HideRewards();
    dialog.btn_stat->Owner().SetActive(false);  // each round has its own statistics
    dialog.ShowRecords();
    dialog.flagShowsNewLord = dialog.IsWon();
    if (dialog.IsWon() && dialog.Setup().opponentId != "bt") dialog.txtFamePoint->Owner().SetActive(true);
}

const BattleMode kCastle{{.mode = GameMode::CASTLE_LORD,
                          .setupState = MakeState<STCastleLordState>,
                          .savedTeams = SavedTeams,
                          .begin = Begin,
                          .scenery = ArenaManager::IDMapOfCastle,
                          .hasRounds = true,
                          .canLeave = false,
                          .restore = Restore,
                          .report = Report,
                          .showResult = ShowResult}};

}  // namespace
}  // namespace talvenor
