#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace talvenor {

class ParticleBurst;
enum class ItemRewardType : int;

/// Rewards that fly across the screen to where they are counted. Each one steers to its destination and tells
/// when it is there.
class CollectParticleController : public Component {
public:
    // What it stands for, for whoever hears of an arrival.
    ItemRewardType rewardType{};
    int Quantity = 0;

    int count = 30;          // of the first burst
    int burstAmount = 5;     // of the further ones,
    float burstRate = 0.1f;  // so many seconds apart
    float startSpeed = 900;  // units of the screen a second
    float rotateSpeed = 1;   // half turns a second, more with every second in the air
    Vector3 des{0};
    Ref<SceneObject> desObject;  // jumps at each arrival
    Ref<ParticleBurst> partSys;

    Event<void(CollectParticleController&)> OnCollideTarget;

    /// More fly for a larger amount: one for 1, and 20 at most.
    void Play(int num);
    void Play(Vector3 destination, int num) {
        des = destination;
        Play(num);
    }

    void OnLateFrame() override;

private:
    void Arrive();
};

}  // namespace talvenor
