#pragma once

namespace talvenor {

/// Ends the session and goes back to scene_login. Code that keeps data of the session clears it on
/// OnSessionReset (foundation/SessionReset.h).
void ReturnToLogin();

}  // namespace talvenor
