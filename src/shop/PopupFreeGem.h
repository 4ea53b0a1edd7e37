#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;

/// A few gems for each video that the player watches.
class PopupFreeGem : public UIDialog {
public:
    Ref<Label> TextGem, TextRemainingClaim;
    Ref<Button> btnWatch;

    void OnClickedWatchAd();

    void Shown() override;

private:
    static int Remaining();
    void UpdateRemainingClaim();
    static void ClaimReward();
};

}  // namespace talvenor
