#include "battle/targeting/Trajectory.h"

#include <algorithm>
#include <cmath>

#include "battle/values/SkillValues.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

Vector3 PlaceOf(const Ref<SceneObject>& object, Vector3 otherwise) {
    return object ? object->transform.Position() : otherwise;
}

}  // namespace

void KTrajectory::SetProgress(float progress) {
    m_Progress = progress;
    if (progress >= 1 && !JustCompleted) Announce();
}
void KTrajectory::Announce() {
    JustCompleted = true;
    ActionCompleted();
    TrajectoryCompleted(*this);
}

void KTrajectory::ForceCompleted() {
    SetProgress(1);
    m_Current = m_End;
    Announce();
}

LinearTrajectory::LinearTrajectory(Vector3 begin, Vector3 end, float speed)
    : KTrajectory(begin, end), duration_(Distance(begin, end) / speed) {}

Vector3 LinearTrajectory::Calculate(float deltaTime) {
    time_ += deltaTime;
    const float progress = duration_ > 0 ? std::min(time_ / duration_, 1.0f) : 1;
    m_Current = m_Begin + (m_End - m_Begin) * progress;
    SetProgress(progress);
    return m_Current;
}

// --- Towards a point

Vector3 AimedTrajectory::Calculate(float deltaTime) {
    Prevcalculate();
    if (IsCompleted()) return m_Current;
    // A projectile that can't turn tightly enough would circle its end point for ever. So it has arrived when
    // it is near.
    const float step = Speed * deltaTime, near = std::max(step * step, step * (1 + FactorRotate));
    m_Current = Distance(m_End, m_Current) <= near ? m_End : m_Current + heading_ * step;
    if (Distance(m_End, m_Current) <= CollisionDistance) DoWhenReach();
    return m_Current;
}
void AimedTrajectory::DoWhenReach() {
    m_Current = m_End;
    Completed();
}

FollowTrajectory::FollowTrajectory(Vector3 begin, const Ref<SceneObject>& target, float speed,
                                   float collisionDistance, float factorRotate)
    : AimedTrajectory(begin, PlaceOf(target, begin), speed, collisionDistance), Target(target) {
    FactorRotate = factorRotate;
}

void FollowTrajectory::Prevcalculate() {
    if (!Target) {
        heading_ = GetDirection();
        return;
    }
    m_End = Target->transform.Position();
    heading_ = Normalized(GetDirection() + heading_ * FactorRotate);
}

SwingBackTracjectory::SwingBackTracjectory(const Ref<SceneObject>& owner, const Ref<SceneObject>& target,
                                           float speed, float collisionDistance)
    : FollowTrajectory(owner->transform.Position(), target, speed, collisionDistance, 1), owner_(owner) {}

void SwingBackTracjectory::DoWhenReach() {
    if (IsHitted) return FollowTrajectory::DoWhenReach();
    IsHitted = true;
    Target = owner_;
    m_End = PlaceOf(owner_, m_End);
    OnTurn();
}

SwingBackNotFollowUnit::SwingBackNotFollowUnit(const Ref<SceneObject>& owner, Vector3 end, float speed,
                                               float collisionDistance)
    : AimedTrajectory(PlaceOf(owner, end), end, speed, collisionDistance), Owner(owner) {}

void SwingBackNotFollowUnit::Prevcalculate() {
    AimedTrajectory::Prevcalculate();
    if (IsBack) m_End = PlaceOf(Owner, m_End);
}

void SwingBackNotFollowUnit::DoWhenReach() {
    if (IsBack) return AimedTrajectory::DoWhenReach();
    m_End = PlaceOf(Owner, m_End);
    IsBack = true;
    currentTimeDelay = DelayWhenReach;
}

Vector3 SwingBackNotFollowUnit::Calculate(float deltaTime) {
    if (IsCompleted() || currentTimeDelay <= 0) return AimedTrajectory::Calculate(deltaTime);
    Prevcalculate();
    currentTimeDelay -= deltaTime;
    if (currentTimeDelay <= 0) callbackWhenReachPoint();
    return m_Current;
}

void ConditionalSwingbackTracjectory::DoWhenReach() {
    if (!firstReach) return;
    firstReach = false;
    m_End = PlaceOf(Owner, m_End);
    currentTimeDelay = TimerConstant::TIME_BATTLE;
}
void ConditionalSwingbackTracjectory::SwingbackOnCall() {
    IsBack = true;
    if (!Owner) return;
    currentTimeDelay = 0;
    m_End = Owner->transform.Position();
}

// --- Arcs

