#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class CountTimerComp;
class Label;
class UITower;
enum class GameMode : int;

/// The menu's page that leads to the towers, the arenas and some other modes. It also shows how far the
/// player has come there.
class UIFortressTab : public Component {
public:
    Ref<Label> txtFloor, txt_arena_rank, txtTournamentRank;
    Ref<SceneObject> arenaNotiComp, dungeonNotiComp, bountyNotiComp;  // red dots
    Ref<CountTimerComp> dailyChallengeTimerComp;
    Ref<SceneObject> parentUIContent;  // the page without the towers
    Ref<UITower> towerContent;         // the tower, shown instead of the page

    /// Opens the towers. Players who come from a battle there, or from setting up a team for it, return to
    /// the last tower. Other players choose a tower first, once the towers of the races are unlocked.
    void OnShowTowerUI(int fromPopupSetupTeam);
    /// Leads from a tower back to the choice of towers, or to the page if there is no choice yet.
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
