#include "battle/replay/ReplayPlace.h"

#include <cmath>

#include "battle/presentation/PlainEffect.h"
#include "battle/replay/ReadPacket.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayPackets.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace talvenor {

void ReplayPlace::Record(Recording& recording, uint8_t id, const Transform& transform) {
    constexpr float kCloser = 1e-5f;
    const auto tell = [&](ReplayType type, Vector3 now, Vector3& last) {
        if (isKnown_ && Length(now - last) < kCloser) return;
        last = now;
        ReplayVector3Packet packet;
        packet.vec3 = now;
        recording.Add(id, type, packet);
    };
    tell(ReplayType::POSITION, transform.Position(), position_);
    if (recordsRotation) tell(ReplayType::ROTATION, transform.EulerAngles(), rotation_);
    if (recordsScale) {
        // Replays don't know on which unit an effect is, only how large it was.
        const auto* effect = transform.Owner().Get<PlainEffect>();
        tell(ReplayType::SCALE, transform.Scale() * (effect ? effect->Enlargement() : 1), scale_);
    }
    isKnown_ = true;
}

bool ReplayPlace::Play(ReplayType type, std::span<const uint8_t> bytes, Transform& transform) {
    if (type != ReplayType::POSITION && type != ReplayType::ROTATION && type != ReplayType::SCALE)
        return false;
    ReadPacket<ReplayVector3Packet>(bytes, [&](const ReplayVector3Packet& packet) {
        constexpr float kFarthest = 1e4f;
        const Vector3 v = packet.vec3;
        const auto isSound = [](float x) { return std::isfinite(x) && std::abs(x) <= kFarthest; };
        if (!isSound(v.x) || !isSound(v.y) || !isSound(v.z)) return;
        if (type == ReplayType::POSITION) transform.SetPosition(v);
        if (type == ReplayType::ROTATION) transform.SetEulerAngles(v);
        if (type == ReplayType::SCALE) transform.SetLocalScale(v);
    });
    return true;
}

}  // namespace talvenor
