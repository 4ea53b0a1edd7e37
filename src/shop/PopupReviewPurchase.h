#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;
struct GiftPack;

struct PopupReviewPurchaseParam {
    Text Title, Description;
    Text ProductId;
    int MerchentItemId = 0;  // the offer's number in its shop, for OnBuyAction
    std::shared_ptr<GiftPack> Reward;
    std::string Price;  // from the offer's own table, for Products::PriceOf
    std::function<void(const Text& productId, int merchantItemId, bool isEventOffer)> OnBuyAction;
    bool IsActiveEventOffer = false;
};

/// Shows the contents of an offer before the player pays. The dialog itself buys nothing; OnBuyAction does.
class PopupReviewPurchase : public DialogWith<PopupReviewPurchaseParam> {
public:
    Ref<Label> TextTitle, TextDescription;
    Ref<ItemGrid> RewardView;
    Ref<Button> btnConfirm;

    void OnButtonConfirmClick();
    void Shown() override;
};

}  // namespace talvenor
