#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// A pack for nothing and another for a video. Its packs are not decided yet, so its buttons give nothing.
class PopupAdsFreePack : public UIDialog {
public:
    Ref<Label> txtFreePackAvailable, txtAdsPackAvailable, txtCooldownAds;
    int timeRemainCooldown = 0;  // seconds

    void OnClickedClaimFreePack() {}
    void OnClickedClaimAdsPack() {}
    /// A second of the wait for the next one. Repeated by whoever begins it, until it is over.
    void InvokeCooldown();
};

}  // namespace talvenor
