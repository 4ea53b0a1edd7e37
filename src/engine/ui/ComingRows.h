#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Box;

/// What stands directly below its object comes in from the top of the screen to the bottom whenever it
/// appears. Only the eye sees that: everything is in its place and takes touches from the first frame on.
class ComingRows final : public Component {
public:
    /// How much of a row is there by now, 0 to 1.
    float ShareOf(const Box& row) const;

    void OnEnabled() override;

private:
    double begin_ = 0;  // when it appeared
};

}  // namespace talvenor
