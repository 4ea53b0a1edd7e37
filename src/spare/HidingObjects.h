#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Hides its object some seconds after it was first seen.
class HideOnStart : public Component {
public:
    float delay = 0;

    void OnFirstFrame() override;
};

/// What only an iPhone shows is never seen here.
struct ActiveOniOS : Component {
    void OnFirstFrame() override { Owner().SetActive(false); }
};

/// Its object goes at the next touch, wherever that is.
class UIHideOnTouchComp : public Component {
public:
    void OnEnabled() override;

private:
    void OnTouch();
};

}  // namespace talvenor
