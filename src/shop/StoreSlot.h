#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "model/shop/StoreOffer.h"

namespace talvenor {

class Button;
class Image;
class ItemDetailsComp;
class Label;

/// A thing in a store, with its price.
class StoreSlot : public Component {
public:
    Ref<ItemDetailsComp> item;
    Ref<Image> imgRace;
    Ref<SceneObject> saleOff, purchasedGO, Notify;
    Ref<Label> txt_sale_off;
    Ref<Button> btnTapPurchase;
    std::function<void()> OnClick;  // where the store has a dialog of its own

    /// What can't be bought yet only shows its price.
    void LoadUI(const StoreOffer& offer, bool isBought, bool canPurchase = true);
    /// Opens a dialog that describes the offer and sells it.
    void OnItemClick();

private:
    StoreOffer offer_;
};

}  // namespace talvenor
