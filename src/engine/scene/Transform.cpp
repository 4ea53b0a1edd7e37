#include "engine/scene/Transform.h"

#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

/// Divides by a parent's scale. Where that is 0, the result is 0: all places below such a parent coincide.
Vector3 Divide(Vector3 v, Vector3 by) {
    for (int i = 0; i < 3; ++i) v[i] = by[i] == 0 ? 0 : v[i] / by[i];
    return v;
}

Quaternion Inverse(Quaternion rotation) {
    return Quaternion(rotation.w, -rotation.x, -rotation.y, -rotation.z);
}

}  // namespace

void Transform::SetLocalPosition(Vector3 position) {
    position_ = position;
    if (moveCounter_) ++*moveCounter_;
    Moved();
}
void Transform::SetLocalRotation(Quaternion rotation) {
    pendingTurns_ = 0;
    rotation_ = rotation;
    Moved();
}
void Transform::SetLocalScale(Vector3 scale) {
    scale_ = scale;
    Moved();
}

Quaternion Transform::Rotation() const { return InWorld().rotation; }
Vector3 Transform::Scale() const { return InWorld().scale; }

bool Transform::IsIdentity() const {
    InWorld();
    return isIdentity_;
}

void Transform::SetPosition(Vector3 position) {
    const SceneObject* parent = owner_.parent_;
    SetLocalPosition(parent && !parent->transform.IsIdentity() ? parent->transform.ToLocal(position)
                                                               : position);
}
void Transform::SetRotation(Quaternion rotation) {
    SetLocalRotation(owner_.parent_ ? Inverse(owner_.parent_->transform.Rotation()) * rotation : rotation);
}
void Transform::SetScale(Vector3 scale) {
    SetLocalScale(owner_.parent_ ? Divide(scale, owner_.parent_->transform.Scale()) : scale);
}

void Transform::TurnTowards(Quaternion rotation, float share) {
    if (owner_.parent_) return SetRotation(Slerp(Rotation(), rotation, share));
    if (pendingTurns_ && (turnTo_ != rotation || turnShare_ != share)) ApplyPendingTurns();
    if (!pendingTurns_) {
        turnTo_ = rotation;
        turnShare_ = share;
        for (auto& child : owner_.children_) child->transform.OnParentMoved();
    }
    ++pendingTurns_;
}
void Transform::ApplyPendingTurns() const {
    for (; pendingTurns_ > 0; --pendingTurns_) rotation_ = Slerp(rotation_, turnTo_, turnShare_);
    isWorldKnown_ = false;  // its children were already marked by TurnTowards
}

void Transform::LookAt(Vector3 point, Vector3 up) {
    Vector3 way = point - Position();
    if (Normalized(way) != Vector3(0)) SetRotation(LookRotation(way, up));
}

Vector3 Transform::ToWorld(Vector3 local) const {
    const World& world = InWorld();
    return world.position + Rotate(world.rotation, world.scale * local);
}
Vector3 Transform::ToLocal(Vector3 point) const {
    const World& world = InWorld();
    return Divide(Rotate(Inverse(world.rotation), point - world.position), world.scale);
}

const Transform::World& Transform::InWorld() const {
    if (pendingTurns_) ApplyPendingTurns();
    if (!isWorldKnown_) {
        if (owner_.parent_ && !owner_.parent_->transform.IsIdentity()) {
            const Transform& parent = owner_.parent_->transform;
            world_ = {parent.ToWorld(position_), parent.InWorld().rotation * rotation_,
                      parent.InWorld().scale * scale_};
        } else {
            world_ = {position_, rotation_, scale_};
        }
        isIdentity_ =
            world_.position == kOrigin && world_.rotation == kNoRotation && world_.scale == Vector3(1);
        isWorldKnown_ = true;
    }
    return world_;
}

void Transform::Moved() {
    if (!isWorldKnown_) return;  // then nothing below it is known either
    isWorldKnown_ = false;
    for (auto& child : owner_.children_) child->transform.OnParentMoved();
}
void Transform::OnParentMoved() {
    if (moveCounter_) ++*moveCounter_;
    Moved();
}

}  // namespace talvenor
