#include "pvp/PopupTournament.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigTournament.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/pvp/PvpRewards.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopStores.h"
#include "net/NetSignals.h"
#include "net/accounts/GlobalTimer.h"
#include "pvp/PopupLeaderboard.h"
#include "pvp/PvpSignals.h"
#include "pvp/UITournamentBattleRecord.h"
#include "pvp/UITournamentFormation.h"
#include "pvp/UITournamentPlayerComp.h"
#include "social/League.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/EmptyNote.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupTournament, Extends<UIDialog>(),
         MEMBERS(img_league, txtLeague, txtPowerTournament, txtGladiatorCoinPerHour, txtCumGladiatorCoin),
         Member<&Self::btnClaimGladiatorCoin, &Self::OnClickedClaimGladiatorCoin>().Caption("UI_COLLECT"),
         MEMBERS(notiGladiatorCoin, txtSeasonReset, txtSeasonReward), Child<ToggleGroup>("Tabs"),
         Member<&Self::ToggleOpponents, &Self::OnTabChanged>().In("Tabs").Caption("UI_OPPONENTS"),
         Member<&Self::ToggleBattleLog, &Self::OnTabChanged>().In("Tabs").Caption("UI_BATTLE_LOG"),
         Member<&Self::ToggleDefense, &Self::OnTabChanged>().In("Tabs").Caption("UI_WAR_DEFENSE"),
         MEMBERS(pnlSelectOpp, loadingGO), Member<&Self::txtFreeFights>().In("pnlSelectOpp"),
         Member<&Self::content>().Rows<UITournamentPlayerComp>().In("pnlSelectOpp"),
         Member<&Self::battleLogComp>().Rows<UITournamentPlayerComp>(),
         MEMBERS(uiDefenseTeam, battleRecord, pnlBuyTicket),
         Member<&Self::btnPurchaseTicket, &Self::OnClickedPurchaseTicket>().Caption("UI_BUY"),
         Operation<&Self::OnClickedLeaderboard>().Button().Caption("UI_LEADERBOARD"),
         Operation<&Self::OnClickedOpenBuyTicket>().Button().Caption("UI_BUY_TICKETS"));

void PopupTournament::Init() { ToggleOpponents->ShowOn(true); }

/// Keeps the tab that the player has left for a battle, a replay or the team set-up.
void PopupTournament::Shown() {
    opponents_.onChanged = [this] { LoadListChallengerUI(); };
    opponents_.onFetching = [this](bool isBusy) { loadingGO->SetActive(isBusy); };
    loadingGO->SetActive(false);
    pnlBuyTicket->SetActive(false);
    battleRecord->Owner().SetActive(false);
    LoadPlayerData();
    ShowChest();
    EveryUnscaled(60, Visit(), [this] { ShowChest(); });  // it fills while the page is open
    if (!useMockupData) Me().Statistic.TournamentPoint < 1 ? RequestActiveTournament() : opponents_.Refresh();
    StartNewDay();
    GlobalTimer::OnChangedDay().AddWhileShown<&PopupTournament::OnChangedDay>(this);
    Messages::ListenWhileShown<&PopupTournament::OnSyncData>(MessageType::OnReceiveSyncDataMessage, this);
}

void PopupTournament::OnEscapePress() {
    ToggleOpponents->ShowOn(true);  // for the next time
    CloseDialog();
    OpenDialog(UIDialogName::PopupColosseum);
}

void PopupTournament::OnChangedDay() {
    StartNewDay();
    opponents_.Refresh();  // a season may have ended
}
void PopupTournament::StartNewDay() {
    const DateTime now = UtcTime::Now();
    txtSeasonReset->Init(
        now, GameFormula::GetNextDateResetSeasonTournament(now),
        [this] { txtSeasonReset->Say(Translate("UI_REFRESHING")); }, "UI_RESET_SEASON_IN");
    OnTabChanged();
}

/// Enters the tournament. The server makes three teams of the player's best heroes, for attack and defence.
void PopupTournament::RequestActiveTournament() {
    constexpr float kUntilOnBoards = 1;  // seconds
    loadingGO->SetActive(true);
    ask_.Send(
        TournamentActiveRequest{},
        [this] {
            LoadPlayerData();
            ShowChest();
            After(kUntilOnBoards, this, [this] { opponents_.Refresh(); });
        },
        [this] { loadingGO->SetActive(false); });
}

void PopupTournament::LoadPlayerData() {
    const MyStatistic& my = Me().Statistic;
    League::Show(my.TournamentPoint, txtLeague, img_league);
    txtPowerTournament->SetText(GameUtils::MinimizeValue(my.PowerTournament, false));
    txtGladiatorCoinPerHour->SetText(std::to_string(my.TournamentPoint) + "/h");
    const auto* rank = GameConfigManager::configTournament->GetConfigByTournamentPoint(my.TournamentPoint);
    txtSeasonReward->SetText("+" + std::to_string(rank ? rank->championPointReward : 0));
}

