#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

/// Makes a sound as soon as its object is pressed.
class SoundEventTrigger : public Component, public PressHandler {
public:
    std::string OnClickSFX = "sfx_button_click";

    void OnPointerDown(const PointerEvent& event) override;
};

}  // namespace talvenor
