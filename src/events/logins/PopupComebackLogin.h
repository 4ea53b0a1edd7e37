#pragma once

#include "events/logins/LoginCalendar.h"

namespace talvenor {

/// The login calendar for a player who was away for a long time.
class PopupComebackLogin : public LoginCalendar {
protected:
    void Setup() override;
    std::optional<int> Due() const override;
    void ClaimDay(int day) override;
};

}  // namespace talvenor
