#pragma once

#include "battle/replay/IReplayObject.h"
#include "engine/math/Vector.h"

namespace talvenor {

struct ReplaySpawnHeroPacket;

/// Records and plays what belongs to the battle itself: new units, effects and projectiles, the time that is
/// left, the sounds of attacks, and the end.
class BattleReplay : public IReplayObject {
public:
    Ref<SceneObject> GetSceneObject() override;
    void OnBecameVisible(Recording&) override { lastCountdown_ = 0; }
    void OnReplaySerialize(Recording& recording) override;
    void OnPreparePlayback() override { unitsMade_ = 0; }
    void OnReplayDeserialize(ReplayType type, std::span<const uint8_t> packet) override;

    /// Removes the replay's effects and projectiles.
    static void ClearPuppets();

private:
    void SpawnHero(const ReplaySpawnHeroPacket& packet);
    static void SpawnPuppet(uint8_t id, std::string_view name, Vector3 place);

    int lastCountdown_ = 0;
    int unitsMade_ = 0;
};

}  // namespace talvenor
