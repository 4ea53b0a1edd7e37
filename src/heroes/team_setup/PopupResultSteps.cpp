// The ways out of the result dialog, and what else its buttons do.

#include <fmt/core.h>

#include <algorithm>

#include "app/PopupRateGame.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/flow/GroupStage.h"
#include "battle/flow/TeamBattles.h"
#include "battle/presentation/PopupBattleStatistics.h"
#include "battle/replay/ReplayManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/Routine.h"
#include "engine/ui/Label.h"
#include "events/EventSignals.h"
#include "events/wheel/PopupLuckyWheelAds.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/PopupNewHero.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/ItemGrid.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/DungeonMode.h"
#include "model/shop/ShopOffers.h"
#include "modes/dungeon/PopupChooseRune.h"
#include "ui/Confirm.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {
// --- The button to continue

void PopupResult::SetProgress(std::string_view term, std::function<void()> action) {
    if (ReplayManager::IsPlayBack()) return;
    btnProgress->Owner().SetActive(true);
    btnProgress->Owner().Get<Label>()->SetText(Translate(term));
    OnTap(*btnProgress, std::move(action));
}

void PopupResult::OfferAnotherTry() { btnTryAgain->Owner().SetActive(!ReplayManager::IsPlayBack()); }
void PopupResult::OnClickedTryAgain() {
    if (Leave()) Messages::Send(MessageType::OnRetryGame);
}

void PopupResult::OfferNext(std::string_view term, const BattleSetup& next) {
    SetProgress(term, [this, next] {
        if (!Leave()) return;
        GameManager::instance->ResetGame();
        Messages::Send(MessageType::OnClosePopupSetupTeam, next.gameMode);
        PopupNewHero::RunAfterAllShown([next] { PopupSetupTeam::Open(next); });
    });
}

bool PopupResult::HasNewOffer(std::string_view requirement) {
    const auto& offers = Me().Data.KeyShop.personalOffers;
    if (!offers) return false;
    return std::ranges::any_of(offers->offers, [&](const std::shared_ptr<ShopPersonalOffer>& offer) {
        const auto* pack =
            offer ? GameConfigManager::ConfigBeginnerAndAdvancePack->GetConfigById(offer->shopId) : nullptr;
        return pack && pack->requirement == requirement;
    });
}

// --- The wheel for watching a video

void PopupResult::Init() {
    Messages::Listen<&PopupResult::OnClaimedAdsLuckyWheel>(MessageType::OnClaimedAdsLuckyWheel, this);
}
void PopupResult::OnClaimedAdsLuckyWheel() { btnAds->Owner().SetActive(false); }

void PopupResult::OnClickedAds() { OpenDialog<PopupLuckyWheelAds>({.gameMode = param_.gameMode}); }

// --- The way back

/// Closes the dialog, and presents new heroes. Returns false if there is no battlefield, or if the dialog was
/// already closing, because a second tap may come meanwhile.
bool PopupResult::Leave() {
    if (isLeaving_ || state != DialogState::Shown) return false;
    isLeaving_ = true;
    UIDialog::CloseDialog();
    itemGrid->CheckRewardHeroes();
    return static_cast<bool>(GameManager::instance);
}

/// Ends the battle if the player was sent elsewhere, or else it would stay behind the menu.
void PopupResult::Hidden() {
    if (!isLeaving_ && state == DialogState::Hiding && GameManager::instance)
        GameManager::instance->ResetGame();
}

/// Returns true if the player can still choose one of these runes. A new run may have begun meanwhile.
static bool AreOffered(const List<int>& runes) {
    const auto& run = Me().Data.KeyGameMode.DungeonMode;
    return !runes.empty() && run && run->nextNode && run->nextNode->listRunesToChoose == runes;
}

void PopupResult::CloseDialog() {
    if (!Leave()) return;
    GameManager::instance->ResetGame();
    if (IsWon() && AreOffered(param_.listRunes)) OpenDialog<PopupChooseRune>({.runesId = param_.listRunes});
    PopupNewHero::RunAfterAllShown(
        [mode = param_.gameMode, result = param_.result] { PopupRateGame::AskAfterBattle(mode, result); });
}

void PopupResult::OnClickBackGround() {
    if (std::exchange(flagShowsNewLord, false)) return txtNewLord->Owner().SetActive(true);
    const BattleSetup same = Setup();
    const bool goesOn = IsGroupStageGoingOn();  // then PopupSetupTeam's state chooses the next team
    if (isLeaving_ || state != DialogState::Shown) return;
    CloseDialog();
    if (!GameManager::instance) return;
    if (goesOn) return PopupNewHero::RunAfterAllShown([same] { PopupSetupTeam::Open(same); });
    Messages::Send(MessageType::OnClosePopupSetupTeam, param_.gameMode);
}

void PopupResult::OnClickedFindNewOpp() {
    OnClickBackGround();
    After(0.5f, [] { Messages::Send(MessageType::OnReceiveRequestFindNewOpp); });
}

// --- Advice after a defeat

void PopupResult::GoTo(int tab, Signal<> then) {
    const auto go = [this, tab, then] {
        if (!Leave()) return;
        GameManager::instance->ResetGame(GameMode::NONE);
        UIDialogManager::Instance().HideAllActiveDialogs();
        if (const auto tabs = MainTabsController::instance) tabs->OnChangeTabClick(tab);
        if (!then.name.empty()) Messages::Send(then);
    };
    if (param_.gameMode != GameMode::CAMPAIGN || GroupStage::Victories() == 0) return go();
    Confirm(
        "UI_LEAVE_CAMPAIN_GROUP_STAGE", this,
        [go] {
            GroupStage::Forget();
            go();
        },
        "");
}

void PopupResult::OnAdjustFormationClicked() {
    GoTo(MainTabsController::Tab::Heroes, MessageType::OnMoveToFormationTab);
}
void PopupResult::OnEnhanceGearClicked() {
    GoTo(MainTabsController::Tab::Heroes, MessageType::OnMoveToHeroesTab);
}
void PopupResult::OnSummonClicked() { GoTo(MainTabsController::Tab::Store); }

// --- Statistics and replay

void PopupResult::OnClickStatistic() {
    const auto log = Log();
    if (!log) return;
    const PopupBattleStatistics::Param& watched = PopupBattleStatistics::watched;
    if (log == watched.battleLog) return OpenDialog<PopupBattleStatistics>(watched);
    OpenDialog<PopupBattleStatistics>(
        {.gameMode = param_.gameMode, .battleLog = log, .oldStage = param_.oldStage});
}

void PopupResult::OnClickStatisticTeamBattle(int team) {
    const auto& log = param_.logs.at(team);
    if (log->playerStatistics.empty() || log->opponentStatistics.empty())
        return ShowFloatingText("UI_STATISTICS_NOT_AVAILABLE");
    OpenDialog<PopupBattleStatistics>(
        {.gameMode = param_.gameMode, .battleLog = log, .battleTeam = team, .oldStage = param_.oldStage});
}

void PopupResult::OnClickedReplay() {
    if (!Leave()) return;
    BattleResult result = param_.result;
    const auto round = std::ranges::find(param_.logs, Log());  // in a match, the last battle is replayed
    if (round != param_.logs.end()) {
        GameManager::instance->teamBattles->battleTeam = static_cast<int>(round - param_.logs.begin());
        result = (*round)->isPlayerWin ? BattleResult::WIN : BattleResult::LOSE;
    }
    PopupNewHero::RunAfterAllShown(
        [fought = Setup(), result] { GameManager::instance->ReplayGame(fought, result); });
}

}  // namespace talvenor
