#pragma once

#include "battle/replay/IReplayObject.h"
#include "engine/math/Vector.h"

namespace talvenor {

struct ReplaySpawnHeroPacket;

/// Takes part in replays for the battle itself. Its packets tell, for example, which units and effects are
/// new, how much time is left, and when the battle ends.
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
    static void SpawnPuppet(uint8_t id, std::string_view name);

    int lastCountdown_ = 0;
    int unitsMade_ = 0;
};

}  // namespace talvenor
