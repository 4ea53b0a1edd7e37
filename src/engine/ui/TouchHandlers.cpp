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

/// What a press would do.
struct Meaning {
    Ref<SceneObject> object;
    std::string cost;  // what it would take from the player
    bool isHarmless = false;
    bool operator==(const Meaning&) const = default;
};

/// What a finger is doing, from its press to its release.
struct Finger {
    PointerEvent event;
    Vector2 offsetToWidget{0};  // the way from the finger to the widget that it just missed
    Meaning meaning;            // of the press, when it began
    std::vector<Ref<SceneObject>> hovered;
    bool drags = false;

    Vector2 Aim() const { return event.position + offsetToWidget; }
};
std::map<int, Finger>& fingers = *new std::map<int, Finger>;
Ref<SceneObject>& selected = *new Ref<SceneObject>;

/// Taps on one place, each soon after the last.
struct TapsInARow {
    Vector2 position{0}, aim{0};
    Meaning meaning;  // of the first one
    double begin = 0, last = 0;
    bool isForOther = false;  // a press means something else now, even if it looks the same
};
std::optional<TapsInARow>& tapsInARow = *new std::optional<TapsInARow>;

/// Seconds for which a widget that costs something ignores taps after it has appeared by itself.
constexpr double kCostlySeconds = 1.2;
/// Nobody can see something new and tap on it within so many seconds. Quick players need 0.25.
constexpr double kUnseenSeconds = 0.2;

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

/// Returns what a press on an object would do.
Meaning MeaningOf(const Ref<SceneObject>& object) {
    const Ref<SceneObject> pressed = SelfOrParentWith<PressHandler>(object);
    const auto* widget = pressed ? pressed->Get<Selectable>() : nullptr;
    return {pressed, widget && widget->IsInteractable() ? std::string(widget->cost) : "",
            widget && widget->isHarmless};
}

Meaning MeaningAt(Vector2 place) {
    const auto touched = Canvas::TouchedAt(place);
    return touched.empty() ? Meaning() : MeaningOf(touched[0]);
}

/// Notes that a price below the finger has changed. If the same price comes back, it is for something else.
void WatchPrice() {
    if (tapsInARow && !tapsInARow->meaning.cost.empty() && MeaningAt(tapsInARow->aim) != tapsInARow->meaning)
        tapsInARow->isForOther = true;
}

/// Returns the widget that a touch on an object presses. Returns null for a screen's ground, which can often
/// be pressed itself, for example to go on.
Ref<SceneObject> WidgetOf(const Ref<SceneObject>& object) {
    constexpr float kLargestWidget = 400;
    const Ref<SceneObject> widget = SelfOrParentWith<PressHandler>(object);
    const Box* box = widget ? widget->Get<Box>() : nullptr;
    return box && std::min(box->Area().width, box->Area().height) > kLargestWidget ? nullptr : widget;
}

/// Returns true for a tap that was meant for what lay there before. Impatient players tap several times in a
/// row, and want what the first tap asks for. If something else has come below their finger since then, such
/// as a button of the dialog that they have opened, it ignores them until they pause. Taps on other places
/// count at once.
bool IsMeantForLast(const PointerEvent& press, const Ref<SceneObject>& target) {
    constexpr float kSamePlace = 40;              // units
    constexpr double kPause = 0.7, kLongest = 2;  // seconds
    if (!tapsInARow || glm::distance(press.position, tapsInARow->position) > kSamePlace) return false;
    const double now = Clock::UnscaledTime();
    // A harmless ground, such as that of a reward, may be tapped soon after any button.
    const bool isHarmless =
        MeaningOf(target).isHarmless && (tapsInARow->meaning.isHarmless || !WidgetOf(target));
    if (now - tapsInARow->last >= (isHarmless ? kUnseenSeconds : kPause)) return false;
    if (now - tapsInARow->begin >= kLongest) return false;
    if (!tapsInARow->isForOther && MeaningAt(tapsInARow->aim) == tapsInARow->meaning) return false;
    tapsInARow->last = now;
    return true;
}

/// Returns true if the target has only just appeared, so that the player meant what was there before.
bool IsStray(const Ref<SceneObject>& target) {
    const double seconds = MeaningOf(target).cost.empty() ? kUnseenSeconds : kCostlySeconds;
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

constexpr float kInside = 30;  // so that a finger still counts as on the widget when one of them moves a bit

/// Begins a row of taps with a press.
void BeginTaps(const Finger& finger, const Ref<SceneObject>& target) {
    const Ref<SceneObject> widget = WidgetOf(target);
    const Vector2 aim = widget ? NearestIn(*widget->Get<Box>(), finger.Aim(), kInside) : finger.Aim();
    const double now = Clock::UnscaledTime();
    tapsInARow = {finger.event.position, aim, MeaningAt(aim), now, now};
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
    event.dragged = SelfOrParentWith<DragHandler>(target);
    if (IsStray(target) || IsMeantForLast(event, target)) return Input::Take(event.finger);
    BeginTaps(finger, target);
    const Ref<SceneObject> aimedAt = StopScrolling(target) ? nullptr : target;
    Selection::Set(SelfOrParentWith<Selectable>(aimedAt));
    if (!target) return;
    Input::Take(event.finger);
    event.pressed = SelfOrParentWith<PressHandler>(aimedAt);
    finger.meaning = MeaningOf(event.pressed);
    if (event.pressed || event.dragged) MarkTouchAnswered();
    Hover(finger, target);
    if (event.pressed && event.pressed->Get<Selectable>()) Selection::OnPressed()(*event.pressed);
    Call(event.pressed, &PressHandler::OnPointerDown, event);
}

void Move(Finger& finger) {
    PointerEvent& event = finger.event;
    const bool hasMoved = glm::distance(event.position, event.pressedAt) > kDragThreshold;
    if (hasMoved) tapsInARow.reset();  // other things lie there after a drag, and the player knows it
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
    if (glm::distance(event.position, event.pressedAt) > kDragThreshold) return false;
    if (!target || IsWithin(event.pressed, target) || IsWithin(target, event.pressed)) return true;
    const Box* box = event.pressed->Get<Box>();
    if (!box) return false;
    const auto met = Canvas::TouchedAt(NearestIn(*box, finger.Aim(), kInside));
    return !met.empty() && SelfOrParentWith<PressHandler>(met[0]) == event.pressed;
}

void Release(Finger& finger, bool cancelled) {
    PointerEvent& event = finger.event;
    Ref<SceneObject> target = cancelled ? nullptr : TargetOf(finger);
    if (event.pressed || event.dragged) MarkTouchAnswered();
    if (tapsInARow) tapsInARow->last = Clock::UnscaledTime();
    Call<kHiddenToo>(event.pressed, &PressHandler::OnPointerUp, event);
    if (!cancelled && IsStillOnPressed(finger, target) && finger.meaning == MeaningOf(event.pressed))
        Call(event.pressed, &PressHandler::OnPointerClick, event);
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
    Loop::OnInput().Add<&WatchPrice>();
    Loop::OnReset().Add([] {
        tapsInARow.reset();
        lastAnsweredFrame = -1;
    });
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
    if (tapsInARow) tapsInARow->isForOther = true;
    for (auto& [number, finger] : fingers) finger.meaning = {};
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
