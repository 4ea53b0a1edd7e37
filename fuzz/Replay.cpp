#include "battle/replay/Recording.h"
#include "battle/replay/ReplayPackets.h"

using namespace talvenor;

namespace {

template <class... Packets>
void ReadAs(Recording::Packet packet) {
    ((void)FromMessagePack<Packets>(packet), ...);
}

}  // namespace

/// Reads replays, which players get from each other. tests/battle/replay plays damaged ones in battles.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::optional<Recording> replay = Recording::Read({data, size});
    if (!replay) return 0;
    for (size_t i = 0; i < replay->Size(); ++i)
        ReadAs<ReplayCommonPacket, ReplayIntPacket, ReplayFloatPacket, ReplayVector3Packet,
               ResetHPChangedPacket, ReplayAnimationStatePacket, ReplayMaterialChangePacket,
               ReplaySFX3DAttackPacket, ReplaySetHeroActivePacket, ReplaySpawnEffectPacket,
               ReplaySpawnProjectilePacket, ReplaySpawnHeroPacket, ReplayStatusEffectPacket>((*replay)[i]);
    return 0;
}
