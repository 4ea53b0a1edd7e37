#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Label;
class OfferCard;

/// A perk of the subscription.
class SubscriptionSlotComp : public Component {
public:
    Ref<Label> NumOfSlot, SlotDescription;
};

/// A panel over a dialog. It shows what subscribers get, and sells subscriptions.
class SubscriptionTabComp : public OverPanel {
public:
    Ref<SceneObject> SlotContent, FooterContent, ManageSubs;
    Ref<Label> SubscribedTs;

    void SetUpData();
    /// Opens the phone's store, because subscriptions are ended where they are paid.
    void OnClickedCancelSubsButton();

    void OnEnabled() override { SetUpData(); }
};

}  // namespace talvenor
