#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "model/shop/StoreOffer.h"

namespace talvenor {

class Button;
class Image;
class ItemDetailsComp;
class Label;

/// An item in a store, with its price.
class StoreSlot : public Component {
public:
    Ref<ItemDetailsComp> item;
    Ref<Image> imgRace;
    Ref<SceneObject> saleOff, purchasedGO, Notify;
    Ref<SceneObject> Best;  // marks the best offer of a store
    Ref<Label> txt_sale_off;
    Ref<Button> btnTapPurchase;
    std::function<void()> OnClick;  // for stores that have a dialog of their own

    /// Shows an offer. If `canPurchase` is false, the button only shows the price.
    void LoadUI(const StoreOffer& offer, bool isBought, bool canPurchase = true);
    /// Opens a dialog that describes the offer and sells it.
    void OnItemClick();

private:
    StoreOffer offer_;
};

}  // namespace talvenor
