#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace talvenor {

class Image;

/// One of the three chests of a trail's floor: closed, shining once it is earned, and empty.
class AscensionChest : public Component {
public:
    Ref<Image> imgChest;
    Ref<SceneObject> imgReady, imgClaimed;
    std::function<void()> OnTap;

    /// `reward` is an AscensionReward::typeReward of a floor of the player's trail.
    void Show(int floor, int reward);
    void OnClick() {
        if (OnTap) OnTap();
    }
    /// "chest_silver", with `suffix` for its other looks.
    static const char* PictureOf(int reward);
};

}  // namespace talvenor
