#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class DoorGuard;
class FriendsHere;
class GroupAlpha;
class Image;
class ItemGrid;
class Label;
enum class TowerRace : int;
struct ConfigTowerRecord;

/// A floor of a tower. Until the player has won it, it shows the strongest enemy behind its door.
class UITowerLevelComp : public Component {
public:
    enum class Status { Locked, Current, Passed };

    Ref<Label> txtFloor, txtPowerRating;
    Ref<ItemGrid> itemContent;
    Ref<DoorGuard> boss_holder;
    Ref<Image> imgBackground, imgGem;
    Ref<SceneObject> imgGate;  // the bars before the door
    Ref<SceneObject> img_headstone, imgGround, img_victory;
    Ref<GroupAlpha> imgShade;       // over what can't be reached yet
    Ref<GroupAlpha> pnlChallenge;   // the rewards and the way into the battle
    Ref<FriendsHere> friendAvatar;  // a friend at this floor; a tap lists them all

    Status status{};
    TowerRace towerType{};
    const ConfigTowerRecord* conf = nullptr;

    void SetUp(const ConfigTowerRecord& floor, TowerRace tower, Status status);

    // How it looks. TriggerChallenge and TriggerUnlock are animated.

    void PlayLockAnim() { Show(1, 1, 0); }
    void PlayChallengeAnim() { Show(0, 0, 0); }
    void PlayUnlockAnim() { PlayChallengeAnim(); }
    void TriggerLock() { PlayLockAnim(); }
    void TriggerChallenge();
    void TriggerUnlock();

    void OnClickedBattle();

private:
    void SetupByConfig();
    void Show(float shade, float bars, float seconds);
};

}  // namespace talvenor
