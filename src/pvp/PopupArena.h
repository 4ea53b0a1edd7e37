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

/// The arena: a ladder of fights against the teams that others have left to defend themselves. Beside those
/// who can be fought now it shows what happened while the player was away, and what his place earns.
class PopupArena : public UIDialog {
public:
    Ref<Toggle> ToggleOpponents, ToggleBattleLog, ToggleReward;
    Ref<SceneObject> notiBattleLogGO;
    Ref<CountTimerComp> txtSeasonReset;
    Ref<UIArenaPlayerComp> playerRankPref;
    Ref<SceneObject> pnlSelectOpp, content;
    Ref<SceneObject> loadingGO;
    Ref<Label> txtEmpty;             // why a list has no rows
    Ref<SceneObject> battleLogComp;  // a row for each battle
    Ref<UIArenaReward> rewardComp;

    // Tickets for more fights than the free ones
    Ref<SceneObject> pnlBuyTicket;
    Ref<Label> txtQuantityToBuy;
    Ref<Button> btnPurchaseTicket;

    void OnTabChanged();
    void OnClickedFormation();
    void OnClickedLeaderboard();
    void OnClickedOpenBuyTicket();
    void OnClosePanels();
    void OnClickedLess() { OnClickedChangedBuyAmount(-1); }
    void OnClickedMore() { OnClickedChangedBuyAmount(1); }
    void OnClickedPurchaseTicket();

    void Shown() override;
    /// Leads back to the colosseum.
    void OnEscapePress() override;

    /// Tells the server something that it keeps about the player; see SaveCachesStatsRequest.
    static void RequestSaveCachesStats(int type, int value);

private:
    void RequestActiveArena();
    void OnChangedDay();
    void StartNewDay();
    void CountSeason();
    void ShowOwnRow();
    void FindOwnPlace() { opponents_.FindOwnPlace(); }
    void LoadListChallengerUI();
    void LoadBattleLogs();
    void ShowEmpty(bool isEmpty, const char* term);
    void MarkBattleLogRead();
    void OnChangeNameSuccess(const Text& name);
    void OnSyncData(const List<int>& changed);
    void OnClickedChangedBuyAmount(int step);

    ArenaOpponents opponents_{this};
    Claim claim_{this};
    Asking ask_{this};
    int countTicketToBuy_ = 1;
};

}  // namespace talvenor
