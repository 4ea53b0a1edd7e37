#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/describe/Describe.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"

namespace talvenor {

DESCRIBE(ScrollView, MEMBERS(horizontal, vertical, movement, sensitivity),
         Member<&Self::content_>("content"));

void ScrollView::OnCreated() {
    Owner().GetOrAdd<Box>();
    if (content_) designedPlace_ = content_->AnchoredPosition();
}

ScrollView::Span ScrollView::View(int axis) const {
    Rect area = Owner().Get<Box>()->Area();
    return axis == 0 ? Span{area.x, area.width} : Span{area.y, area.height};
}

ScrollView::Span ScrollView::Shown(int axis) const {
    auto corners = content_->WorldCorners();
    float begin = GetTransform().ToLocal(corners[0])[axis], end = GetTransform().ToLocal(corners[2])[axis];
    Span view = View(axis);
    float missing = view.length - (end - begin);
    if (missing <= 0) return {begin, end - begin};
    return {begin - missing * content_->Pivot()[axis], view.length};
}

/// Returns how far the content has been pulled beyond one of its ends, or 0.
float ScrollView::Overshoot(int axis) const {
    Span view = View(axis), shown = Shown(axis);
    if (shown.begin > view.begin) return shown.begin - view.begin;
    return std::min(0.0f, shown.begin + shown.length - view.begin - view.length);
}

Vector2 ScrollView::Position() const {
    Vector2 position{0};
    if (!content_) return position;
    for (int axis : {0, 1}) {
        Span view = View(axis), shown = Shown(axis);
        float hidden = shown.length - view.length;
        position[axis] = hidden > 0.01f ? (view.begin - shown.begin) / hidden : 0;
    }
    return position;
}

void ScrollView::SetPosition(int axis, float position) {
    if (!content_) return;
    Layout::Update();  // the content may have grown since
    Span view = View(axis), shown = Shown(axis);
    Vector2 way{0};
    way[axis] = view.begin - position * (shown.length - view.length) - shown.begin;
    MoveContent(way);
    velocity_[axis] = 0;
}

void ScrollView::SetPosition(Vector2 position) {
    SetPosition(0, position.x);
    SetPosition(1, position.y);
}

void ScrollView::CenterOnItem(const Box& item, float seconds) {
    if (!content_) return;
    Layout::Update();
    const auto corners = item.WorldCorners();
    const Vector3 low = GetTransform().ToLocal(corners[0]), high = GetTransform().ToLocal(corners[2]);
    Vector2 way{0};
    for (int axis : {0, 1}) {
        if (!Scrolls(axis)) continue;
        const Span view = View(axis), shown = Shown(axis);
        const float toItsBegin = view.begin - shown.begin, hidden = shown.length - view.length;
        // An item that is larger than the view is shown from its beginning.
        const float tooLong = std::max(high[axis] - low[axis] - view.length, 0.0f) / 2;
        const float toMiddle = view.begin + (view.length - low[axis] - high[axis]) / 2;
        way[axis] = std::clamp(toMiddle + (axis == 0 ? tooLong : -tooLong), toItsBegin - hidden, toItsBegin);
    }
    velocity_ = Vector2(0);
    Tween::To<Vector2>(
        this, [content = content_] { return content->AnchoredPosition(); },
        [content = content_](Vector2 place) { content->SetAnchoredPosition(place); },
        content_->AnchoredPosition() + way, seconds)
        .Unscaled();
}

void ScrollView::MoveContent(Vector2 way) {
    if (way != Vector2(0)) content_->SetAnchoredPosition(content_->AnchoredPosition() + way);
}

bool ScrollView::Stop() {
    constexpr double kReaction = 0.2;  // seconds; the list may come to rest just before the finger
    velocity_ = Vector2(0);
    isAfterDrag_ = false;
    // The frame that has just ended counts, too, or else a slow one would make the finger seem late.
    return Clock::UnscaledTime() - std::exchange(fastAt_, kNever) < kReaction + Clock::UnscaledFrameTime();
}

void ScrollView::ResetAll(const SceneObject& tree) {
    for (const Ref<ScrollView>& view : tree.GetAllInChildren<ScrollView>(true)) {
        if (!view->content_ || !view->designedPlace_) continue;
        Tween::StopAll(view);
        view->Stop();
        view->content_->SetAnchoredPosition(*view->designedPlace_);
    }
}

void ScrollView::ShowTop(const Ref<SceneObject>& object) {
    if (auto* view = object->GetInParents<ScrollView>()) view->SetVerticalPosition(1);
}

void ScrollView::ShowItem(const SceneObject& item) {
    auto* view = item.GetInParents<ScrollView>();
    if (!view) return;
    Layout::Update();
    const Box& box = *item.Get<Box>();
    const auto corners = box.WorldCorners(), seen = view->Owner().Get<Box>()->WorldCorners();
    for (int axis : {0, 1})
        if (view->Scrolls(axis) && (corners[0][axis] < seen[0][axis] || corners[2][axis] > seen[2][axis]))
            return view->CenterOnItem(box, 0);
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    const Vector2 way = glm::abs(event.position - event.pressedAt);
    const bool isForOther = (!horizontal && way.x > way.y) || (!vertical && way.x < way.y);
    const Ref<SceneObject> above = Owner().Parent();
    outer_ = isForOther && above ? above->GetInParents<ScrollView>() : nullptr;
    if (outer_)
        outer_->OnBeginDrag(event);
    else
        dragged_ = isAfterDrag_ = true;
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (outer_) return outer_->OnDrag(event);
    if (!content_ || !dragged_) return;
    const Box& box = *Owner().Get<Box>();
    Vector2 way = box.FromScreen(event.position) - box.FromScreen(event.position - event.moved);
    for (int axis : {0, 1}) {
        if (!Scrolls(axis)) {
            way[axis] = 0;
            continue;
        }
        if (movement == ScrollMovement::Unrestricted) continue;
        float over = Overshoot(axis);
        if (over * way[axis] <= 0) continue;
        if (movement == ScrollMovement::Clamped)
            way[axis] = 0;
        else  // the further out, the harder it pulls back
            way[axis] *= 0.5f * std::max(0.0f, 1 - std::abs(over) * 2 / View(axis).length);
    }
    MoveContent(way);
    if (float time = Clock::UnscaledFrameTime(); time > 0)
        velocity_ += (way / time - velocity_) * std::min(1.0f, time * 15);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (outer_) outer_->OnEndDrag(event);
    outer_ = nullptr;
    dragged_ = false;
}

/// Ends a drag as well. The view around this one would wait for its end forever if this one is destroyed.
void ScrollView::OnDisabled() {
    Stop();
    OnEndDrag({});
}

void ScrollView::TurnWheel(Vector2 steps) {
    for (Ref<SceneObject> object : Canvas::TouchedAt(Input::Pointer())) {
        auto* front = object->GetInParents<ScrollView>();
        if (front != this) return;
        // A mouse may have one wheel only; a touchpad goes sideways, too.
        Vector2 way = vertical ? Vector2{0, -steps.y} : Vector2{steps.y - steps.x, 0};
        MoveContent(way * sensitivity);
        for (int axis : {0, 1}) {
            Vector2 back{0};
            back[axis] = -Overshoot(axis);
            if (movement != ScrollMovement::Unrestricted) MoveContent(back);
        }
        return;
    }
}

void ScrollView::OnLateFrame() {
    if (!content_) return;
    if (Vector2 wheel = Input::Wheel(); wheel != Vector2(0)) TurnWheel(wheel);
    float time = Clock::UnscaledFrameTime();
    // A finger that stops moving takes the speed away.
    if (dragged_ && content_->AnchoredPosition() == last_) velocity_ -= velocity_ * std::min(1.0f, time * 15);
    Vector2 way{0};
    for (int axis : {0, 1}) {
        float& velocity = velocity_[axis];
        if (dragged_ || !Scrolls(axis)) continue;
        float over = movement == ScrollMovement::Unrestricted ? 0 : Overshoot(axis);
        if (std::abs(over) > 0.01f) {
            float back =
                movement == ScrollMovement::Clamped || std::abs(over) < 1 ? 1 : 1 - std::exp(-time * 14);
            way[axis] = -over * back;
            velocity = 0;
        } else if (velocity != 0) {
            velocity *= std::pow(0.135f, time);
            if (std::abs(velocity) < 10) velocity = 0;
            way[axis] = velocity * time;
        }
    }
    constexpr float kAimable = 100;  // units a second
    if (way == Vector2(0) && !dragged_) isAfterDrag_ = false;
    if (isAfterDrag_ && glm::length(way) > kAimable * time) fastAt_ = Clock::UnscaledTime();
    MoveContent(way);
    if (Vector2 place = content_->AnchoredPosition(); place != last_) {
        last_ = place;
        onValueChanged(Position());
    }
}

SizeHint ScrollView::SizeHintAlong(int axis) const {
    if (!content_) return {};
    return {0, Layout::SizeHintOf(*content_, axis).preferred, 1};
}

}  // namespace talvenor
