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

    /// Returns the object that is seen. While it is hidden or gone, OnReplaySerialize isn't called.
    virtual Ref<SceneObject> GetSceneObject() = 0;
    uint8_t GetReplayId() const { return replayId_; }
    void SetReplayId(uint8_t id) { replayId_ = id; }

    /// Called whenever the object comes into sight, before OnReplaySerialize.
    virtual void OnBecameVisible(Recording&) {}
    /// Called in each step in which the object is seen. Adds packets for what has changed.
    virtual void OnReplaySerialize(Recording& recording) = 0;

    /// Prepares the object for a replay. From here on, it does only what the replay says.
    virtual void OnPreparePlayback() {}
    /// Called when a step of the replay begins.
    virtual void OnPlayStep() {}
    /// Does what a packet says. Packets may come from other players, so a packet that makes no sense has to
    /// throw or change nothing.
    virtual void OnReplayDeserialize(ReplayType type, std::span<const uint8_t> packet) = 0;

private:
    uint8_t replayId_ = 0;
};

}  // namespace talvenor
