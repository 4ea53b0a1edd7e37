#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// Raised when the game leaves an account, and goes back to the login, so that code which keeps data, dialogs
/// or connections of the session can drop them.
inline Event<void()>& OnSessionReset() {
    static Event<void()> event;
    return event;
}

}  // namespace talvenor
