#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Lies over a screen until the player taps beside its card, on its cross, or the back key. Panels that do
/// more derive from it.
class OverPanel : public Component {
public:
    void Open();
    void Hide();
};

}  // namespace talvenor
