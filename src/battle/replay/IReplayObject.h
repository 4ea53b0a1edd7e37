#pragma once

#include <cstdint>
#include <span>

#include "battle/replay/ReplayType.h"
#include "engine/core/Ref.h"

namespace talvenor {

class Recording;
class SceneObject;

/// Something that takes part in a replay: it records what it does in a battle, and does it again later.
class IReplayObject {
public:
    virtual ~IReplayObject() = default;

    /// The object that is seen. While that is hidden or gone, nothing is recorded.
    virtual Ref<SceneObject> GetSceneObject() = 0;
    uint8_t GetReplayId() const { return replayId_; }
    void SetReplayId(uint8_t id) { replayId_ = id; }

    /// Called when it comes into sight, also when it does so again: all of its state has to be recorded anew.
    virtual void OnSeen(Recording&) {}
    /// Once a step: adds a packet for everything that has changed.
    virtual void OnReplaySerialize(Recording& recording) = 0;

    /// Called before a replay. From here on it does only what the replay says.
    virtual void OnPreparePlayback() {}
    /// Called when a step of the replay begins.
    virtual void OnPlayStep() {}
    /// Does what a packet says. It may come from anywhere: one that makes no sense throws or changes nothing.
    virtual void OnReplayDeserialize(ReplayType type, std::span<const uint8_t> packet) = 0;

private:
    uint8_t replayId_ = 0;
};

}  // namespace talvenor
