#include "engine/ui/TouchHandlers.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/Loop.h"
#include "engine/core/Guard.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Selection.h"

namespace talvenor {
namespace {

constexpr float kDragThreshold = 15;  // units of the screen; less is a finger that trembles
constexpr float kSamePlace = 40;      // units between two taps in a row, at most

/// Seconds for which a widget that costs something ignores taps after it has appeared. Three slow taps in a
/// row take a little less.
constexpr double kCostlySeconds = 1.2;

/// What a finger is doing, from its press to its release.
struct Finger {
    PointerEvent event;
    Vector2 offsetToWidget{0};  // the way from the finger to the widget that it just missed
    std::vector<Ref<SceneObject>> hovered;
    bool drags = false;

    Vector2 Aim() const { return event.position + offsetToWidget; }
};
std::map<int, Finger>& fingers = *new std::map<int, Finger>;
Ref<SceneObject>& selected = *new Ref<SceneObject>;

/// What was tapped last.
struct Tap {
    Ref<SceneObject> object, screen;
    Vector2 position{0}, aim{0};
    double time = 0;
};
Tap& lastTap = *new Tap;

/// What a press on a place of the screen would do.
struct Meaning {
    Ref<SceneObject> object;
    std::string cost;  // what it would take from the player; empty if it is free
    bool operator==(const Meaning&) const = default;
};

/// The place that was pressed last, and since when a press there means what it means now.
struct PressedPlace {
    Vector2 position{0}, aim{0};
    Meaning meaning;
    double changedAt = -INFINITY;
};
std::optional<PressedPlace>& lastPlace = *new std::optional<PressedPlace>;

/// Something that has appeared without a touch asking for it.
struct UnexpectedObject {
    Ref<SceneObject> object;
    double time = 0;

