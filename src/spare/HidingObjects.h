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

/// Hides its object, which only an iPhone would show.
struct ActiveOniOS : Component {
    void OnFirstFrame() override { Owner().SetActive(false); }
};

/// Hides its object at the next touch, wherever that is.
class UIHideOnTouchComp : public Component {
public:
    void OnEnabled() override;

private:
    void OnTouch();
};

}  // namespace talvenor
