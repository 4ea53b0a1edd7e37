#include "platform/GameAnalytic.h"

#include <string>

#include "engine/time/After.h"

namespace talvenor {

void GameAnalytic::AddCustomEvent(std::string_view event) {
    if (useDelay)
        AfterUnscaled(5, [event = std::string(event)] { OnEvent()(event); });
    else
        OnEvent()(event);
}

Event<void(std::string_view)>& GameAnalytic::OnEvent() {
    static auto& event = *new Event<void(std::string_view)>;
    return event;
}

}  // namespace talvenor
