#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ItemGrid;

/// A gift that comes with the player's first purchase.
class PopupFirstPurchase : public UIDialog {
public:
    Ref<ItemGrid> RewardView;
    Ref<Button> btnCollect, btnVisitStore;

    void OnButtonCollect();
    void OnButtonVisitStore();
    void Shown() override;

private:
    Claim claim_{this};
};

}  // namespace talvenor