/// Updates the page after an attack by another player, or when a season has begun.
void PopupTournament::OnSyncData(const List<int>& changed) {
    LoadPlayerData();
    if (ToggleBattleLog->IsOn() && changed.Contains(SyncEntityName::TOURNAMENT_LOG)) LoadBattleLogs();
}

void PopupTournament::ShowChest() {
    constexpr int kWorthIt = 1000;
    const ClientDataPlayer& me = Me();
    const int coins = me.Statistic.TournamentPoint < 1
                          ? 0
                          : me.Data.GetCumGladiatorCoin(UtcTime::Now(), me.Statistic.TournamentPoint);
    txtCumGladiatorCoin->SetText(std::to_string(coins) + "/10000");
    notiGladiatorCoin->SetActive(coins > kWorthIt);
    btnClaimGladiatorCoin->SetInteractable(coins > 0);
}

// --- Tabs

void PopupTournament::OnTabChanged() {
    pnlSelectOpp->SetActive(ToggleOpponents->IsOn());
    battleLogComp->SetActive(ToggleBattleLog->IsOn());
    uiDefenseTeam->Owner().SetActive(ToggleDefense->IsOn());
    ScrollView::ShowTop(battleLogComp);
    if (ToggleOpponents->IsOn()) LoadListChallengerUI();
    if (ToggleBattleLog->IsOn()) LoadBattleLogs();
}

void PopupTournament::LoadListChallengerUI() {
    TournamentOpponents::Players shown = opponents_.Offered();
    if (useMockupData)
        for (int i = 0; i < TournamentOpponents::MAX_SHOW_POOL_PLAYER; ++i)
            shown.push_back(
                {.player = {.name = "Player", .avatar = i + 3, .level = 70, .power = 2'400'000 - 90'000 * i},
                 .tournamentPoint = 320 - i});
    Rows(content, shown.size(), [&](int i, UITournamentPlayerComp& row) { row.LoadUI(shown[i]); });
    const auto& tickets = Me().Data.KeyReward.TournamentReward;
    txtFreeFights->Owner().SetActive(!shown.empty());
    txtFreeFights->SetText(Translate("UI_FREE_FIGHTS_LEFT",
                                     tickets ? tickets->FreeTicketsLeftToday(Me().Statistic.VipLevel) : 0));
    const bool isFirst = Me().Statistic.TournamentPoint >= TournamentOpponents::kHighest;
    EmptyNote::Say(content, isFirst ? "UI_TOURNAMENT_IS_FIRST" : "UI_NO_OPPONENTS");
    EmptyNote::SetKnown(content, opponents_.IsKnown() && !loadingGO->IsActive());
}

void PopupTournament::LoadBattleLogs() {
    const auto& tournament = Me().Data.KeyBattleLog.tournament;
    const auto matches = tournament ? tournament->teamBattleLog : List<MatchLog>();
    Rows(battleLogComp, matches.size(), [&](int i, UITournamentPlayerComp& row) {
        row.LoadBattleLog(matches[i]);
        row.onShowRecord = [this](const MatchLog& match) {
            battleRecord->Owner().SetActive(true);
            battleRecord->LoadData(match);
        };
    });
}

// --- Buttons

void PopupTournament::OnClickedLeaderboard() {
    OpenDialog<PopupLeaderboard>({LeaderboardType::TOURNAMENT, PopupLeaderboard::Source::Others});
}

void PopupTournament::OnClickedClaimGladiatorCoin() {
    if (Me().Data.GetCumGladiatorCoin(UtcTime::Now(), Me().Statistic.TournamentPoint) < 1) return;
    claim_.Send(TournamentClaimCoinRequest{}, [this] {
        ShowChest();
        Messages::Send(MessageType::OnClaimedGladiatorCoinSuccess);
    });
}

static int PriceOfTicket() {
    const auto& store = Me().Data.KeyShop.tournament;
    return GameFormula::GetGemCostTournamentTicket(store ? store->countBuyTicket : 0);
}

/// Shows the price of a ticket, which rises with each one that the player has bought.
void PopupTournament::OnClickedOpenBuyTicket() {
    pnlBuyTicket->SetActive(true);
    PriceTag::Show(*btnPurchaseTicket, "GE", PriceOfTicket());
}

void PopupTournament::OnClickedPurchaseTicket() {
    if (Me().Currency.Gem < PriceOfTicket()) return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    claim_.Send(TournamentBuyTicketRequest{}, [this] {
        pnlBuyTicket->SetActive(false);
        LoadListChallengerUI();
        Messages::Send(MessageType::OnBuyTicketTournamentSuccess);
    });
}

}  // namespace talvenor
