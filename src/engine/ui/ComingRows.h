#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Box;

/// Lets the children of its object appear one after another, from the top of the screen down. This only
/// changes how they are drawn: from the first frame on, they are in their places and take touches.
class ComingRows final : public Component {
public:
    /// Returns the alpha of a row; 1 once it has appeared.
    float ShareOf(const Box& row) const;

    void OnEnabled() override;

private:
    double begin_ = 0;  // when it appeared
};

}  // namespace talvenor
