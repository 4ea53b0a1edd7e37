#pragma once

#include "items/Claim.h"
#include "pvp/TournamentOpponents.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Image;
class Label;
class Toggle;
class UITournamentBattleRecord;
class UITournamentFormation;

/// The tournament, where three teams fight against the three teams of a player who is just above, for that
/// player's place. The higher the player's place, the faster gladiator coins gather in the chest.
class PopupTournament : public UIDialog {
public:
    Ref<Image> img_league;
    Ref<Label> txtLeague, txtPowerTournament, txtGladiatorCoinPerHour, txtCumGladiatorCoin;
    Ref<Label> txtFreeFights;
    Ref<Button> btnClaimGladiatorCoin;
    Ref<SceneObject> notiGladiatorCoin;
    Ref<CountTimerComp> txtSeasonReset;
    Ref<Label> txtSeasonReward;  // challenger coins for the player's rank
    Ref<Toggle> ToggleOpponents, ToggleBattleLog, ToggleDefense;
    Ref<SceneObject> pnlSelectOpp, loadingGO;
    Ref<SceneObject> content, battleLogComp;
    Ref<UITournamentFormation> uiDefenseTeam;
    Ref<UITournamentBattleRecord> battleRecord;
    Ref<SceneObject> pnlBuyTicket;
    Ref<Button> btnPurchaseTicket;

    void OnTabChanged();
    void OnClickedLeaderboard();
    void OnClickedClaimGladiatorCoin();
    void OnClickedOpenBuyTicket();
    void OnClickedPurchaseTicket();

    void Init() override;
    void Shown() override;
    /// Closes this dialog and opens the colosseum.
    void OnEscapePress() override;

private:
    void OnChangedDay();
    void StartNewDay();
    void RequestActiveTournament();
    void LoadPlayerData();
    void OnSyncData(const List<int>& changed);
    void ShowChest();
    void LoadListChallengerUI();
    void LoadBattleLogs();

    TournamentOpponents opponents_{this};
    Claim claim_{this};
    RequestSender ask_{this};
};

}  // namespace talvenor
