#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// Offers a free pack, and another one for a video. The buttons do nothing yet.
class PopupAdsFreePack : public UIDialog {
public:
    Ref<Label> txtFreePackAvailable, txtAdsPackAvailable, txtCooldownAds;
    int timeRemainCooldown = 0;  // seconds

    void OnClickedClaimFreePack() {}
    void OnClickedClaimAdsPack() {}
    /// Counts one second of the wait for the next video. Repeat it with Every(1, dialog, ...), which it
    /// cancels at the end of the wait.
    void InvokeCooldown();
};

}  // namespace talvenor
