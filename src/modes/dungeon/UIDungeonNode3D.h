#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/time/Routine.h"

namespace talvenor {

class Camera;
class CharacterAnimatorController;
class MapTap;
class UIDungeonNodeComp;
struct PFDungeonNode;
struct ResetParam;

/// The map of a dungeon floor: a way with ten steps and up to two places at each, a hero who walks along, and
/// at the end a chest and a gate. It stands in the world, on a layer of its own:
/// content/handmade/Maps/24_DungeonTrial.json.
class UIDungeonNode3D : public Component {
public:
    Ref<Camera> dungeonCamera;
    Ref<SceneObject> step, wayside;  // templates that are copied along the way
    Ref<SceneObject> modelHolder, cloudContent;
    Ref<MapTap> chest, door;
    Ref<SceneObject> openDoor;  // what is seen through the open door
    float stepLength = 7;
    Vector2 posStartEnd{0};  // how far along the way the camera stands at its beginning and end

    /// If true, the hero and the camera are put in place without an animation.
    bool FirstLoadNode = false;

    void LoadNode(const std::shared_ptr<PFDungeonNode>& node, bool isWinBattle, bool firstLoadNode);
    /// Shows the end of the floor, behind the boss. The gate stays closed until the chest is opened.
    void ShowEnd(const std::shared_ptr<PFDungeonNode>& node, bool hasChest, bool hasGate);
    void ShowModel(bool isShown);
    /// Lets the map react to taps and drags, or ignore them.
    void SetTouchable(bool isTouchable);

    // What the player can do at the end of a floor. Taps are ignored while an answer is awaited.
    void OnClickedChangeNextFloor();
    void OnClickedClaimRewardEndFloor();

    void OnCreated() override;
    void OnEnabled() override;

private:
    using Node = std::shared_ptr<PFDungeonNode>;

    Ref<UIDungeonNodeComp> PlaceAt(int number, bool isLeft) const;
    void HidePlacesBut(int number);
    void SetCameraModel(int number);
    void SetCloudVFX(int number);
    void OpenGate(bool isOpen, bool isSeen);
    void LeaveChest(bool isLast);
    Vector3 HeroPositionAt(int number) const;
    void LoadModel();
    Routine Walk(Vector3 target, float seconds, float cheer);
    void OnResetGame(const ResetParam& battle);
    void OnChooseNode(const Node& node, bool isLeft);
    void OnPurchased(int place);

    Node nextNode_;
    std::vector<Ref<SceneObject>> listNodes_;  // by the number of the step
    std::vector<float> cloudPlaces_;
    Ref<CharacterAnimatorController> modelAnim_;
    RoutineHandle walk_;
    bool isTouchable_ = true;
    bool isWinBattle_ = false;  // the hero cheers before he goes on
    bool hasLost_ = false;
};

}  // namespace talvenor
