#pragma once

#include <array>

#include "battle/replay/IReplayObject.h"

namespace talvenor {

class AIController;

/// Records and plays the states of units that can be seen, such as stuns and roots.
class StatusCompManager : public IReplayObject {
public:
    Ref<SceneObject> GetSceneObject() override;
    void OnBecameVisible(Recording&) override { lastRecorded_ = {}; }
    void OnReplaySerialize(Recording& recording) override;
    void OnPlayStep() override;
    void OnReplayDeserialize(ReplayType type, std::span<const uint8_t> packet) override;

    static constexpr int kKinds = 17, kSlots = 7;

private:
    using Seconds = std::array<float, kKinds>;

    void Record(Recording& recording, AIController& unit, Seconds& told);

    // The seconds for which a replay still shows each state, by side and slot.
    std::array<std::array<Seconds, kSlots>, 2> lastRecorded_{};
};

}  // namespace talvenor
