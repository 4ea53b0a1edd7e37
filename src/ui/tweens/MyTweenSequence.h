#pragma once

#include "engine/describe/Enum.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/values/List.h"

namespace talvenor {

ENUM(TweenType, int, Position, LocalPosition, ScaleX, ScaleY, ScaleZ, Rotation)
/// When a step starts: after the ones before it, or together with the last of them.
ENUM(AddType, int, Append, Join)

/// Plays a list of movements that a designer has made. Stop() puts the object back in its place.
class MyTweenSequence : public Component {
public:
    struct TweenData {
        TweenType type{};
        AddType addType{};
        Vector3 value{0};
        float duration = 0, delay = 0;
    };

    int loop = 0;  // -1 never ends
    bool playOnStart = false, playOnEnable = false;
    float delay = 0;
    List<TweenData> tweens = kEmpty;

    void Play();
    void Stop();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override { Stop(); }

private:
    Tween Make(const TweenData& data);

    Vector3 oriPos_{0}, oriScale_{1}, oriRot_{0};
    Tween sq_;
    bool hasPlayed_ = false;
};

}  // namespace talvenor
