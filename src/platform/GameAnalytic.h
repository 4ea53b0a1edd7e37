#pragma once

#include <string_view>

#include "engine/core/Event.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Tells the analytics services what happens in the game. Nobody waits for them, and nothing is kept.
class GameAnalytic {
public:
    using Details = Map<Text, Text>;

    /// While it is on, events are sent 5 seconds later: the services are still starting.
    static inline bool useDelay = false;

    static void AddCustomEvent(std::string_view event, const Details& details = kEmpty);
    static void LoadStartupSceneSuccess() { AddCustomEvent("load_startup_scene_success"); }
    /// What is known of the player: "playfab_id", "server".
    static void SetUserProperty(std::string_view property, const Text& value) {
        OnUserProperty()(property, value);
    }

    // Where services listen.
    static Event<void(std::string_view event, const Details&)>& OnEvent();
    static Event<void(std::string_view property, const Text& value)>& OnUserProperty();
};

}  // namespace talvenor
