#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;

/// A chest with a reward. While the player can open it, it has a red dot and shakes now and then.
class RewardChest : public Component {
public:
    enum State { STATE_LOCK, STATE_UNLOCK, STATE_OPENED };

    Ref<Image> ChestIcon;
    Ref<SceneObject> imgNotice;

    void ShowState(State state);
    /// Makes it more precious the later it comes among others: the last one is golden.
    void ShowPlace(int place, size_t count);
    bool CanOpen() const { return state_ == STATE_UNLOCK; }

    void OnCreated() override;

private:
    State state_ = STATE_LOCK;
    float worth_ = 0;  // from 0 to 1
};

}  // namespace talvenor
