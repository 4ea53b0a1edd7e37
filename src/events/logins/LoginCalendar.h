#pragma once

#include <optional>
#include <vector>

#include "events/logins/LoginDayCard.h"
#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// A login calendar whose days are claimed one after the other. Closing it claims the day that is due.
class LoginCalendar : public UIDialog {
public:
    Ref<SceneObject> pnlDays;
    Ref<Label> txtProgress;
    Ref<SceneObject> btnClaim, btnClose;  // both close the dialog

    void Shown() override;
    void CloseDialog() override;

protected:
    /// Draws the calendar, also when a new day has come.
    virtual void Setup() = 0;
    /// Returns the index of the day that can be claimed now, if there is one.
    virtual std::optional<int> Due() const = 0;
    virtual void ClaimDay(int day) = 0;

    /// Shows a tile for each reward, the first `taken` of them as claimed. `countsDue` also adds the day that
    /// can be claimed to the number of days.
    void ShowDays(const std::vector<GiftPack>& rewards, int taken, bool countsDue = false);
    /// Returns the reward to show for a day that gives several: its currency, or else its last item.
    static GiftPack MainReward(const GiftPack& all);

    Claim claim_{this};
};

}  // namespace talvenor
