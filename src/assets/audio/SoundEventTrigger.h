#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

/// Plays a sound when its object is pressed. Buttons without this component play the usual sound.
class SoundEventTrigger : public Component, public PressHandler {
public:
    std::string OnClickSFX = "sfx_button_click";

    void OnPointerDown(const PointerEvent& event) override;
};

}  // namespace talvenor
