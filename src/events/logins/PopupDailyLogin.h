#pragma once

#include "events/logins/LoginCalendar.h"

namespace talvenor {

class Image;

/// The login calendar with a reward for each day.
class PopupDailyLogin : public LoginCalendar {
public:
    Ref<Image> imgHero;  // the hero on this page of the calendar

protected:
    void Setup() override;
    std::optional<int> Due() const override;
    void ClaimDay(int day) override;
};

}  // namespace talvenor
