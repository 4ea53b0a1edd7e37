#pragma once

#include "events/logins/LoginCalendar.h"

namespace talvenor {

/// For a player who was away for long.
class PopupComebackLogin : public LoginCalendar {
protected:
    void Setup() override;
    std::optional<int> Due() const override;
    void ClaimDay(int day) override;
};

}  // namespace talvenor
