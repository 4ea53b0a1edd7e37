#pragma once

#include <array>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Box;
enum class CurrencyType : int;

/// Gold or hero experience that a beaten enemy of the idle scene drops: it hops twice, lies there for a
/// moment, and flies to the chest.
class CurrencyDropAnimation : public Component {
public:
    /// Makes a drop as a child of `container`. Returns null for currencies that enemies don't drop.
    static Ref<CurrencyDropAnimation> Spawn(CurrencyType type, const Ref<SceneObject>& container);

    float speedDrop = 2;    // hops per second
    float speedMove = 1;    // how fast it flies to the chest
    float speedRotate = 1;  // degrees a step
    float duration = 2;     // seconds until it flies

    void SetStartPos(Vector3 world);
    void SetDestination(const Ref<Box>& chest);
    /// Starts to hop on a new random path.
    void ResetWithRandomCurve();
    void Despawn();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    using Path = std::array<Vector2, 4>;  // the control points of a curve
    void DoUpdate(float step);
    void Hop(float step);
    Box& Place() const;

    Path p1_{}, p2_{};
    Vector2 start_{0}, desPointToMoveBeforeDespawn_{0};
    float t_ = 0, t2_ = 0, curDuration_ = 0;
    int dirDrop_ = 1;  // 1: to the right; -1: to the left
    bool changedPath_ = false;
};

}  // namespace talvenor
