#pragma once

#include <string>

#include "engine/core/Event.h"

namespace talvenor {

class Picture;

/// The window through which the game is played, and heard.
class Window {
public:
    /// Returns false if there is no display, with the reason in the log.
    static bool Open(const std::string& title, const Picture& icon);
    /// Shows a message box that says why there is no window, because a player who started the game from a
    /// menu sees no terminal.
    static void Apologise(const std::string& title, const std::string& reason);
    /// Runs the game until the player closes the window or the game quits.
    static void Run();
    /// Limits the frames per second; the display may show fewer.
    static void SetFrameRate(int framesPerSecond) { frameRate = framesPerSecond; }
    static int FrameRate() { return frameRate; }
    /// While this is off, as at first, the desktop may darken or lock the screen if nobody touches anything.
    static void KeepScreenOn(bool isOn);

    static Event<void(bool hasFocus)>& OnFocusChanged();

    /// Opens a page in the player's browser. Addresses other than http and https are refused.
    static void ShowPage(const std::string& address);

    /// Plays `seconds` without a window, then writes a picture of the screen in its full resolution. False if
    /// the file can't be written.
    static bool Screenshot(const std::string& file, double seconds);

private:
    static inline int frameRate = 60;
};

}  // namespace talvenor
