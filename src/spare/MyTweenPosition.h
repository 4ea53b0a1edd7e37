#pragma once

#include "engine/core/Event.h"
#include "engine/describe/Enum.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/values/List.h"

namespace talvenor {

/// The axis that is scaled while something moves.
ENUM(XYZ, int, none, x, y, z)

/// Moves its object from one place to another, or through a list of places.
class MyTweenPosition : public Component {
public:
    XYZ scale = XYZ::none;
    float scaleFrom = 0, scaleTo = 0;
    float delay = 0;
    Vector3 from{0}, to{0};
    float duration = 0;
    int loop = 0;                      // -1 never ends
    List<Vector3> sequances = kEmpty;  // if there are any, Play goes through these places once
    bool pingPong = false;
    bool playOnAwake = false;
    bool isLocalTransform = false;
    float multiper = 1;  // Play multiplies the places that it goes to by this
    Event<void()> onFinish;

    void Play();
    /// Plays the movement, the scaling and, with pingPong, the way back as one sequence, which is repeated as
    /// a whole.
    void PlayAsOne();
    /// Plays the movement from the end to the start.
    void Rewind();
    void Stop();

    void OnFirstFrame() override;

private:
    void SetPosition(Vector3 place);
    Tween MoveTo(Vector3 place);
    Tween ScaleTo(float end);
    void ScaleFrom(float start);

    Vector3 oriPos_{0};
};

}  // namespace talvenor
