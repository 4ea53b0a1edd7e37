#pragma once

#include <functional>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/values/DateTime.h"

namespace talvenor {

/// The clock of the account service, so that all players have the same day.
class GlobalTimer : public Component {
public:
    /// Returns the service's time, or the device's time until the service has answered.
    static DateTime timeServer() { return Now(); }
    static void SetTimeServer(DateTime now);
    /// Returns the next midnight by this clock.
    static DateTime GetServerNextDay();
    static Event<void()>& OnChangedDay();
    /// True once the service has answered, or has failed to answer five times.
    static bool gotServerTime;
    /// Asks the service for its time, up to five times, and tells `callback` whether it has answered. Does
    /// nothing without a login.
    static void GetServerTime(std::function<void(bool)> callback = {}, int attempt = 0);

    void OnFirstFrame() override;

private:
    static DateTime Now();
    static void Begin();
    void Step();

    static TimeSpan difference;  // between the service's clock and the device's
    static DateTime nextDate;
};

}  // namespace talvenor
