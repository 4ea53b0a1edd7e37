#include "platform/GameAnalytic.h"

#include <string>

#include "engine/time/After.h"

namespace talvenor {

void GameAnalytic::AddCustomEvent(std::string_view event, const Details& details) {
    if (useDelay)
        AfterUnscaled(5, [event = std::string(event), details] { OnEvent()(event, details); });
    else
        OnEvent()(event, details);
}

Event<void(std::string_view, const GameAnalytic::Details&)>& GameAnalytic::OnEvent() {
    static auto& event = *new Event<void(std::string_view, const Details&)>;
    return event;
}

Event<void(std::string_view, const Text&)>& GameAnalytic::OnUserProperty() {
    static auto& event = *new Event<void(std::string_view, const Text&)>;
    return event;
}

}  // namespace talvenor
