#include "battle/replay/ReplayTransformBehaviour.h"

#include "battle/replay/Recording.h"
#include "battle/replay/ReplayPackets.h"
#include "battle/targeting/BaseProjectile.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

void ReplayTransformBehaviour::RecordSpawn(Recording& recording, std::string_view name) {
    if (Owner().Get<BaseProjectile>()) {
        ReplaySpawnProjectilePacket packet;
        packet.replayId = GetReplayId();
        packet.projectileName = name;
        return recording.Add(Recording::kBattle, ReplayType::SPAWN_PROJECTILE, packet);
    }
    ReplaySpawnEffectPacket packet;
    packet.replayId = GetReplayId();
    packet.fxName = name;
    packet.pos = GetTransform().Position();
    recording.Add(Recording::kBattle, ReplayType::SPAWN_EFFECT, packet);
}

void ReplayTransformBehaviour::OnReplaySerialize(Recording& recording) {
    place.Record(recording, GetReplayId(), GetTransform());
}

void ReplayTransformBehaviour::OnReplayDeserialize(ReplayType type, std::span<const uint8_t> packet) {
    if (type == ReplayType::DESPAWN_OBJECT) return Owner().SetActive(false);
    if (ReplayPlace::Play(type, packet, GetTransform())) Owner().SetActive(true);
}

}  // namespace talvenor
