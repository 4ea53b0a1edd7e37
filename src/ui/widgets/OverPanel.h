#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

/// A panel over a screen. The back key closes it, and so does a tap beside its card. Panels that do more
/// derive from it.
class OverPanel : public Component {
public:
    void Open();
    void Hide();
};

/// Add this component to the card of such a panel, so that a tap that misses a button doesn't close the
/// panel.
class KeepsTaps : public Component, public PressHandler {};

}  // namespace talvenor
