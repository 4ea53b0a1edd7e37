#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

/// How its object sounds as soon as it is pressed. Buttons without one make the usual sound.
class SoundEventTrigger : public Component, public PressHandler {
public:
    std::string OnClickSFX = "sfx_button_click";

    void OnPointerDown(const PointerEvent& event) override;
};

}  // namespace talvenor
