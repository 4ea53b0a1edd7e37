#pragma once

#include "items/Claim.h"
#include "pvp/ArenaOpponents.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Label;
class Toggle;
class UIArenaPlayerComp;
class UIArenaReward;

/// The arena, where the player fights for a place on a ladder against teams that defend other players. It
/// shows possible opponents, past battles, and the rewards for each place.
class PopupArena : public UIDialog {
public:
    Ref<Toggle> ToggleOpponents, ToggleBattleLog, ToggleReward;
    Ref<SceneObject> notiBattleLogGO;
    Ref<CountTimerComp> txtSeasonReset;
    Ref<UIArenaPlayerComp> playerRankPref;
    Ref<SceneObject> pnlSelectOpp, content;
    Ref<SceneObject> loadingGO;
    Ref<SceneObject> battleLogComp;  // a row for each battle
    Ref<UIArenaReward> rewardComp;

    // Tickets for more fights than the free ones
    Ref<SceneObject> pnlBuyTicket;
    Ref<Label> txtFreeFights, txtQuantityToBuy;
    Ref<Button> btnPurchaseTicket;

    void OnTabChanged();
    void OnClickedFormation();
    void OnClickedLeaderboard();
    void OnClickedOpenBuyTicket();
    void OnClickedLess() { OnClickedChangedBuyAmount(-1); }
    void OnClickedMore() { OnClickedChangedBuyAmount(1); }
    void OnClickedPurchaseTicket();

    void Init() override;
    void Shown() override;
    /// Closes this dialog and opens the colosseum.
    void OnEscapePress() override;

    /// Sends a SaveCachesStatsRequest, which lists the types.
    static void RequestSaveCachesStats(int type, int value);

private:
    void RequestActiveArena();
    void OnChangedDay();
    void StartNewDay();
    void ShowSeasonCountdown();
    void ShowOwnRow();
    void FindOwnPlace() { opponents_.FindOwnPlace(); }
    void LoadListChallengerUI();
    void LoadBattleLogs();
    void MarkBattleLogRead();
    void OnChangeNameSuccess(const Text& name);
    void OnSyncData(const List<int>& changed);
    void OnClickedChangedBuyAmount(int step);

    ArenaOpponents opponents_{this};
    Claim claim_{this};
    RequestSender ask_{this};
    int countTicketToBuy_ = 1;
};

}  // namespace talvenor
