#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
class PopupWheelOfFortune;
struct ConfigWheelOfFortuneMilestoneRewardRecord;

/// A chest that the player can open with enough points from the fortune wheel.
class UIFWChestComp : public Component {
public:
    enum State { STATE_LOCK, STATE_UNLOCK, STATE_OPENED };

    Ref<Label> PointText;
    Ref<Image> ChestIcon;
    Ref<SceneObject> imgNotice;

    void LoadConfig(const ConfigWheelOfFortuneMilestoneRewardRecord& config, PopupWheelOfFortune& popup);
    State CurrentState() const { return currentState_; }
    void OnClicked();

private:
    void HandleCurrentState();

    const ConfigWheelOfFortuneMilestoneRewardRecord* config_ = nullptr;
    Ref<PopupWheelOfFortune> popup_;
    State currentState_ = STATE_LOCK;
};

}  // namespace talvenor
