#pragma once

#include <string_view>

#include "engine/core/Event.h"

namespace talvenor {

/// What players write to the makers of the game. Whoever carries it there listens; on a computer there is
/// nobody.
struct UserReporting {
    static Event<void(std::string_view summary, std::string_view platformVersion)>& OnReport() {
        static auto& event = *new Event<void(std::string_view, std::string_view)>;
        return event;
    }
};

}  // namespace talvenor