Vector3 ParabolTrajectory::GetParabolaInitVelocity(Vector3 from, Vector3 to, float gravity, float heightOff,
                                                   float rangeOff) {
    const Vector3 across{to.x - from.x, 0, to.z - from.z};
    const float top = std::max(to.y + heightOff, from.y);
    const float up = std::sqrt(std::max(0.0f, -2 * (top - from.y) / gravity));
    const float down = std::sqrt(std::max(0.0f, -2 * (top - to.y) / gravity));
    if (up + down <= 0) return across;
    const Vector3 way = Normalized(across) * ((Length(across) + rangeOff) / (up + down));
    return {way.x, std::sqrt(std::max(0.0f, -2 * gravity * (top - from.y))), way.z};
}

ParabolTrajectory::ParabolTrajectory(Vector3 begin, Vector3 end, float height)
    : KTrajectory(begin, end), m_Height(height), IsToPoint(true) {
    velocity_ = GetParabolaInitVelocity(begin, end, kGravity, height, 0);
}
ParabolTrajectory::ParabolTrajectory(Vector3 begin, const Ref<SceneObject>& target, float height)
    : KTrajectory(begin, begin), m_Height(height), IsToPoint(false) {
    SetUp(begin, target, height);
}

void ParabolTrajectory::SetUp(Vector3 begin, const Ref<SceneObject>& target, float height) {
    Target = target;
    m_Begin = m_Current = begin;
    m_End = PlaceOf(target, begin);
    IsToPoint = !target;
    isFallingBehind_ = false;
    gap_ = 1e9f;
    m_Height = height;
    velocity_ = GetParabolaInitVelocity(m_Begin, m_End, kGravity, m_Height, 0);
}

void ParabolTrajectory::Redirect(const Ref<SceneObject>& target) {
    Target = target;
    IsToPoint = false;
    gap_ = 1e9f;
}

Vector3 ParabolTrajectory::PointLookAt(float delta) const {
    return m_Current +
           Vector3{velocity_.x * delta, (velocity_.y + kGravity * delta) * delta, velocity_.z * delta};
}

bool ParabolTrajectory::Aim(float step) {
    if (!Target) return IsToPoint;
    const Vector3 place = Target->transform.Position();
    const bool hasMoved = !SamePlace(place, m_End);
    isFallingBehind_ = hasMoved && IsFallingBehind(place);
    if (!hasMoved) return true;
    m_Begin = m_Current;
    m_End = place;
    if (m_Begin.y > m_End.y) m_Height = 1;
    velocity_ = GetParabolaInitVelocity(m_Begin, m_End, kGravity, m_Height, 0);
    velocity_.y += step * kGravity;
    return true;
}

/// Returns true if the projectile hardly gets any nearer to a moving target, so that it has to land.
/// Otherwise it would follow the target without ever coming down, because the arc is aimed anew at every
/// step.
bool ParabolTrajectory::IsFallingBehind(Vector3 target) {
    const float before = std::exchange(gap_, Length({target.x - m_Current.x, 0, target.z - m_Current.z}));
    return gap_ < 2 && gap_ > before - 0.01f;
}

// Runs at twice the speed of the battle, because arcs would look slow otherwise.
Vector3 ParabolTrajectory::Calculate(float deltaTime) {
    const float step = 2 * deltaTime;
    if (IsCompleted()) return m_Current;
    if (Aim(step)) {
        Fly(step);
    } else {
        Land();
    }
    return m_Current;
}
void ParabolTrajectory::Fly(float step) {
    if (Distance(m_End, m_Current) > 0.5f) Move(step);
    LandWhenThere();
}
void ParabolTrajectory::Move(float step) {
    m_Current += Vector3{velocity_.x, velocity_.y + step * kGravity, velocity_.z} * step;
    velocity_.y += step * kGravity;
}
void ParabolTrajectory::LandWhenThere() {
    // An arc mostly begins as low as it ends, and its first step may take no time.
    const bool isDown = velocity_.y < 0 && m_Current.y <= m_End.y;
    if (isFallingBehind_ || isDown || Distance(m_End, m_Current) <= 0.5f) {
        m_Current = m_End;
        Land();
    }
}

void RebounceParabolTrajectory::Fly(float step) {
    Move(step);
    if (IsReachedMaxHeigh) return LandWhenThere();
    if (std::abs(m_Current.y - (m_End.y + m_Height)) <= 0.5f || velocity_.y <= 0) {
        IsReachedMaxHeigh = true;
        callback_(*this);
    }
}

Vector3 MultiTargetParabolTrajectory::Calculate(float deltaTime) {
    return isPause ? m_Current : ParabolTrajectory::Calculate(deltaTime);
}
void MultiTargetParabolTrajectory::SetNewTarget(const Ref<SceneObject>& target) {
    isPause = false;
    SetUp(m_Current, target, m_Height);
}

}  // namespace talvenor
