#pragma once

#include <memory>
#include <string_view>

#include "battle/replay/IReplayObject.h"
#include "battle/replay/ReplayPlace.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Records an effect or a projectile, and moves its copy in a replay.
class ReplayTransformBehaviour : public Component, public IReplayObject {
public:
    std::weak_ptr<const Recording> recording;  // the recording in which it has its id
    ReplayPlace place;

    void RecordSpawn(Recording& recording, std::string_view name);

    Ref<SceneObject> GetSceneObject() override { return &Owner(); }
    void OnBecameVisible(Recording&) override { place.Forget(); }
    void OnReplaySerialize(Recording& recording) override;
    void OnReplayDeserialize(ReplayType type, std::span<const uint8_t> packet) override;
};

}  // namespace talvenor
