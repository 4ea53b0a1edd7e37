#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace talvenor {

class Image;

/// A chest on a floor of the trail: closed, shining when it is earned, or empty.
class AscensionChest : public Component {
public:
    Ref<Image> imgChest;
    Ref<SceneObject> imgReady, imgClaimed;
    std::function<void()> OnTap;

    /// Shows a chest on a floor of the player's trail. `reward` is its AscensionReward::typeReward.
    void Show(int floor, int reward);
    void OnClick() {
        if (OnTap) OnTap();
    }
    /// Returns the picture of a chest that isn't empty, such as "chest_silver".
    static const char* PictureOf(int reward);
};

}  // namespace talvenor
