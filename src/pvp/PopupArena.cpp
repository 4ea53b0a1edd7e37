#include "pvp/PopupArena.h"

#include <algorithm>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/data/PlayerNotice.h"
#include "model/data/SyncEntityName.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/pvp/PvpRewards.h"
#include "model/pvp/PvpRules.h"
#include "model/rules/GameFormula.h"
#include "net/NetSignals.h"
#include "net/accounts/GlobalTimer.h"
#include "pvp/PopupLeaderboard.h"
#include "pvp/PvpSignals.h"
#include "pvp/UIArenaPlayerComp.h"
#include "pvp/UIArenaReward.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/EmptyNote.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupArena, Extends<UIDialog>(), Child<ToggleGroup>("Tabs"),
         Member<&Self::ToggleOpponents, &Self::OnTabChanged>().In("Tabs").Caption("UI_OPPONENTS"),
         Member<&Self::ToggleBattleLog, &Self::OnTabChanged>().In("Tabs").Caption("UI_BATTLE_LOG"),
         Member<&Self::ToggleReward, &Self::OnTabChanged>().In("Tabs").Caption("UI_REWARD"),
         MEMBERS(notiBattleLogGO, txtSeasonReset, playerRankPref, pnlSelectOpp),
         Member<&Self::txtFreeFights>().In("pnlSelectOpp"),
         Member<&Self::content>().Rows<UIArenaPlayerComp>().In("pnlSelectOpp"), MEMBERS(loadingGO),
         Member<&Self::battleLogComp>().Rows<UIArenaPlayerComp>(),
         MEMBERS(rewardComp, pnlBuyTicket, txtQuantityToBuy),
         Member<&Self::btnPurchaseTicket, &Self::OnClickedPurchaseTicket>().Caption("UI_BUY"),
         Operation<&Self::OnClickedFormation>().Button().Caption("UI_DEFENSE_TEAM"),
         Operation<&Self::OnClickedLeaderboard>().Button().Caption("UI_LEADERBOARD"),
         Operation<&Self::OnClickedOpenBuyTicket>().Button().Caption("UI_BUY_TICKETS"),
         Operation<&Self::OnClickedLess>().Button().Caption("-"),
         Operation<&Self::OnClickedMore>().Button().Caption("+"));

void PopupArena::Init() { ToggleOpponents->ShowOn(true); }

/// Keeps the tab that the player has left for a battle, a replay or the team set-up.
void PopupArena::Shown() {
    opponents_.onChanged = [this] { LoadListChallengerUI(); };
    opponents_.onFetching = [this](bool isBusy) { loadingGO->SetActive(isBusy); };
    opponents_.onOwnPlace = [this](int position) {
        PFDataManager::Instance().ArenaRank = position;
        ShowOwnRow();
        if (ToggleReward->IsOn()) rewardComp->LoadUI();
        const int best = Me().Statistic.PeakArenaRank;
        if (best == 0 || position + 1 < best)
            RequestSaveCachesStats(SaveCachesStatsRequest::PEAK_ARENA_RANK, position + 1);
    };
    loadingGO->SetActive(false);
    pnlBuyTicket->SetActive(false);
    const bool hasEntered = useMockupData || Me().Statistic.LadderPoint >= 1;
    ShowOwnRow();
    if (!hasEntered)
        RequestActiveArena();
    else if (!useMockupData)
        opponents_.Refresh();
    notiBattleLogGO->SetActive(UINotificationManager::CheckArenaBattleLog());
    StartNewDay();
    GlobalTimer::OnChangedDay().AddWhileShown<&PopupArena::OnChangedDay>(this);
    Me().Profile.OnDisplayNameChange.AddWhileShown<&PopupArena::OnChangeNameSuccess>(this);
    Messages::ListenWhileShown<&PopupArena::OnSyncData>(MessageType::OnReceiveSyncDataMessage, this);
    Me().Statistic.OnLadderPointChanged.AddWhileShown<&PopupArena::FindOwnPlace>(this);

    constexpr float kUntilSeen = 0.25f;  // seconds
    if (Me().Statistic.RenameCount == 0 && !useMockupData)
        After(kUntilSeen, this, [this] {
            if (IsTopDialog()) OpenDialog(UIDialogName::PopupChangeName);
        });
}

void PopupArena::OnEscapePress() {
    ToggleOpponents->ShowOn(true);  // for the next time
    CloseDialog();
    OpenDialog(UIDialogName::PopupColosseum);
}

// --- Ladder and season

void PopupArena::OnChangedDay() {
    StartNewDay();
    opponents_.Refresh();  // a season may have ended
}
void PopupArena::StartNewDay() {
    ShowSeasonCountdown();
    OnTabChanged();
}

void PopupArena::RequestActiveArena() {
    constexpr float kUntilOnBoards = 1;  // seconds
    loadingGO->SetActive(true);
    ask_.Send(
        ArenaActiveRankRequest{}, [this] { After(kUntilOnBoards, this, [this] { opponents_.Refresh(); }); },
        [this] { loadingGO->SetActive(false); });
}

void PopupArena::ShowSeasonCountdown() {
    const DateTime now = UtcTime::Now();
    txtSeasonReset->Init(
        now, GameFormula::GetNextDateResetSeasonArena(now),
        [this] { txtSeasonReset->Say(Translate("UI_REFRESHING")); }, "UI_RESET_SEASON_IN");
}

