#pragma once

#include "engine/ui/Selectable.h"

namespace talvenor {

class Button final : public Selectable, public SelectHandler {
public:
    Event<void()> onClick;

    /// What a tap does, also while the player can't use it.
    void Click();

    void OnPointerClick(const PointerEvent&) override;
    void OnSubmit() override;
};

}  // namespace talvenor
