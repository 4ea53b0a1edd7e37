#include "pvp/UIGrandTournamentWagerRecord.h"

#include <utility>
#include <vector>

#include "assets/SpriteResource.h"
#include "data/GrandTournamentNews.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/UtcTime.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/pvp/GrandTournament.h"
#include "model/rules/GameUtils.h"
#include "pvp/PvpSignals.h"
#include "pvp/UIGrandTournamentMatchComp.h"
#include "pvp/UIGrandTournamentPlayerComp.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(UIGrandTournamentWagerRecord, MEMBERS(uiBattleWager, uiEmpty, player1, player2),
         Member<&Self::btnBet1, &Self::OnClickedBet1>(), Member<&Self::btnBet2, &Self::OnClickedBet2>(),
         MEMBERS(timeBetRemaining), Member<&Self::recordContent>().Rows<UIGrandTournamentMatchComp>());
DESCRIBE(UIGrandTournamentWagerReport, Extends<OverPanel>(),
         MEMBERS(txtTitleStatus, txtTitleRound, txtBetStatus, txtCoinReward, playerComp));

using Bet = std::shared_ptr<GrandTournamentBetInfo>;
using Match = std::shared_ptr<PFGrandTournamentPlayerMatchmake>;

static List<Bet> Bets() {
    const auto& bets = Me().Data.KeyGameMode.GrandTournamentBet;
    return bets ? bets->listBetRecord : List<Bet>();
}
static bool IsPlaced(const Bet& bet) { return bet && bet->IsPlaced(); }

Bet UIGrandTournamentWagerRecord::CurrentBet() {
    const auto state = GrandTournamentNews::OfPlayer();
    for (const Bet& bet : Bets())
        if (state && bet && bet->season == state->season && bet->phase == state->phase) return bet;
    return nullptr;
}

Match UIGrandTournamentWagerRecord::FindMatchsForBetting() {
    const auto state = GrandTournamentNews::OfPlayer();
    if (!state || state->IsEndSeason() || CurrentBet()) return nullptr;
    const auto matches = state->GetListMatchInfoByPhase();
    if (matches.empty() || UtcTime::Now() >= state->GetDateTimeStartByPhase(state->phase)) return nullptr;
    return Extensions::GetRandom(matches, GenericExtension::rng());
}

void UIGrandTournamentWagerRecord::LoadUI() {
    const auto state = GrandTournamentNews::OfPlayer();
    const Bet bet = CurrentBet();
    match_ = bet ? state->GetMatchInfoByPhaseMatch(bet->phase, bet->match) : FindMatchsForBetting();
    if (match_ && (match_->IsFinished() || UtcTime::Now() >= state->GetDateTimeStartByPhase(state->phase)))
        match_ = nullptr;
    ShowWager();
    ShowRecords();
}

static int Stake() { return GrandTournamentBetInfo::StakeAt(Me().Statistic.Stage); }

void UIGrandTournamentWagerRecord::ShowWager() {
    uiBattleWager->SetActive(match_ != nullptr);
    uiEmpty->SetActive(!match_);
    if (!match_) return;
    const auto state = GrandTournamentNews::OfPlayer();
    const int region = PFDataManager::Instance().playerRegion;
    const Bet bet = CurrentBet();
    player1->LoadUI(GrandTournamentNews::CardOf(region, match_->player1));
    player2->LoadUI(GrandTournamentNews::CardOf(region, match_->player2));
    if (IsPlaced(bet)) (bet->idx == 0 ? player1 : player2)->imgBacked->SetActive(true);
    const auto show = [&](const Ref<Button>& button, int idx) {
        button->Owner().SetActive((!bet || bet->idx != idx) && match_->AllowsBet(Me().PlayerId, idx));
        Label& label = *button->Owner().Get<Label>();
        label.SetText(IsPlaced(bet) ? Translate("UI_CHANGE_BET")
                                    : Translate("UI_BET") + " " + GameUtils::MinimizeValue(Stake()));
        label.SetIcon(IsPlaced(bet) ? nullptr : SpriteResource::GetSprite("icon_gold"));
    };
    show(btnBet1, 0);
    show(btnBet2, 1);
    timeBetRemaining->Init(
        UtcTime::Now(), state->GetDateTimeStartByPhase(state->phase), [this] { LoadUI(); },
        "UI_TIME_LEFT_TO_BET");
}

/// Lists the bets of this season, the newest first.
void UIGrandTournamentWagerRecord::ShowRecords() {
    const int region = PFDataManager::Instance().playerRegion;
    const auto state = GrandTournamentNews::OfPlayer();
    std::vector<std::pair<Bet, Match>> bets;
    for (const Bet& bet : Bets())
        if (IsPlaced(bet) && state && state->season == bet->season)
            if (const Match match = state->GetMatchInfoByPhaseMatch(bet->phase, bet->match))
                bets.insert(bets.begin(), {bet, match});
    Rows(recordContent, bets.size(), [&](int i, UIGrandTournamentMatchComp& row) {
        row.LoadBet(region, *bets[i].first, bets[i].second);
    });
}

void UIGrandTournamentWagerRecord::OnClickedBet(int idx) {
    const auto state = GrandTournamentNews::OfPlayer();
    if (!match_ || !state) return;
    const auto send = [this, idx, match = match_, phase = state->phase] {
        ask_.Send(GrandTournamentBetRequest{.region = PFDataManager::Instance().playerRegion,
                                            .match = match->match,
                                            .phase = phase,
                                            .idx = idx},
                  [this] {
                      LoadUI();
                      Messages::Send(MessageType::OnBetGrandTournamentSuccess);
                  });
    };
    if (IsPlaced(CurrentBet())) return send();  // a change costs nothing
    ConfirmPrice("UI_SPEND_SUPPORT_PLAYER", "GO", Stake(), this, send);
}

// --- The report

void UIGrandTournamentWagerReport::ShowNews() {
    for (const Bet& bet : Bets())
        if (IsPlaced(bet) && bet->result != BattleResult::NONE && !bet->viewed)
            return ask_.Send(
                GrandTournamentViewBetReportRequest{
                    .season = bet->season, .match = bet->match, .phase = bet->phase},
                [this, bet] { LoadUI(*bet); });
}

void UIGrandTournamentWagerReport::LoadUI(const GrandTournamentBetInfo& bet) {
    const bool isWon = bet.IsWon();
    txtTitleStatus->SetText(Translate(isWon ? "UI_WAGER_WIN" : "UI_WAGER_LOSE"));
    txtTitleRound->SetText(Translate(UIGrandTournamentMatchComp::TermOfRound(bet.phase)));
    playerComp->LoadUI(bet.result == BattleResult::WIN ? bet.p1 : bet.p2, BattleResult::WIN);
    txtBetStatus->SetText(Translate(isWon ? "UI_YOU_RECIEVED" : "UI_YOU_LOSE"));
    txtCoinReward->SetText((isWon ? "+" : "-") +
                           GameUtils::MinimizeValue(isWon ? 2 * bet.costGold : bet.costGold));
    txtCoinReward->SetColor(GameUtils::GetTextColorByPosibility(isWon));
    Open();
}

}  // namespace talvenor
