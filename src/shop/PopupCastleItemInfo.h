#pragma once

#include <functional>
#include <memory>

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ItemDetailsComp;
class Label;
struct CastleStoreItem;

struct PopupCastleItemInfoParam {
    int idxItem = 0;  // in the store
    std::shared_ptr<CastleStoreItem> item;
    std::function<void()> callbackOnBuy;

    bool IsComplete() const { return item != nullptr; }
};

/// An item on sale for fame, for gems, or for either of them.
class PopupCastleItemInfo : public DialogWith<PopupCastleItemInfoParam> {
public:
    Ref<ItemDetailsComp> pnlItem;
    Ref<Label> txtItemName, txtItemDesc, txtQuantity;
    Ref<Button> btnGem, btnFame;

    void OnClickedBuyUsingGem() { Buy(true); }
    void OnClickedBuyUsingFame() { Buy(false); }

    void Shown() override;

private:
    void ShowTexts();
    void Buy(bool useGem);

    Claim claim_{this};
};

}  // namespace talvenor
