#pragma once

#include "engine/core/Event.h"
#include "engine/math/Vector.h"

namespace talvenor {

class SceneObject;

/// How one projectile moves. Its owner asks for the next place once a step, until the trajectory has
/// completed. A trajectory knows no units: it only follows scene objects, as long as they exist.
class KTrajectory : public Object {
public:
    Vector3 m_Begin{0}, m_End{0};
    Event<void()> ActionCompleted;
    Event<void(KTrajectory&)> TrajectoryCompleted;

    KTrajectory(Vector3 begin, Vector3 end) : m_Begin(begin), m_End(end), m_Current(begin) {}

    virtual Vector3 Calculate(float deltaTime) = 0;
    /// Returns the point that the projectile faces.
    virtual Vector3 PointLookAt(float) const { return m_End; }
    virtual Vector3 GetDirection() const { return Normalized(m_End - m_Current); }
    Vector3 Current() const { return m_Current; }
    float Progress() const { return m_Progress; }
    bool IsCompleted() const { return m_Progress >= 1; }
    /// Ends the flight now, at its end point. The events of its end are raised twice, or once if it had
    /// already ended.
    void ForceCompleted();

protected:
    void SetProgress(float progress);
    Vector3 m_Current;

private:
    void Announce();
    float m_Progress = 0;
    bool JustCompleted = false;
};

/// Flies straight to its end, at an even speed.
class LinearTrajectory : public KTrajectory {
public:
    LinearTrajectory(Vector3 begin, Vector3 end, float speed);
    Vector3 Calculate(float deltaTime) override;

private:
    float duration_, time_ = 0;
};

/// Flies towards a point at a given speed, and is aimed anew at every step. Ends at the point, unless a
/// subclass does something else there.
class AimedTrajectory : public KTrajectory {
public:
    AimedTrajectory(Vector3 begin, Vector3 end, float speed, float collisionDistance)
        : KTrajectory(begin, end), Speed(speed), CollisionDistance(collisionDistance) {}
    Vector3 Calculate(float deltaTime) override;

protected:
    virtual void Prevcalculate() { heading_ = GetDirection(); }
    virtual void DoWhenReach();
    void Completed() { SetProgress(1); }

    float Speed, CollisionDistance;
    float FactorRotate = 0;
    Vector3 heading_{0};
};

/// Flies after a moving object. A larger `factorRotate` makes it turn more slowly. If the target is gone, it
/// flies on to where the target was last.
class FollowTrajectory : public AimedTrajectory {
public:
    FollowTrajectory(Vector3 begin, const Ref<SceneObject>& target, float speed, float collisionDistance,
                     float factorRotate);

protected:
    void Prevcalculate() override;
    Ref<SceneObject> Target;
};

/// Flies after a target, and then back to its owner.
class SwingBackTracjectory : public FollowTrajectory {
public:
    Event<void()> OnTurn;  // it turns back to its owner

    SwingBackTracjectory(const Ref<SceneObject>& owner, const Ref<SceneObject>& target, float speed,
                         float collisionDistance);

protected:
    void DoWhenReach() override;

private:
    Ref<SceneObject> owner_;
    bool IsHitted = false;
};

/// Flies to a point, pauses there, and flies back to its owner.
class SwingBackNotFollowUnit : public AimedTrajectory {
public:
    bool IsBack = false;
    float DelayWhenReach = 0.75f;
    Event<void()> callbackWhenReachPoint;  // the pause has run out

    explicit SwingBackNotFollowUnit(const Ref<SceneObject>& owner = nullptr, Vector3 end = kOrigin,
                                    float speed = 0, float collisionDistance = 0);
    Vector3 Calculate(float deltaTime) override;

protected:
    void Prevcalculate() override;
    void DoWhenReach() override;

    Ref<SceneObject> Owner;
    float currentTimeDelay = 0;
};

/// Waits at the far point until it is told to come back, and only ends when it is told to.
class ConditionalSwingbackTracjectory : public SwingBackNotFollowUnit {
public:
    using SwingBackNotFollowUnit::SwingBackNotFollowUnit;
    void SwingbackOnCall();
    void CompleteOnCall() { Completed(); }

protected:
    void DoWhenReach() override;

private:
    bool firstReach = true;
};

/// An arc to a point, or to a target that it follows. If the target is gone, the arc ends where the
/// projectile is.
class ParabolTrajectory : public KTrajectory {
public:
    ParabolTrajectory(Vector3 begin, Vector3 end, float height);
    ParabolTrajectory(Vector3 begin, const Ref<SceneObject>& target, float height);
    Vector3 Calculate(float deltaTime) override;
    Vector3 PointLookAt(float deltaTime) const override;
    /// Flies on to another target.
    void Redirect(const Ref<SceneObject>& target);
    /// Returns the initial velocity of an arc that rises to a height above its end, and comes down there.
    static Vector3 GetParabolaInitVelocity(Vector3 from, Vector3 to, float gravity, float heightOff,
                                           float rangeOff);

protected:
    static constexpr float kGravity = -9.8f;
    /// Aims the arc at the target. Returns false if the target is gone.
    bool Aim(float step);
    void SetUp(Vector3 begin, const Ref<SceneObject>& target, float height);
    /// Flies for one step.
    virtual void Fly(float step);
    void Move(float step);
    void LandWhenThere();
    virtual void Land() { SetProgress(1); }

    Ref<SceneObject> Target;
    float m_Height;
    bool IsToPoint;
    Vector3 velocity_{0};

private:
    bool IsFallingBehind(Vector3 target);
    bool isFallingBehind_ = false;
    float gap_ = 1e9f;  // distance to a moving target, on the ground
};

/// Raises `callback_` near its highest point.
class RebounceParabolTrajectory : public ParabolTrajectory {
public:
    using ParabolTrajectory::ParabolTrajectory;
    Event<void(KTrajectory&)> callback_;

private:
    void Fly(float step) override;
    bool IsReachedMaxHeigh = false;
};

/// Rests where it lands until it gets another target. Only its owner ends it.
class MultiTargetParabolTrajectory : public ParabolTrajectory {
public:
    using ParabolTrajectory::ParabolTrajectory;
    Vector3 Calculate(float deltaTime) override;
    void SetNewTarget(const Ref<SceneObject>& target);
    bool IsPaused() const { return isPause; }

protected:
    void Land() override { isPause = true; }

private:
    bool isPause = false;
};

}  // namespace talvenor
