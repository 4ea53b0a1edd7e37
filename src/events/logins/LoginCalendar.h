#pragma once

#include <optional>
#include <vector>

#include "events/logins/LoginDayCard.h"
#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// A login calendar. Closing it claims the day that `Due` returns.
class LoginCalendar : public UIDialog {
public:
    Ref<SceneObject> pnlDays;
    Ref<Label> txtProgress;
    Ref<SceneObject> btnClaim, btnClose;  // both close the dialog

    void Shown() override;
    void CloseDialog() override;

protected:
    /// Draws the calendar. Also called when the server has sent new data.
    virtual void Setup() = 0;
    /// Returns the index of the day that closing the calendar claims, if there is one.
    virtual std::optional<int> Due() const = 0;
    virtual void ClaimDay(int day) = 0;

    /// Shows a tile for each reward, the first `taken` of them as claimed. With `countsDue`, the progress
    /// includes the day that can be claimed now.
    void ShowDays(const std::vector<GiftPack>& rewards, int taken, bool countsDue = false);
    /// Returns the reward to show for a day that gives several.
    static GiftPack MainReward(const GiftPack& all);

    Claim claim_{this};
};

}  // namespace talvenor
