#pragma once

#include <string_view>

#include "engine/core/Event.h"

namespace talvenor {

/// Messages for the game that the device receives from its push service. Code for a platform raises the
/// event, on the main thread; a computer has no such service.
struct PushMessages {
    static Event<void(std::string_view body)>& OnReceived() {
        static auto& event = *new Event<void(std::string_view)>;
        return event;
    }
};

}  // namespace talvenor
