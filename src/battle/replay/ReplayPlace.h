#pragma once

#include <cstdint>
#include <span>

#include "battle/replay/ReplayType.h"
#include "engine/math/Vector.h"

namespace talvenor {

class Recording;
class Transform;

/// Records how an object moves, turns and grows, and plays it back.
class ReplayPlace {
public:
    bool recordsRotation = true, recordsScale = true;

    void Forget() { isKnown_ = false; }
    void Record(Recording& recording, uint8_t id, const Transform& transform);
    /// Plays a packet. Returns false if it isn't about position, rotation or scale.
    static bool Play(ReplayType type, std::span<const uint8_t> packet, Transform& transform);

private:
    bool isKnown_ = false;
    Vector3 position_{0}, rotation_{0}, scale_{0};
};

}  // namespace talvenor
