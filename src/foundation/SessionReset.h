#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// Returns the event that is raised when the session ends. Code that keeps data, dialogs or connections of
/// the session has to drop them then.
inline Event<void()>& OnSessionReset() {
    static Event<void()> event;
    return event;
}

}  // namespace talvenor
