#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// Raised when the game leaves an account, and goes back to the login. Whoever keeps data, dialogs or
/// connections of the session follows it.
inline Event<void()>& OnSessionReset() {
    static Event<void()> event;
    return event;
}

}  // namespace talvenor
