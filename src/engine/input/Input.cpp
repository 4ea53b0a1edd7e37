#include "engine/input/Input.h"

#include <algorithm>
#include <array>
#include <deque>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/Loop.h"

namespace talvenor {
namespace {

struct KeyChange {
    Key key;
    bool down, repeated;
};
struct TypedText {
    std::string text;
    bool isDone;
};
struct WheelTurn {
    Vector2 steps;
};
struct PointerMove {
    Vector2 position;
};
using InputEvent = std::variant<Touch, KeyChange, TypedText, WheelTurn, PointerMove>;

struct {
    std::deque<InputEvent> waiting;
    std::vector<Touch> touches;
    std::vector<int> taken;
    Vector2 pointer{0}, wheel{0};
    struct KeyState {
        bool held, pressed, released;
    };
    std::array<KeyState, static_cast<size_t>(Key::Count)> keys{};
    bool multiTouch = true;
    bool isQuiet = false;  // nothing happened in the last frame
} state;

Touch* FindTouch(int finger) {
    for (Touch& touch : state.touches)
        if (touch.finger == finger) return &touch;
    return nullptr;
}

bool HasEnded(const Touch& touch) {
    return touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled;
}

// Returns false if the change has to wait until the next frame, because even a tap shorter than a frame
// begins in one frame and ends in another.
bool Apply(const Touch& change) {
    Touch* known = FindTouch(change.finger);
    if (change.phase == Touch::Phase::Began) {
        // Without multi-touch, the first finger blocks all others. If it leaves in this frame, the next
        // finger counts from the following frame on.
        const Touch* blocking = state.multiTouch || state.touches.empty() ? known : state.touches.data();
        if (blocking) return !HasEnded(*blocking);
        state.touches.push_back(change);
        state.pointer = state.touches.size() == 1 ? change.position : state.pointer;
        return true;
    }
    if (!known || HasEnded(*known)) return true;
    if (HasEnded(change) && known->phase == Touch::Phase::Began) return false;
    known->moved += change.position - known->position;
    known->position = change.position;
    if (known->phase != Touch::Phase::Began) known->phase = change.phase;
    if (known == state.touches.data()) state.pointer = change.position;
    return true;
}

void Dispatch() {
    // Saves time: in most frames nothing happens, and on a server never.
    const bool isQuiet = state.waiting.empty() && state.touches.empty() && state.taken.empty();
    if (std::exchange(state.isQuiet, isQuiet) && isQuiet) return;

    std::erase_if(state.touches, HasEnded);
    for (Touch& touch : state.touches) touch.phase = Touch::Phase::Still, touch.moved = {0, 0};
    std::erase_if(state.taken, [](int finger) { return !FindTouch(finger); });
    for (auto& key : state.keys) key.pressed = key.released = false;
    state.wheel = {0, 0};

    std::vector<std::variant<Key, TypedText>> typed;
    while (!state.waiting.empty()) {
        const InputEvent& next = state.waiting.front();
        if (auto* touch = std::get_if<Touch>(&next)) {
            if (!Apply(*touch)) break;
        } else if (auto* change = std::get_if<KeyChange>(&next)) {
            auto& key = state.keys[static_cast<size_t>(change->key)];
            if (change->down) typed.emplace_back(change->key);
            if (!change->repeated) {
                (change->down ? key.pressed : key.released) = true;
                key.held = change->down;
            }
        } else if (auto* writing = std::get_if<TypedText>(&next)) {
            typed.emplace_back(*writing);
        } else if (auto* wheel = std::get_if<WheelTurn>(&next)) {
            state.wheel += wheel->steps;
        } else if (std::ranges::all_of(state.touches, HasEnded)) {  // a finger on the screen comes first
            state.pointer = std::get<PointerMove>(next).position;
        }
        state.waiting.pop_front();
    }

    // Uses a copy of the list, because a handler may do anything, even reset the input.
    for (const Touch& touch : std::vector(state.touches)) {
        if (touch.phase == Touch::Phase::Still) continue;
        Input::OnTouch()(touch);
        if (!Input::IsTaken(touch.finger)) Input::OnFreeTouch()(touch);
    }
    for (const auto& entry : typed) {
        if (auto* key = std::get_if<Key>(&entry)) {
            Input::OnKey()(*key);
        } else {
            const auto& writing = std::get<TypedText>(entry);
            Input::OnText()(writing.text, writing.isDone);
        }
    }
}

const bool dispatchesInput = [] {
    Loop::OnInput().Add<&Dispatch>();
    return true;
}();

}  // namespace

Vector2 Input::Pointer() { return state.pointer; }
std::span<const Touch> Input::Touches() { return state.touches; }
void Input::SetMultiTouch(bool on) { state.multiTouch = on; }
bool Input::IsPressed(Key key) { return state.keys[static_cast<size_t>(key)].pressed; }
bool Input::IsHeld(Key key) { return state.keys[static_cast<size_t>(key)].held; }
bool Input::IsReleased(Key key) { return state.keys[static_cast<size_t>(key)].released; }
Vector2 Input::Wheel() { return state.wheel; }

void Input::Take(int finger) {
    if (!IsTaken(finger)) state.taken.push_back(finger);
}
bool Input::IsTaken(int finger) {
    return std::find(state.taken.begin(), state.taken.end(), finger) != state.taken.end();
}

Event<void(const Touch&)>& Input::OnTouch() {
    static auto& event = *new Event<void(const Touch&)>;
    return event;
}
Event<void(const Touch&)>& Input::OnFreeTouch() {
    static auto& event = *new Event<void(const Touch&)>;
    return event;
}
Event<void(Key)>& Input::OnKey() {
    static auto& event = *new Event<void(Key)>;
    return event;
}
Event<void(std::string_view, bool)>& Input::OnText() {
    static auto& event = *new Event<void(std::string_view, bool)>;
    return event;
}

void Input::FeedTouch(int finger, Touch::Phase phase, Vector2 position) {
    state.waiting.emplace_back(Touch{finger, phase, position, {0, 0}});
}
void Input::FeedKey(Key key, bool down, bool repeated) {
    state.waiting.emplace_back(KeyChange{key, down, repeated});
}
void Input::FeedText(std::string_view text, bool isDone) {
    state.waiting.emplace_back(TypedText{std::string(text), isDone});
}
void Input::FeedWheel(Vector2 steps) { state.waiting.emplace_back(WheelTurn{steps}); }
void Input::FeedPointer(Vector2 position) { state.waiting.emplace_back(PointerMove{position}); }

void Input::ReleaseAll() {
    for (const Touch& touch : state.touches)
        if (!HasEnded(touch)) FeedTouch(touch.finger, Touch::Phase::Cancelled, touch.position);
    for (size_t key = 0; key < state.keys.size(); ++key)
        if (state.keys[key].held) FeedKey(static_cast<Key>(key), false);
}

void Input::Reset() { state = {}; }

}  // namespace talvenor
