#pragma once

namespace talvenor {

enum class GameMode : int;

/// After a battle the player is where it came from.
struct WayBack {
    /// Opens the dialogs that lead to the battles of a mode, if there are any.
    static void Show(GameMode mode);
};

}  // namespace talvenor
