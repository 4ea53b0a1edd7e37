#pragma once

#include <functional>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/time/Tween.h"

namespace talvenor {

/// While a team is set up, a light flies from a hero on the board to what the team gains by it. The lights
/// are reused children; when all are in use, no further one is shown.
class UIBattleEffect : public Component {
public:
    Ref<SceneObject> buffFlyEffects, buffHits;
    Ref<SceneObject> goldEffect, goldHit, goldMovePos;  // a coin, and where it flies to
    float goldFlyTime = 0.5f, buffFlyTime = 0.6f;       // seconds

    /// Lets a light fly from a place in the world to one on the screen.
    void ShowBuffEffect(Vector3 worldPos, Vector3 posDes);
    void ShowBuffHitEff(Vector3 pos);
    /// Lets a coin fly, and calls `callback` when it arrives. If another call comes before that, this one's
    /// callback is dropped.
    void ShowGoldEffect(std::function<void()> callback = {});

private:
    Tween goldSq_;
};

}  // namespace talvenor
