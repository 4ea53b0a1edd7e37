#pragma once

#include <string_view>

#include "engine/core/Event.h"

namespace talvenor {

/// Tells the analytics services what happens in the game. Nobody waits for them, and nothing is kept.
class GameAnalytic {
public:
    /// While it is on, events are sent 5 seconds later: the services are still starting.
    static inline bool useDelay = false;

    static void AddCustomEvent(std::string_view event);
    static void LoadStartupSceneSuccess() { AddCustomEvent("load_startup_scene_success"); }

    /// Where services listen.
    static Event<void(std::string_view event)>& OnEvent();
};

}  // namespace talvenor
