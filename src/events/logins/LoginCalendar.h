#pragma once

#include <optional>
#include <vector>

#include "events/logins/LoginDayCard.h"
#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// A login calendar whose days come one after the other. Whoever closes it takes the day that is due.
class LoginCalendar : public UIDialog {
public:
    Ref<SceneObject> pnlDays;
    Ref<Label> txtProgress;
    Ref<SceneObject> btnClaim, btnClose;  // both close it

    void Shown() override;
    void CloseDialog() override;

protected:
    /// Also when a new day has come.
    virtual void Setup() = 0;
    /// The place of the day that may be taken now; none when there is none.
    virtual std::optional<int> Due() const = 0;
    virtual void ClaimDay(int day) = 0;

    /// A tile for each reward, of which so many are taken.
    void ShowDays(const std::vector<GiftPack>& rewards, int taken);
    /// Of a day that gives several things, the one to show: its currency, or else its last item.
    static GiftPack MainReward(const GiftPack& all);

    Claim claim_{this};
};

}  // namespace talvenor