void PopupArena::ShowOwnRow() {
    const bool hasEntered = useMockupData || Me().Statistic.LadderPoint >= 1;
    playerRankPref->Owner().SetActive(hasEntered);
    if (hasEntered) playerRankPref->LoadUIMe(PFDataManager::Instance().ArenaRank + 1);
}
void PopupArena::OnChangeNameSuccess(const Text&) { ShowOwnRow(); }
/// Updates the place and the log, because another player has attacked this player.
void PopupArena::OnSyncData(const List<int>& changed) {
    if (!changed.Contains(SyncEntityName::ARENA_LOG)) return;
    ShowOwnRow();
    notiBattleLogGO->SetActive(UINotificationManager::CheckArenaBattleLog());
    if (ToggleBattleLog->IsOn()) LoadBattleLogs();
}

void PopupArena::LoadListChallengerUI() {
    ArenaOpponents::Players shown = opponents_.Offered();
    if (useMockupData)
        for (int i = 0; i < 5; ++i)
            shown.push_back(
                {.player = {.name = "Player", .avatar = i + 1, .level = 40, .power = 900'000 - 70'000 * i},
                 .ladderPoint = 1200 - 30 * i});
    Rows(content, shown.size(), [&](int i, UIArenaPlayerComp& row) { row.LoadUI(shown[i]); });
    const auto& tickets = Me().Data.KeyReward.ArenaReward;
    txtFreeFights->Owner().SetActive(!shown.empty());
    txtFreeFights->SetText(Translate("UI_FREE_FIGHTS_LEFT",
                                     tickets ? tickets->FreeTicketsLeftToday(Me().Statistic.VipLevel) : 0));
    EmptyNote::SetKnown(content, opponents_.IsKnown() && !loadingGO->IsActive());
}

void PopupArena::RequestSaveCachesStats(int type, int value) {
    ServerAPINetwork::Tell(SaveCachesStatsRequest{.type = type, .value = value});
}

// --- Tabs

void PopupArena::OnTabChanged() {
    pnlSelectOpp->SetActive(ToggleOpponents->IsOn());
    rewardComp->Owner().SetActive(ToggleReward->IsOn());
    battleLogComp->SetActive(ToggleBattleLog->IsOn());
    ScrollView::ShowTop(battleLogComp);
    if (ToggleOpponents->IsOn()) LoadListChallengerUI();
    if (ToggleReward->IsOn()) rewardComp->LoadUI();
    if (ToggleBattleLog->IsOn()) LoadBattleLogs();
}

void PopupArena::LoadBattleLogs() {
    const auto& arena = Me().Data.KeyBattleLog.arena;
    const auto battles = arena ? arena->battleLog : List<std::shared_ptr<PFBattleLogInfo>>();
    Rows(battleLogComp, battles.size(),
         [&](int i, UIArenaPlayerComp& row) { row.LoadBattleLog(battles[i]); });
    MarkBattleLogRead();
}

/// Marks the log as read up to the last defeat.
void PopupArena::MarkBattleLogRead() {
    const auto& arena = Me().Data.KeyBattleLog.arena;
    if (!notiBattleLogGO->IsActive() || !arena) return;
    PFDataManager::Instance().EditNotices(
        [&](PlayerNotice& notices) {
            for (const auto& battle : arena->battleLog)
                if (battle && !battle->isPlayerWin)
                    notices.tickDefeatedArena = std::max(notices.tickDefeatedArena, battle->time);
        },
        MessageType::OnReadArenaBattleLog);
    notiBattleLogGO->SetActive(false);
}

// --- Buttons

void PopupArena::OnClickedFormation() {
    PopupSetupTeam::Open({.gameMode = GameMode::ARENA, .isDefTeam = true});
    UIManager::Instance().HideDialog(UIDialogName::PopupArena);
}

void PopupArena::OnClickedLeaderboard() {
    OpenDialog<PopupLeaderboard>({LeaderboardType::ARENA, PopupLeaderboard::Source::Others});
}

void PopupArena::OnClickedOpenBuyTicket() {
    pnlBuyTicket->SetActive(true);
    countTicketToBuy_ = 1;
    OnClickedChangedBuyAmount(0);
}

void PopupArena::OnClickedChangedBuyAmount(int step) {
    countTicketToBuy_ = std::clamp(countTicketToBuy_ + step, 1, ArenaRules::kMaxTicketsAtOnce);
    txtQuantityToBuy->SetText(std::to_string(countTicketToBuy_));
    PriceTag::Show(*btnPurchaseTicket, "GE", countTicketToBuy_ * GameFormula::GemCostBuyArenaTicket);
}

void PopupArena::OnClickedPurchaseTicket() {
    if (Me().Currency.Gem < countTicketToBuy_ * GameFormula::GemCostBuyArenaTicket)
        return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    claim_.Send(ArenaBuyTicketRequest{.countTicket = countTicketToBuy_}, [this] {
        pnlBuyTicket->SetActive(false);
        LoadListChallengerUI();
        if (ToggleBattleLog->IsOn()) LoadBattleLogs();  // "Revenge" is no longer grey
        Messages::Send(MessageType::OnBuyTicketArenaSuccess);
    });
}

}  // namespace talvenor
