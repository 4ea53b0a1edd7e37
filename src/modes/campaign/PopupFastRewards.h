#pragma once

#include "foundation/PreventSendMultiRequests.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Label;
struct FastReward;

/// Idle rewards of the next minutes at once: a few times a day, and the first is free.
class PopupFastRewards : public UIDialog {
public:
    Ref<CountTimerComp> Cooldown;
    Ref<Label> txt_remainingUses, txtForwardMinutes;
    Ref<Button> ButtonClaim;

    void OnClaimButtonClick();

    void Shown() override;

private:
    static FastReward Today();
    static int RemainingUses(const FastReward& today);
    void Refresh();

    PreventSendMultiRequests preventer_;
};

}  // namespace talvenor