    bool IsNew(double seconds) const { return object && Clock::UnscaledTime() - time < seconds; }
};
std::vector<UnexpectedObject>& unexpectedObjects = *new std::vector<UnexpectedObject>;
int64_t lastAnsweredFrame = -1;  // the last frame in which a touch was answered

template <class Handler>
bool Has(const SceneObject& object) {
    auto* handler = dynamic_cast<Component*>(object.Get<Handler>());
    return handler && handler->IsEnabledAndShown();
}

template <class Handler>
Ref<SceneObject> SelfOrParentWith(Ref<SceneObject> object) {
    while (object && !Has<Handler>(*object)) object = object->Parent();
    return object;
}

/// For the end of a press or a drag. Hidden widgets hear of it, too, or else they would still be dragged when
/// they are shown again.
constexpr bool kHiddenToo = true;

template <bool isForHidden = false, class Handler, class... Args>
void Call(const Ref<SceneObject>& object, void (Handler::*method)(Args...),
          std::type_identity_t<Args>... args) {
    if (!object) return;
    for (const Ref<Handler>& handler : object->GetAll<Handler>()) {
        auto* component = dynamic_cast<Component*>(handler.Get());
        if (component && (isForHidden || component->IsEnabledAndShown()))
            Guarded(typeid(*component).name(), [&] { (handler.Get()->*method)(args...); });
    }
}

bool IsWithin(Ref<SceneObject> object, const Ref<SceneObject>& tree) {
    while (object && object != tree) object = object->Parent();
    return static_cast<bool>(object);
}

/// Returns the foremost object below a finger. Ignores the object that the finger drags.
Ref<SceneObject> TargetOf(const Finger& finger) {
    for (const Ref<SceneObject>& object : Canvas::TouchedAt(finger.Aim()))
        if (!finger.drags || !IsWithin(object, finger.event.dragged)) return object;
    return nullptr;
}

void Hover(Finger& finger, Ref<SceneObject> target) {
    std::vector<Ref<SceneObject>> now;
    for (; target; target = target->Parent())
        if (Has<HoverHandler>(*target)) now.push_back(target);
    auto before = std::exchange(finger.hovered, now);
    for (const auto& object : before)
        if (std::ranges::find(now, object) == now.end())
            Call<kHiddenToo>(object, &HoverHandler::OnPointerExit, finger.event);
    for (const auto& object : now)
        if (std::ranges::find(before, object) == before.end())
            Call(object, &HoverHandler::OnPointerEnter, finger.event);
}

Ref<SceneObject> ScreenOf(Ref<SceneObject> object) {
    while (object->Parent()) object = object->Parent();
    return object;
}

/// True if the same tap would now press something else, because what was tapped last has gone or is covered.
bool IsLastTapHidden() {
    if (!lastTap.object || !lastTap.object->IsShown()) return static_cast<bool>(lastTap.screen);
    Ref<SceneObject> front;
    for (const Ref<SceneObject>& touched : Canvas::TouchedAt(lastTap.aim)) {
        const Ref<SceneObject> object = SelfOrParentWith<PressHandler>(touched);
        if (!front) front = object;
        if (object == lastTap.object) return front != object;
    }
    return false;
}

/// Returns true for the second half of a double tap whose first half changed the screen, such as one that
/// closed its dialog or opened a card. The second half isn't meant for what is there now.
bool IsStaleDoubleTap(const PointerEvent& press) {
    constexpr double kSeconds = 0.4;
    return Clock::UnscaledTime() - lastTap.time < kSeconds &&
           glm::distance(press.position, lastTap.position) < kSamePlace && IsLastTapHidden();
}

/// Returns what a tap on an object costs the player. Returns an empty text if it is free.
std::string CostOf(const Ref<SceneObject>& object) {
    const Ref<SceneObject> pressed = SelfOrParentWith<PressHandler>(object);
    const auto* widget = pressed ? pressed->Get<Selectable>() : nullptr;
    return widget && widget->IsInteractable() ? widget->cost : "";
}

Meaning MeaningAt(Vector2 place) {
    const auto touched = Canvas::TouchedAt(place);
    // What stands on a map often acts at once: a tap on a chest chooses the way there.
    if (touched.empty()) return {nullptr, BoxCollider::At(place).empty() ? "" : "what stands on the map"};
    const Ref<SceneObject> pressed = SelfOrParentWith<PressHandler>(touched[0]);
    return {pressed ? pressed : touched[0], CostOf(pressed)};
}

/// Notes when a press on the last place begins to mean something else, for example because a dialog has
/// closed or the price has changed.
void WatchLastPlace() {
    if (!lastPlace) return;
    Meaning meaning = MeaningAt(lastPlace->aim);
    if (meaning == lastPlace->meaning) return;
    lastPlace->meaning = std::move(meaning);
    lastPlace->changedAt = Clock::UnscaledTime();
}

/// Returns true for a tap that would cost something by accident. Impatient players tap several times in a
/// row, and mean what lay there at the first tap. If something else that costs gems, for example, has come
/// below their finger since then, it ignores them for a moment. Taps on other places count at once.
bool IsAccidentalPurchase(const Finger& finger) {
    WatchLastPlace();
    return lastPlace && Clock::UnscaledTime() - lastPlace->changedAt < kCostlySeconds &&
           glm::distance(finger.event.position, lastPlace->position) < kSamePlace &&
           !MeaningAt(finger.Aim()).cost.empty();
}

/// Returns true if the target has only just appeared, so that the player meant what was there before.
bool IsStray(const Ref<SceneObject>& target) {
    const double seconds = CostOf(target).empty() ? 0.3 : kCostlySeconds;
    return std::ranges::any_of(unexpectedObjects, [&](const UnexpectedObject& one) {
        return one.IsNew(seconds) && IsWithin(target, one.object);
    });
}

/// Returns the point of a box that is nearest to a place on the screen and at least `inside` from its edges.
Vector2 NearestIn(const Box& box, Vector2 place, float inside) {
    const Rect area = box.Area().Grown(-inside);
    return box.ToScreen() *
           glm::clamp(box.FromScreen(place), Vector2(area.x, area.y), Vector2(area.Right(), area.Top()));
}

/// Returns the widget that a touch on an object presses. Returns null for a screen's ground, which can often
/// be pressed itself, for example to go on.
Ref<SceneObject> WidgetOf(const Ref<SceneObject>& object) {
    constexpr float kLargestWidget = 400;
    const Ref<SceneObject> widget = SelfOrParentWith<PressHandler>(object);
    const Box* box = widget ? widget->Get<Box>() : nullptr;
    return box && std::min(box->Area().width, box->Area().height) > kLargestWidget ? nullptr : widget;
}

constexpr float kInside = 30;  // so that a finger still counts as on the widget when one of them moves a bit

/// Begins to watch the place that a finger presses.
void RememberPlace(const Finger& finger, const Ref<SceneObject>& target) {
    const Ref<SceneObject> widget = WidgetOf(target);
    const Vector2 aim = widget ? NearestIn(*widget->Get<Box>(), finger.Aim(), kInside) : finger.Aim();
    lastPlace = {finger.event.position, aim, MeaningAt(aim)};
}

/// Returns the way from a finger to the widget that it has just missed: the nearest one on the same panel.
/// Returns zero if the finger meets something to press, and for the mouse, which is exact.
Vector2 OffsetToMissedWidget(const Touch& touch) {
    constexpr float kReach = 24;
    const Vector2 finger = touch.position;
    const auto met = Canvas::TouchedAt(finger);
    const bool isHit = met.empty() ? !BoxCollider::At(finger).empty() : static_cast<bool>(WidgetOf(met[0]));
    if (isHit || touch.finger == Touch::kMouse) return Vector2(0);

    const auto widgetAt = [&](Vector2 place) -> Ref<SceneObject> {
        const auto there = Canvas::TouchedAt(place);
        const bool isSamePanel = met.empty() || std::ranges::count(there, met[0]) > 0;
        return there.empty() || !isSamePanel ? nullptr : WidgetOf(there[0]);
    };
    Vector2 offsetToWidget{0};
    float nearest = kReach;
    for (const float x : {-kReach, 0.0f, kReach})
        for (const float y : {-kReach, 0.0f, kReach}) {
            const Ref<SceneObject> widget = widgetAt(finger + Vector2(x, y));
            const Box* box = widget ? widget->Get<Box>() : nullptr;
            if (!box) continue;
            const float distance = glm::distance(finger, NearestIn(*box, finger, 0));
            const Vector2 aim = NearestIn(*box, finger, kInside);
            if (distance > nearest || widgetAt(aim) != widget) continue;
            nearest = distance;
            offsetToWidget = aim - finger;
        }
    return offsetToWidget;
}

/// Stops all lists that an object lies in. Returns true if one of them was too fast to aim at the object.
bool StopScrolling(Ref<SceneObject> object) {
    bool wasFast = false;
    for (; object; object = object->Parent())
        if (auto* list = object->Get<ScrollView>()) wasFast |= list->Stop();
    return wasFast;
}

void Press(Finger& finger) {
    Ref<SceneObject> target = TargetOf(finger);
    PointerEvent& event = finger.event;
    if (IsStaleDoubleTap(event) || IsStray(target) || IsAccidentalPurchase(finger))
        return Input::Take(event.finger);
    RememberPlace(finger, target);
    const Ref<SceneObject> aimedAt = StopScrolling(target) ? nullptr : target;
    Selection::Set(SelfOrParentWith<Selectable>(aimedAt));
    if (!target) return;
    Input::Take(event.finger);
    event.pressed = SelfOrParentWith<PressHandler>(aimedAt);
    event.dragged = SelfOrParentWith<DragHandler>(target);
    if (event.pressed || event.dragged) MarkTouchAnswered();
    Hover(finger, target);
    if (event.pressed && event.pressed->Get<Selectable>()) Selection::OnPressed()(*event.pressed);
    Call(event.pressed, &PressHandler::OnPointerDown, event);
}

void Move(Finger& finger) {
    PointerEvent& event = finger.event;
    const bool hasMoved = glm::distance(event.position, event.pressedAt) > kDragThreshold;
    if (hasMoved) lastPlace.reset();  // other things lie there after a drag, and the player knows it
    if (hasMoved && !finger.drags && event.dragged && Has<DragHandler>(*event.dragged)) {
        finger.drags = true;
        finger.offsetToWidget = Vector2(0);
        if (event.pressed != event.dragged) {  // drags the list instead of pressing its button
            Call<kHiddenToo>(event.pressed, &PressHandler::OnPointerUp, event);
            event.pressed = nullptr;
        }
        Call(event.dragged, &DragHandler::OnBeginDrag, event);
    }
    Hover(finger, TargetOf(finger));
    if (finger.drags) Call(event.dragged, &DragHandler::OnDrag, event);
}

/// Returns true if the finger is still on the object that it has pressed. A pressed button shrinks, so at its
/// edge the finger may only meet what lies behind it. A pressed row also moves its own buttons, so one of
/// them may now lie below the finger.
bool IsStillOnPressed(const Finger& finger, const Ref<SceneObject>& target) {
    const PointerEvent& event = finger.event;
    if (!event.pressed) return false;
    if (SelfOrParentWith<PressHandler>(target) == event.pressed) return true;
    return glm::distance(event.position, event.pressedAt) <= kDragThreshold &&
           (!target || IsWithin(event.pressed, target) || IsWithin(target, event.pressed));
}

void Release(Finger& finger, bool cancelled) {
    PointerEvent& event = finger.event;
    Ref<SceneObject> target = cancelled ? nullptr : TargetOf(finger);
    if (event.pressed || event.dragged) MarkTouchAnswered();
    Call<kHiddenToo>(event.pressed, &PressHandler::OnPointerUp, event);
    if (!cancelled && IsStillOnPressed(finger, target) && !IsAccidentalPurchase(finger)) {
        lastTap = {event.pressed, ScreenOf(event.pressed), event.position, finger.Aim(),
                   Clock::UnscaledTime()};
        Call(event.pressed, &PressHandler::OnPointerClick, event);
    }
    if (finger.drags) {
        if (event.dragged && event.dragged->IsShown())
            Call(SelfOrParentWith<DropHandler>(target), &DropHandler::OnDrop, event);
        Call<kHiddenToo>(event.dragged, &DragHandler::OnEndDrag, event);
    }
    Hover(finger, nullptr);
}

void OnTouch(const Touch& touch) {
    Finger& finger = fingers[touch.finger];
    if (touch.phase == Touch::Phase::Began) {
        finger = {.event = {.finger = touch.finger, .pressedAt = touch.position, .position = touch.position},
                  .offsetToWidget = OffsetToMissedWidget(touch)};
        return Press(finger);
    }
    finger.event.moved = touch.position - finger.event.position;
    finger.event.position = touch.position;
    if (finger.event.moved != Vector2(0)) Move(finger);
    bool cancelled = touch.phase == Touch::Phase::Cancelled;
    if (cancelled || touch.phase == Touch::Phase::Ended) Release(finger, cancelled);
}

/// Presses the selected widget when the player presses Return. The widget has to be one that could be tapped,
/// because another screen may cover it by now. Ignores repeats of a held key, and a Return that was meant for
/// a chat line when a message appeared.
void OnKey(Key key) {
    const Box* box = key == Key::Return && selected ? selected->Get<Box>() : nullptr;
    if (!box || !Input::IsPressed(key) || IsStray(selected)) return;
    const auto corners = box->WorldCorners();
    const auto touched = Canvas::TouchedAt(Vector2((corners[0] + corners[2]) * 0.5f));
    if (!touched.empty() && SelfOrParentWith<PressHandler>(touched[0]) == selected)
        Call(selected, &SelectHandler::OnSubmit);
}

const bool isConnected = [] {
    Input::OnTouch().Add<&OnTouch>();
    Input::OnKey().Add<&OnKey>();
    Loop::OnInput().Add<&WatchLastPlace>();
    Loop::OnReset().Add([] { lastPlace.reset(); });
    return true;
}();

}  // namespace

bool HandlesTouches(const SceneObject& object) {
    return Has<PressHandler>(object) || Has<DragHandler>(object) || Has<HoverHandler>(object) ||
           Has<DropHandler>(object);
}

void IgnoreStrayTouches(const Ref<SceneObject>& object) {
    std::erase_if(unexpectedObjects, [](const UnexpectedObject& one) { return !one.IsNew(kCostlySeconds); });
    if (!IsTouchAnswered()) unexpectedObjects.push_back({object, Clock::UnscaledTime()});
}

void IgnoreSecondTap() {
    lastTap.object = nullptr;
    if (lastPlace) lastPlace->changedAt = Clock::UnscaledTime();
}

/// Ignores touches that met nothing, and those that were kept off.
bool IsTouchAnswered() {
    return lastAnsweredFrame == Clock::Frame() ||
           std::ranges::any_of(Input::Touches(), [](const Touch& touch) {
               return (touch.phase == Touch::Phase::Began || touch.phase == Touch::Phase::Ended) &&
                      !Input::IsTaken(touch.finger) && !BoxCollider::At(touch.position).empty();
           });
}

void MarkTouchAnswered() { lastAnsweredFrame = Clock::Frame(); }

Ref<SceneObject> Selection::Get() { return selected; }

Event<void(const SceneObject&)>& Selection::OnPressed() {
    static auto& event = *new Event<void(const SceneObject&)>;
    return event;
}

void Selection::Set(Ref<SceneObject> object) {
    if (object == selected) return;
    Ref<SceneObject> before = std::exchange(selected, object);
    Call(before, &SelectHandler::OnDeselected);
    if (selected == object) Call(object, &SelectHandler::OnSelected);
}

}  // namespace talvenor
