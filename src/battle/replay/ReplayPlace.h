#pragma once

#include <cstdint>
#include <span>

#include "battle/replay/ReplayType.h"
#include "engine/math/Vector.h"

namespace talvenor {

class Recording;
class Transform;

/// Where something is, how it is turned and how large it is: a recording gets what has changed.
class ReplayPlace {
public:
    bool rotates = true, grows = true;  // and somebody wants to see it

    void Forget() { isKnown_ = false; }
    void Tell(Recording& recording, uint8_t id, const Transform& transform);
    /// Answers whether the packet was of this kind.
    static bool Play(ReplayType type, std::span<const uint8_t> packet, Transform& transform);

private:
    bool isKnown_ = false;
    Vector3 position_{0}, rotation_{0}, scale_{0};
};

}  // namespace talvenor
