#pragma once

namespace talvenor {

/// Ends the session and begins anew with scene_login. Whoever keeps something of the session follows
/// OnSessionReset (foundation/SessionReset.h).
void ReturnToLogin();

}  // namespace talvenor
