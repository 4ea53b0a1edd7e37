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
    Ref<SceneObject> arenaNotiComp, dungeonNotiComp, bountyNotiComp;  // something waits there
    Ref<CountTimerComp> dailyChallengeTimerComp;
    Ref<SceneObject> parentUIContent;  // all of these
    Ref<UITower> towerContent;         // takes their place

    /// To the tower that was shown last, when the player comes from a battle there. Otherwise those who know
    /// the towers of the races choose first.
    void OnShowTowerUI(int fromPopupSetupTeam);
    /// From the tower.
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
