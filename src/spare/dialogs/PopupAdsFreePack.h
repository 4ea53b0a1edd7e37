#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// A free pack, and another one for a video. Their contents aren't decided yet, so the buttons give nothing.
class PopupAdsFreePack : public UIDialog {
public:
    Ref<Label> txtFreePackAvailable, txtAdsPackAvailable, txtCooldownAds;
    int timeRemainCooldown = 0;  // seconds

    void OnClickedClaimFreePack() {}
    void OnClickedClaimAdsPack() {}
    /// Counts one second of the wait for the next video. The caller has to repeat it until the wait is over.
    void InvokeCooldown();
};

}  // namespace talvenor
