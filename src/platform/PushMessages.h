#pragma once

#include <string_view>

#include "engine/core/Event.h"

namespace talvenor {

/// Messages that the device receives for the game; whoever sends them decides what they say, and when.
/// Whoever talks to its push service raises the event, on the main thread; on a computer there is none.
struct PushMessages {
    static Event<void(std::string_view body)>& OnReceived() {
        static auto& event = *new Event<void(std::string_view)>;
        return event;
    }
};

}  // namespace talvenor
