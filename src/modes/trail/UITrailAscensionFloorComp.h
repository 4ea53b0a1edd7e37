#pragma once

#include "engine/scene/Component.h"
#include "items/Claim.h"

namespace talvenor {

class Button;
class DoorGuard;
class GroupAlpha;
class Label;
class PopupTrailAscension;
struct AscensionReward;

/// A floor of the trail: its strongest enemy, its chests, and the way into the battle. The row above the last
/// floor holds the ultimate rewards.
class UITrailAscensionFloorComp : public Component {
public:
    Ref<SceneObject> uiChallenge, uiChest;  // a floor, or the top
    Ref<Label> txtFloor;
    Ref<DoorGuard> boss_holder;
    Ref<SceneObject> rewardContent;
    Ref<Button> btnChallenge, btnHelp;
    Ref<Button> btnAgain;      // on won floors
    Ref<SceneObject> imgGate;  // the bars before the door
    Ref<GroupAlpha> imgShade;  // over what can't be reached yet

    Ref<PopupTrailAscension> screen;

    void ShowTop();
    void LoadUI(int floorToShow, bool isJustUnlocked);
    int Floor() const { return floor_; }  // 0: the top

    void OnClickedChallenge();
    void OnClickedHelp();
    void OnClickedChest();

private:
    void ShowDoor(bool isJustUnlocked);
    void ShowChests();
    void OnClaimFloorReward(int reward);

    int floor_ = 0;
    Claim claim_{this};
};

}  // namespace talvenor
