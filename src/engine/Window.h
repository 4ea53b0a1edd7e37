#pragma once

#include <string>

#include "engine/core/Event.h"

namespace talvenor {

class Picture;

/// The window through which the game is played, and heard.
class Window {
public:
    /// False, with the reason in the log, where there is no display.
    static bool Open(const std::string& title, const Picture& icon);
    /// Tells why there will be none: whoever has started the game from a menu sees no terminal.
    static void Apologise(const std::string& title, const std::string& reason);
    /// Runs the game until the player closes the window or the game quits.
    static void Run();
    /// At most so many pictures a second; the display may show fewer.
    static void SetFrameRate(int framesPerSecond) { frameRate = framesPerSecond; }
    static int FrameRate() { return frameRate; }

    static Event<void(bool hasFocus)>& OnFocusChanged();

    /// Opens a page in the player's browser; only of the web, whatever the address says.
    static void ShowPage(const std::string& address);

    /// Plays so many seconds without a window and writes what there is to see then, in as many pixels as the
    /// screen has. False when the file can't be written.
    static bool Screenshot(const std::string& file, double seconds);

private:
    static inline int frameRate = 60;
};

}  // namespace talvenor
