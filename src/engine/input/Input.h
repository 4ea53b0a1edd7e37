#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/math/Rect.h"

namespace talvenor {

enum class Key : uint8_t {
    None,
    Escape,
    Return,
    Space,
    Backspace,
    Delete,
    Tab,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Digit0,
    Digit1,
    Digit2,
    Digit3,
    Digit4,
    Digit5,
    Digit6,
    Digit7,
    Digit8,
    Digit9,
    A,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    Control,
    Shift,
    Alt,
    Count
};

/// A finger on the screen, or the mouse while its left button is down.
struct Touch {
    enum class Phase : uint8_t { Began, Moved, Still, Ended, Cancelled };
    static constexpr int kMouse = -1;
    int finger = 0;  // or kMouse
    Phase phase = Phase::Began;
    Vector2 position{0};  // units of the screen, as in Painter
    Vector2 moved{0};     // since the last frame
};

/// The player's input. It changes only at the start of a frame, so all code sees the same during a frame.
class Input {
public:
    /// Returns the place of the mouse or of the first finger, even if nothing is pressed.
    static Vector2 Pointer();
    /// Returns all touches, including those that ended in this frame.
    static std::span<const Touch> Touches();
    /// Sets whether several fingers count, or only the first one.
    static void SetMultiTouch(bool on);

    static bool IsPressed(Key key);  // went down in this frame
    static bool IsHeld(Key key);
    static bool IsReleased(Key key);  // went up in this frame; the back button of a phone is Escape

    /// Returns the steps of the mouse wheel in this frame. y is positive for scrolling up.
    static Vector2 Wheel();

    /// Raised at the start of a frame, before any hook, for each touch that has changed. Widgets use it.
    static Event<void(const Touch&)>& OnTouch();
    /// Keeps a touch from the world: OnFreeTouch is only raised for touches that have not been taken.
    static void Take(int finger);
    static bool IsTaken(int finger);
    static Event<void(const Touch&)>& OnFreeTouch();

    /// Raised when a key goes down, and repeatedly while it is held, as in typing.
    static Event<void(Key)>& OnKey();
    /// Raised when the player types a text. Unless `isDone`, it is the word that an input method is still
    /// composing, and the next text replaces it.
    static Event<void(std::string_view text, bool isDone)>& OnText();
    /// Begins to take typed text, for which a phone opens its keyboard. `area` is where the text stands.
    static void StartTextInput(Rect area);
    static void StopTextInput();

    /// Add input, which takes effect from the next frame on. The window calls these functions, and so does
    /// code that acts as the player, as in tests.
    static void FeedTouch(int finger, Touch::Phase phase, Vector2 position);
    static void FeedKey(Key key, bool down, bool repeated = false);
    static void FeedText(std::string_view text, bool isDone = true);
    static void FeedWheel(Vector2 steps);
    static void FeedPointer(Vector2 position);
    /// Cancels the touches and lets go of the keys, as when another window comes to the front.
    static void ReleaseAll();
    static void Reset();
};

}  // namespace talvenor
