#include "engine/ui/Box.h"

#include <limits>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Layout.h"

namespace talvenor {

DESCRIBE(Box, Member<&Self::anchorMin_>("anchorMin"), Member<&Self::anchorMax_>("anchorMax"),
         Member<&Self::pivot_>("pivot"), Member<&Self::sizeDelta_>("sizeDelta"),
         Member<&Self::anchorPoint_>().NotInJson(), Member<&Self::laidOutPosition>().NotInJson());

Box* Box::ParentBox() const {
    Ref<SceneObject> parent = Owner().Parent();
    return parent ? parent->Get<Box>() : nullptr;
}

const Box& Box::UpToDate() const {
    if (!follows_) const_cast<Box*>(this)->Follow();
    return *this;
}

void Box::Follow() {
    Rect room;
    Box* parent = ParentBox();
    lastParentBox_ = parent;
    if (parent) room = parent->Area();
    Vector2 extent{room.width, room.height};
    Vector2 between = anchorMin_ + (anchorMax_ - anchorMin_) * pivot_;
    Vector2 hook = Vector2{room.x, room.y} + extent * between;
    if (hook != anchorPoint_) {
        Transform& transform = GetTransform();
        transform.SetLocalPosition(transform.LocalPosition() + Vector3(hook - anchorPoint_, 0));
        anchorPoint_ = hook;
    }
    Vector2 size = sizeDelta_ + (anchorMax_ - anchorMin_) * extent;
    if (size != size_) {
        size_ = size;
        UpdateChildren();
    }
}

void Box::UpdateChildren() {
    SceneObject& owner = Owner();
    for (int i = 0, n = owner.ChildCount(); i < n; ++i)
        if (Box* below = owner.Child(i)->Get<Box>()) below->Follow();
    Layout::Resized(*this);
}

Rect Box::Area() const {
    const Box& box = UpToDate();
    Vector2 corner = -pivot_ * box.size_;
    return {corner.x, corner.y, box.size_.x, box.size_.y};
}

Vector2 Box::AnchoredPosition() const {
    const Box& box = UpToDate();
    return Vector2(GetTransform().LocalPosition()) - box.anchorPoint_;
}

void Box::SetAnchors(Vector2 min, Vector2 max) {
    UpToDate();
    anchorMin_ = min;
    anchorMax_ = max;
    Follow();
}

void Box::SetPivot(Vector2 pivot) {
    UpToDate();
    if (pivot == pivot_) return;
    pivot_ = pivot;
    Follow();
    UpdateChildren();
}

void Box::SetAnchoredPosition(Vector2 position) {
    UpToDate();
    Transform& transform = GetTransform();
    Vector2 place = position + anchorPoint_;
    if (place != Vector2(transform.LocalPosition()))
        transform.SetLocalPosition({place, transform.LocalPosition().z});
}

void Box::SetSizeDelta(Vector2 size) {
    sizeDelta_ = size;
    Follow();
}

void Box::SetOffsetMin(Vector2 offset) {
    Vector2 size = OffsetMax() - offset;
    SetAnchoredPosition(offset + size * pivot_);
    SetSizeDelta(size);
}

void Box::SetOffsetMax(Vector2 offset) {
    Vector2 min = OffsetMin(), size = offset - min;
    SetAnchoredPosition(min + size * pivot_);
    SetSizeDelta(size);
}

void Box::SetSize(Vector2 size) { SetSizeDelta(sizeDelta_ + size - Size()); }

void Box::Stretch(float left, float bottom, float right, float top) {
    SetAnchors({0, 0}, {1, 1});
    SetOffsetMin({left, bottom});
    SetOffsetMax({-right, -top});
}

void Box::Attach(Vector2 point, Vector2 position, Vector2 size) {
    SetPivot(point);
    SetAnchors(point, point);
    SetSizeDelta(size);
    SetAnchoredPosition(position);
}

std::array<Vector3, 4> Box::WorldCorners() const {
    Rect area = Area();
    const Transform& transform = GetTransform();
    return {transform.ToWorld({area.x, area.y, 0}), transform.ToWorld({area.x, area.Top(), 0}),
            transform.ToWorld({area.Right(), area.Top(), 0}), transform.ToWorld({area.Right(), area.y, 0})};
}

Matrix Box::ToScreen() const {
    UpToDate();
    const Transform& transform = GetTransform();
    Vector3 scale = transform.Scale();
    Quaternion rotation = transform.Rotation();
    Matrix matrix{Vector2(transform.Position()), {scale.x, 0}, {0, scale.y}};
    if (rotation != kNoRotation) {
        matrix.right = Vector2(Rotate(rotation, kRight)) * scale.x;
        matrix.up = Vector2(Rotate(rotation, kUp)) * scale.y;
    }
    return matrix;
}

Vector2 Box::FromScreen(Vector2 point) const {
    Matrix m = ToScreen();
    float area = m.right.x * m.up.y - m.right.y * m.up.x;
    if (area == 0) return Vector2(std::numeric_limits<float>::infinity());  // seen from the edge: nowhere
    Vector2 way = point - m.origin;
    return Vector2{way.x * m.up.y - way.y * m.up.x, way.y * m.right.x - way.x * m.right.y} / area;
}

void Box::OnCreated() {
    Follow();
    follows_ = true;
}

void Box::OnEnabled() { Layout::ChildChanged(*this); }

void Box::OnDisabled() { Layout::ChildChanged(*this); }

void Box::OnMovedInTree(bool keptWorldPlace) {
    Ref<Box> before = lastParentBox_;
    Vector3 fitted = GetTransform().LocalPosition();
    Follow();
    if (keptWorldPlace) GetTransform().SetLocalPosition(fitted);
    if (before && before != lastParentBox_) {
        laidOutPosition = kNowhere;
        Layout::Resized(*before);
    }
    Layout::ChildChanged(*this);
}

}  // namespace talvenor
