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
    /// Returns how many videos the player can still watch today.
    static int Remaining();

    void Shown() override;

private:
    void UpdateRemainingClaim();
    static void ClaimReward();
};

}  // namespace talvenor
