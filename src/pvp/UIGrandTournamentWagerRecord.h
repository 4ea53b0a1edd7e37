#pragma once

#include "engine/scene/SceneObject.h"
#include "net/api/RequestSender.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Label;
class UIGrandTournamentPlayerComp;
struct GrandTournamentBetInfo;
struct PFGrandTournamentPlayerMatchmake;

/// Bets of gold on the final rounds, one match in each. A player who bets on the winner gets twice his stake
/// by mail.
class UIGrandTournamentWagerRecord : public Component {
public:
    Ref<SceneObject> uiBattleWager, uiEmpty;
    Ref<UIGrandTournamentPlayerComp> player1, player2;
    Ref<Button> btnBet1, btnBet2;
    Ref<CountTimerComp> timeBetRemaining;
    Ref<SceneObject> recordContent;

    void LoadUI();
    void OnClickedBet1() { OnClickedBet(0); }
    void OnClickedBet2() { OnClickedBet(1); }

    /// Returns the player's record for the current round, which may not have a bet yet, or null.
    static std::shared_ptr<GrandTournamentBetInfo> CurrentBet();
    /// Returns a random match of the current round to bet on. Returns null if the player can't bet now, or
    /// already has a record for this round.
    static std::shared_ptr<PFGrandTournamentPlayerMatchmake> FindMatchsForBetting();

private:
    void ShowWager();
    void ShowRecords();
    void OnClickedBet(int idx);

    std::shared_ptr<PFGrandTournamentPlayerMatchmake> match_;
    RequestSender ask_{this};
};

/// Tells the player how a bet has ended.
class UIGrandTournamentWagerReport : public OverPanel {
public:
    Ref<Label> txtTitleStatus, txtTitleRound, txtBetStatus, txtCoinReward;
    Ref<UIGrandTournamentPlayerComp> playerComp;  // the winner

    /// Opens the panel for a settled bet that the player doesn't know about yet. The server remembers that it
    /// was shown.
    void ShowNews();

private:
    void LoadUI(const GrandTournamentBetInfo& bet);

    RequestSender ask_{this};
};

}  // namespace talvenor
