#pragma once

#include <string_view>

#include "battle/replay/IReplayObject.h"
#include "battle/replay/ReplayPlace.h"
#include "engine/time/Routine.h"

namespace talvenor {

class AIController;

/// Records and plays what one unit does.
class UnitReplay : public IReplayObject {
public:
    explicit UnitReplay(AIController& unit) : unit_(unit) {}
    UnitReplay(const UnitReplay&) = delete;

    /// Records which unit it is, so that a replay can put it on the board. `summonPrefab` names a model of
    /// its own.
    void RecordSpawn(Recording& recording, std::string_view summonPrefab);

    Ref<SceneObject> GetSceneObject() override;
    void OnBecameVisible(Recording& recording) override;
    void OnReplaySerialize(Recording& recording) override;
    void OnReplayDeserialize(ReplayType type, std::span<const uint8_t> packet) override;
    void OnPreparePlayback() override;
    /// Shows the unit again, alive, or hides its figure while the replay goes on.
    void SetActive(bool isActive);

private:
    /// What was recorded last.
    struct RecordedState {
        ReplayPlace place;
        int hp = 0, maxHP = 0, fury = 0;
        bool isDead = false, isActive = true;
        int bossDamage = 0, bossEnrage = 0;
        float bossShare = 0;
    };

    void RecordActive(Recording& recording, bool isActive);
    void SerializeLife(Recording& recording);
    void SerializeBoss(Recording& recording);
    void PlayHp(float share, int damage);
    void PlayDeath();
    void PlayMaterial(std::string_view name, bool isRemoved);

    AIController& unit_;
    RecordedState lastRecorded_;
    RoutineHandle vanishing_;
};

}  // namespace talvenor
