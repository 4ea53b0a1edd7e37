#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

/// Lies over a screen until the player taps beside its card, on its cross, or the back key. Panels that do
/// more derive from it.
class OverPanel : public Component {
public:
    void Open();
    void Hide();
};

/// For the card of such a panel: whoever misses a button on it doesn't want to leave.
class KeepsTaps : public Component, public PressHandler {};

}  // namespace talvenor
