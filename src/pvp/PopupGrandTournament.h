#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Image;
class Label;
class ScrollView;
class Toggle;
class UIGrandTournamentFinalRound;
class UIGrandTournamentGroupStage;
class UIGrandTournamentWagerRecord;
class UIGrandTournamentWagerReport;

/// A tournament of two weeks between the best players of a region's servers. The servers fight the battles;
/// players watch, set up their teams in time, and bet.
class PopupGrandTournament : public UIDialog {
public:
    Ref<Label> txtRegion;
    Ref<SceneObject> listRegionContent;
    Ref<CountTimerComp> txtBattleStartIn, txtFormationLockIn;
    Ref<Toggle> ToggleHallOfFame, ToggleGroups, ToggleFinals, ToggleWager;
    Ref<SceneObject> notiWager;
    Ref<SceneObject> uiHallofFame;
    Ref<UIGrandTournamentGroupStage> uiGroupStage;
    Ref<UIGrandTournamentFinalRound> uiFinalRound;
    Ref<UIGrandTournamentWagerRecord> uiWagerRecord;
    Ref<UIGrandTournamentWagerReport> uiWagerReport;
    Ref<Button> btnTeam;

    // A panel with frames for the player's picture
    Ref<SceneObject> uiFrameReward, pnlFrame;
    Ref<ScrollView> scroll;
    Ref<Label> txtCondition;

    void OnTabChanged();
    void OnClickedTeam();
    void OnClickedShowFrameReward();

    void Shown() override;
    /// Closes this dialog and opens the colosseum.
    void OnEscapePress() override;

private:
    void ShowOwnGroup();
    void Setup();
    void ShowTab();
    void AskForNews();
    void ShowTimes();
    void ShowRegions();
    void OnSelectedRegion(int region);
    void LoadHallOfFame();
    void SetTarget(int frameId);

    bool beginsAnew_ = true;  // not after a replay or the team set-up, which lead back to the same tab
    int currRegion_ = 0, currentFrameId_ = 0;
};

}  // namespace talvenor
