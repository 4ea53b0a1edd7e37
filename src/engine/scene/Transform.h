#pragma once

#include "engine/math/Vector.h"

namespace talvenor {

class SceneObject;

/// Where a scene object stands: relative to its parent, and from that in the world.
class Transform {
public:
    SceneObject& Owner() const { return owner_; }

    Vector3 LocalPosition() const { return position_; }
    Quaternion LocalRotation() const {
        if (pendingTurns_) ApplyPendingTurns();
        return rotation_;
    }
    Vector3 LocalScale() const { return scale_; }
    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalScale(Vector3 scale);

    Vector3 Position() const { return isWorldKnown_ ? world_.position : InWorld().position; }
    Quaternion Rotation() const;
    /// Returns the product of the scales up to the root.
    Vector3 Scale() const;
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    void SetScale(Vector3 scale);

    Vector3 EulerAngles() const { return ToEuler(Rotation()); }
    Vector3 LocalEulerAngles() const { return ToEuler(LocalRotation()); }
    void SetEulerAngles(Vector3 degrees) { SetRotation(FromEuler(degrees)); }
    void SetLocalEulerAngles(Vector3 degrees) { SetLocalRotation(FromEuler(degrees)); }

    Vector3 Forward() const { return Rotate(Rotation(), kForward); }
    Vector3 Right() const { return Rotate(Rotation(), kRight); }
    Vector3 Up() const { return Rotate(Rotation(), kUp); }
    /// Rotates by a fraction of the way to another rotation. Without a parent, this is only calculated when
    /// something needs the result.
    void TurnTowards(Quaternion rotation, float share);
    /// Repeats the last TurnTowards. Returns false, and does nothing, if it can't, for example because the
    /// rotation has been read since.
    bool RepeatTurn() { return pendingTurns_ && ++pendingTurns_; }
    /// Turns to face a point; stays as it is when it stands on that point.
    void LookAt(Vector3 point, Vector3 up = kUp);

    /// Sets a counter that rises whenever the position is set, for code that caches what depends on it.
    void SetMoveCounter(uint32_t* counter) { moveCounter_ = counter; }

    /// Convert a point from this object's space to the world, and back.
    Vector3 ToWorld(Vector3 local) const;
    Vector3 ToLocal(Vector3 world) const;

private:
    friend class SceneObject;
    struct World {
        Vector3 position;
        Quaternion rotation;
        Vector3 scale;
    };
    explicit Transform(SceneObject& owner) : owner_(owner) {}
    const World& InWorld() const;
    /// Returns true if places relative to it are the same as in the world.
    bool IsIdentity() const;
    void ApplyPendingTurns() const;
    void Moved();  // marks the cached world place of this object and all below it as outdated
    void OnParentMoved();

    SceneObject& owner_;
    Vector3 position_{0};
    mutable Quaternion rotation_ = kNoRotation;
    Vector3 scale_{1};
    mutable World world_{};
    mutable bool isWorldKnown_ = false, isIdentity_ = false;
    mutable int pendingTurns_ = 0;  // steps of a turn that are not computed yet
    float turnShare_ = 0;
    uint32_t* moveCounter_ = nullptr;
    Quaternion turnTo_ = kNoRotation;
};

}  // namespace talvenor
