#pragma once

#include "engine/ui/Selectable.h"

namespace talvenor {

class Button final : public Selectable, public SelectHandler {
public:
    Event<void()> onClick;

    /// Calls the operations and handlers of a tap, even if the player can't use the button now.
    void Click();

    void OnPointerClick(const PointerEvent&) override;
    void OnSubmit() override;
};

}  // namespace talvenor
