#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

/// The sound that its object makes when it is pressed. Buttons without this component make the usual sound.
class SoundEventTrigger : public Component, public PressHandler {
public:
    std::string OnClickSFX = "sfx_button_click";

    void OnPointerDown(const PointerEvent& event) override;
};

}  // namespace talvenor
