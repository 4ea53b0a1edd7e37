#pragma once

#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Box;
class Button;
class CountTimerComp;
class ItemDetailsComp;
class Label;
class ScrollView;
class UIAscensionCollectReward;
class UITrailAscensionBattleInfo;
class UITrailAscensionBoard;
class UITrailAscensionHelpComp;
class UITrailAscensionRewardComp;
struct AscensionReward;

/// The trail of ascension: a new tower each month. Its enemies grow with the player until the first floor is
/// won. Friends can win a floor for each other.
class PopupTrailAscension : public UIDialog {
public:
    Ref<ScrollView> scrollRect;
    Ref<SceneObject> floorContent;
    Ref<CountTimerComp> timeEnd;
    Ref<SceneObject> naviMoveToChest, naviMoveDown;
    Ref<SceneObject> notiHelp;

    // Panels that cover the floors.
    Ref<UITrailAscensionBattleInfo> uiBattleInfo;
    Ref<UITrailAscensionRewardComp> uiListReward;
    Ref<UITrailAscensionHelpComp> uiHelp;
    Ref<UIAscensionCollectReward> uiCollectReward;
    Ref<UITrailAscensionBoard> pnlLeaderboard;

    // Cards over all of it: the condition of a reward, and the call for help.
    Ref<SceneObject> pnlItemToolCondition;
    Ref<ItemDetailsComp> itemRewardCondition;
    Ref<Label> txtCondition;
    Ref<SceneObject> pnlHelpRequest;
    Ref<Button> btnAskForHelp;

    void ShowBattleInfo(int floor);
    void ShowItemRewardCondition(const AscensionReward& reward);
    void ShowHelpRequest();
    void ShowUltimateRewards();

    void OnClickedHelp();
    void OnClickedShowHelpPopup();
    void OnClickReward();
    void OnClickedLeaderboard();
    void OnClickedMoveToFloor();
    void OnClickedMoveToAscensionChest();

    void Init() override;
    void Shown() override;
    void OnFrame() override;

private:
    void Setup();
    void OnSyncData(const List<int>& changed);
    void OnMoveToFloor(int floor);
    void OnMoveToReward();
    void HidePanels();
    /// Scrolls to a floor; 0 is the top.
    void MoveTo(int floor, float seconds);

    Ref<Box> current_;  // the row of the floor to win next, or the top
    RequestSender ask_{this};
};

}  // namespace talvenor
