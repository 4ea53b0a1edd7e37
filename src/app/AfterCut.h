#pragma once

namespace talvenor {

/// What a lost connection changes on the screen. A battle, a recording and their results stay, and go on.
/// Elsewhere everything may be out of date when the connection is back: the menu is built anew then, with the
/// board of the matrix over it if the player was there.
///
/// This is called when he wants the connection back, and closes the dialogs of the menu, also that of a team
/// set-up. The rest follows from the new login.
void CloseBeforeReconnect();

}  // namespace talvenor
