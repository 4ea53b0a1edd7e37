#pragma once

#include "events/logins/LoginCalendar.h"

namespace talvenor {

struct ConfigEventLoginRecord;
struct LoginManualClaimModel;

/// The calendar of a feast. Those of seven days have a row with a button for each; the others are tiles, and
/// give what is due when they are closed.
class PopupEventLogin : public DialogWith<const ConfigEventLoginRecord*, LoginCalendar> {
public:
    Ref<SceneObject> pnlContent;  // the rows
    Ref<Label> txtEventName, txtEventTime;

protected:
    void Setup() override;
    std::optional<int> Due() const override;
    void ClaimDay(int day) override;

private:
    void ShowRows(const LoginManualClaimModel& model);

    const ConfigEventLoginRecord* config_ = nullptr;
};

}  // namespace talvenor
