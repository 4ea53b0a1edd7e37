#pragma once

#include "engine/values/DateTime.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class Label;
struct TitleGrandTournament;

/// Leads to the arena and the tournaments, and shows what is new in each.
class PopupColosseum : public UIDialog {
public:
    Ref<Label> txtRank, txtFormationPower;
    Ref<Label> txtLeague, txtGladiatorCoin, txtTournamentPower;
    Ref<Label> txtGTSeasonStatus;
    Ref<CountTimerComp> txtGTStartIn;
    Ref<SceneObject> arenaNotiComp, tournamentNotiComp, grandTournamentNotiComp;

    void OnClickedArena();
    void OnClickedTournament();
    void OnClickedGrandTournament();

    void Shown() override;
    /// Closes this dialog and shows the fortress.
    void OnEscapePress() override;

private:
    void ShowPlaces();
    void SetTextArena();
    void SetTextTournament();
    void InitGrandTournamentData();
    void ShowGrandTournament();
    void ShowCountdown(DateTime target, std::string_view term);
    void OnClaimedGladiatorCoinSuccess();
    void OnReadArenaBattleLog();
    void Leave(UIDialogName to);

    bool isPullingDataGrandTournament_ = false;
};

}  // namespace talvenor
