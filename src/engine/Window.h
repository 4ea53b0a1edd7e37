#pragma once

#include <string>

#include "engine/core/Event.h"

namespace talvenor {

class Picture;

/// The game's window, with its input and its sound.
class Window {
public:
    /// Opens the window. If it can't, logs the reason and returns false.
    static bool Open(const std::string& title, const Picture& icon);
    /// Shows an error in a message box, because a player who started the game from a menu sees no terminal.
    static void ShowStartupError(const std::string& title, const std::string& reason);
    /// Runs the game until the player closes the window or the game quits.
    static void Run();
    /// Limits the frames per second; the display may show fewer.
    static void SetFrameRate(int framesPerSecond) { frameRate = framesPerSecond; }
    static int FrameRate() { return frameRate; }
    /// Keeps the desktop from darkening or locking the screen while the player touches nothing. It is off at
    /// first.
    static void KeepScreenOn(bool isOn);

    static Event<void(bool hasFocus)>& OnFocusChanged();

    /// Opens a page in the player's browser. Addresses other than http and https are refused.
    static void OpenWebPage(const std::string& address);

    /// Plays `seconds` without a window, then writes a picture of the screen in its full resolution. Returns
    /// false if the file can't be written.
    static bool Screenshot(const std::string& file, double seconds);

private:
    static inline int frameRate = 60;
};

}  // namespace talvenor
