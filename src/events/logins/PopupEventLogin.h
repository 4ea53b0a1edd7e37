#pragma once

#include "events/logins/LoginCalendar.h"

namespace talvenor {

class Image;
struct ConfigEventLoginRecord;
struct LoginManualClaimModel;

/// The login calendar of a feast. Some feasts have rows with buttons to claim a day. Others have tiles, and
/// closing the calendar claims the day that is due.
class PopupEventLogin : public DialogWith<const ConfigEventLoginRecord*, LoginCalendar> {
public:
    Ref<SceneObject> pnlContent;  // the rows
    Ref<Label> txtEventName, txtEventTime;
    Ref<Image> imgFeast;

protected:
    void Setup() override;
    std::optional<int> Due() const override;
    void ClaimDay(int day) override;

private:
    void ShowRows(const LoginManualClaimModel& model);

    const ConfigEventLoginRecord* config_ = nullptr;
};

}  // namespace talvenor
