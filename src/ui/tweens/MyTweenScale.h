#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"

namespace talvenor {

/// Grows or shrinks its object, which appears when that begins.
class MyTweenScale : public Component {
public:
    float from = 0, to = 0;
    float duration = 0;
    bool isPingPong = false;
    Ease ease = Ease::OutQuad;  // only used with isPingPong
    int numLoop = 0;            // -1 never ends
    bool playOnAwake = false;
    float DelayTime = 0;
    bool isUnscaled = false;  // goes on while the game pauses

    void Play(std::function<void()> callback = {});
    /// Starts the movement. Calls back after `duration` and `delayAtCallback` together, however often the
    /// movement repeats.
    void Play(float delayAtCallback, std::function<void()> callback);
    void Stop();

    void OnFirstFrame() override;
};

}  // namespace talvenor
