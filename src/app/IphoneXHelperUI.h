#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Keeps the contents of a screen clear of a notch at its upper edge, if the player has asked for that.
class IphoneXHelperUI : public Component {
public:
    float offsetTop = 75;

    void OnCreated() override;

private:
    void Apply(bool hasNotch) const;
};

}  // namespace talvenor
