#pragma once

#include <cstdint>
#include <span>

#include "battle/replay/ReplayType.h"
#include "engine/core/Ref.h"

namespace talvenor {

class Recording;
class SceneObject;

/// Whoever takes part in a replay: tells what it does while a battle is recorded, and does it again later.
class IReplayObject {
public:
    virtual ~IReplayObject() = default;

    /// What is seen of it. Nothing is asked of one that is hidden or gone.
    virtual Ref<SceneObject> GetSceneObject() = 0;
    uint8_t GetReplayId() const { return replayId_; }
    void SetReplayId(uint8_t id) { replayId_ = id; }

    /// It comes into sight, at first or again: all that it tells from here on is news.
    virtual void OnSeen(Recording&) {}
    /// Once a step: adds a packet for everything that has changed.
    virtual void OnReplaySerialize(Recording& recording) = 0;

    /// From here on it does only what the replay says.
    virtual void OnPreparePlayback() {}
    /// A step of the replay begins.
    virtual void OnPlayStep() {}
    /// Does what a packet says. It may come from anywhere: one that makes no sense throws or changes nothing.
    virtual void OnReplayDeserialize(ReplayType type, std::span<const uint8_t> packet) = 0;

private:
    uint8_t replayId_ = 0;
};

}  // namespace talvenor
