#pragma once

#include <functional>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/values/DateTime.h"

namespace talvenor {

/// The clock of the account service: all players have the same day, whatever their devices say.
class GlobalTimer : public Component {
public:
    /// The device's time until the service has been asked.
    static DateTime timeServer() { return Now(); }
    static void SetTimeServer(DateTime now);
    /// The midnight to come.
    static DateTime GetServerNextDay();
    static Event<void()>& OnChangedDay();
    /// Whether the service has answered, or refused for good.
    static bool gotServerTime;
    /// Asks up to five times and hears whether that has helped. Does nothing before a login.
    static void GetServerTime(std::function<void(bool)> callback = {}, int attempt = 0);

    void OnFirstFrame() override;

private:
    static DateTime Now();
    static void Begin();
    void Step();

    static TimeSpan difference;  // from the device's clock
    static DateTime nextDate;
};

}  // namespace talvenor
