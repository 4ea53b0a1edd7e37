#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;
class SubscriptionTabComp;

/// Whether the player is subscribed. A tap tells more, over the dialog that it stands in.
class UISubscriptionTab : public Component {
public:
    Ref<Label> txtStatus;

    void LoadUI();
    void OnClicked();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<SubscriptionTabComp> pnlSubscription_;
};

}  // namespace talvenor
