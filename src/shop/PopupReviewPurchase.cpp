#include "shop/PopupReviewPurchase.h"

#include <utility>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "items/ItemGrid.h"
#include "model/items/GiftPack.h"
#include "platform/Products.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(PopupReviewPurchase, Extends<UIDialog>(), MEMBERS(TextTitle, TextDescription, RewardView),
         Member<&Self::btnConfirm, &Self::OnButtonConfirmClick>());

void PopupReviewPurchase::Shown() {
    if (useMockupData) {
        param_ = {.Title = "Limit Offer", .Reward = std::make_shared<GiftPack>()};
        param_.Reward->IncGem(100);
        param_.Reward->IncGold(100);
    }
    TextTitle->SetText(param_.Title);
    TextDescription->SetText(param_.Description);
    TextDescription->Owner().SetActive(!param_.Description.empty());
    RewardView->SetGiftPack(param_.Reward);
    const std::string price = Products::PriceOf(param_.ProductId, param_.Price);
    ButtonExtension::SetText(*btnConfirm, price.empty() ? Translate("UI_CONFIRM") : price);
}

void PopupReviewPurchase::OnButtonConfirmClick() {
    const Param param = param_;
    const auto buy = std::exchange(param_.OnBuyAction, {});  // once, however often it is tapped
    CloseDialog();
    if (buy) buy(param.ProductId, param.MerchentItemId, param.IsActiveEventOffer);
}

}  // namespace talvenor
