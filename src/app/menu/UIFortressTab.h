#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class CountTimerComp;
class Label;
class UITower;
enum class GameMode : int;

/// The menu's page with the ways to play beside the campaign, and how far the player has come in them.
class UIFortressTab : public Component {
public:
    Ref<Label> txtFloor, txt_arena_rank, txtTournamentRank;
    Ref<SceneObject> arenaNotiComp, dungeonNotiComp, bountyNotiComp;  // red dots
    Ref<CountTimerComp> dailyChallengeTimerComp;
    Ref<SceneObject> parentUIContent;  // the page without the towers
    Ref<UITower> towerContent;         // takes its place

    /// Opens the tower that was shown last, if the player comes from a battle there. Otherwise players who
    /// have unlocked the towers of the races choose one first.
    void OnShowTowerUI(int fromPopupSetupTeam);
    /// Leads back from a tower.
    void OnBackToParentUI();
    void OnShowBountyUI();
    void OnShowDungeonUI();
    void OnShowColosseumUI();
    void OnShowDailyChallengeUI();
    void OnShowMatrixStageInfo();

    void OnCreated() override;
    void OnEnabled() override;

private:
    void Show();
    void CheckActiveNotification();
    void OnHidePopupTowerRace();
    void OnClosePopupSetupTeam(GameMode mode);
};

}  // namespace talvenor
