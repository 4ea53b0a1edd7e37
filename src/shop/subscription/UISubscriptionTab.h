#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class CountTimerComp;
class SubscriptionTabComp;

/// Tells whether the player is subscribed. A tap opens a panel that tells more.
class UISubscriptionTab : public Component {
public:
    Ref<CountTimerComp> txtStatus;

    void LoadUI();
    void OnClicked();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<SubscriptionTabComp> pnlSubscription_;
};

}  // namespace talvenor
