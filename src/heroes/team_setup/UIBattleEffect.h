#pragma once

#include <functional>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/time/Tween.h"

namespace talvenor {

/// While a team is set up, a light flies from a hero on the board to what the team gains by it. The effects
/// are children that serve again and again; what finds none free isn't shown.
class UIBattleEffect : public Component {
public:
    Ref<SceneObject> buffFlyEffects, buffHits;
    Ref<SceneObject> goldEffect, goldHit, goldMovePos;  // a coin, and where it flies to
    float goldFlyTime = 0.5f, buffFlyTime = 0.6f;       // seconds

    /// From a place in the world to one on the screen.
    void ShowBuffEffect(Vector3 worldPos, Vector3 posDes);
    void ShowBuffHitEff(Vector3 pos);
    /// A second one takes the first one's place, whose callback never comes.
    void ShowGoldEffect(std::function<void()> callback = {});

private:
    Tween goldSq_;
};

}  // namespace talvenor
