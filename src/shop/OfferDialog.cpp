#include "shop/OfferDialog.h"

#include <utility>

#include "assets/audio/SfxManager.h"
#include "config/ConfigBeginnerAndAdvancePack.h"
#include "config/ConfigLimitOfferProduct.h"
#include "config/ConfigLoginPackOffer.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFCatalog.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "items/GameShareUtils.h"
#include "items/ItemGrid.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/OfferMessages.h"
#include "platform/GameAnalytic.h"
#include "platform/UICachedDataManager.h"
#include "shop/GiftPack.h"
#include "shop/MerchantShopType.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/Products.h"
#include "shop/Purchase.h"
#include "shop/ShopOffers.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(OfferDialog, Extends<UIDialog>(), Member<&Self::TxtTitle>(), Member<&Self::TextCon>(),
         Member<&Self::TextBonus>(), Member<&Self::RewardView>(), Member<&Self::TextExpireTime>(),
         Member<&Self::btnBuy, &Self::OnButtonBuyClick>());
DESCRIBE(PopupPersonalOffer, Extends<OfferDialog>());
DESCRIBE(PopupLoginPackOffer, Extends<OfferDialog>());

void OfferDialog::Show(const Offer& offer) {
    const auto write = [](const Ref<Label>& label, const std::string& text) {
        label->SetText(text);
        label->Owner().SetActive(!text.empty());
    };
    write(TxtTitle, offer.title);
    write(TextCon, offer.condition);
    write(TextBonus, offer.bonus);
    RewardView->SetGiftPack(offer.reward);
    btnBuy->Owner().GetInChildren<Label>(true)->SetText(Products::PriceOf(offer.product));
    TextExpireTime->Init(
        {}, offer.end, [this] { CloseDialog(); }, "UI_OFFER_DISAPPEARS_IN");
}

// --- For what was reached

static std::string ConditionOf(std::string_view requirement) {
    const auto parts = Split(requirement, ';');
    if (parts.size() < 2) return "";
    const std::string what = Translate("UI_" + std::string(parts[0]));
    const std::string where =
        parts[0] == "CHAPTER" && parts.size() > 2
            ? Translate("UI_STAGE") + " " + std::string(parts[1]) + "-" + std::string(parts[2])
            : std::string(parts[1]);
    return Format(Translate("UI_PERSONAL_OFFER_CON"), what, where);
}

void PopupPersonalOffer::Shown() {
    SfxManager::Play2D("SFX_PlayerLevelUp");
    ShopPersonalOffer offer{.shopId = 19, .expiredAt = UtcTime::Now().AddDays(1)};
    if (!useMockupData) offer = *std::any_cast<const std::shared_ptr<ShopPersonalOffer>&>(Parameter);
    shopId_ = offer.shopId;
    const auto* pack = GameConfigManager::ConfigBeginnerAndAdvancePack->GetConfigById(shopId_);
    if (!pack || offer.bought) {
        LogError("Config PersonalOffer {} is not exist, or bought", shopId_);
        return CloseDialog();
    }
    Show({.title = Translate(pack->displayName),
          .condition = ConditionOf(pack->requirement),
          .bonus = Format(Translate("UI_BONUS_VALUE"), pack->bonus),
          .reward = std::make_shared<GiftPack>(pack->ConvertToGiftPack()),
          .product = pack->productId,
          .end = offer.expiredAt});
}

void PopupPersonalOffer::OnButtonBuyClick() {
    const auto* pack = GameConfigManager::ConfigBeginnerAndAdvancePack->GetConfigById(shopId_);
    if (!pack || useMockupData) return;
    if (const auto* product =
            GameConfigManager::ConfigLimitOfferProduct->GetConfigRecordByProductId(pack->productId))
        ServerAPINetwork::Instance().SendMessage(
            SaveLimitOfferDestinyRequest{.productId = product->id,
                                         .merchantType = static_cast<int>(MerchantShopType::PERSONAL_OFFER),
                                         .merchantItemId = shopId_});
    Purchase::Buy(pack->productId, [self = Ref(this)] {
        if (self) self->CloseDialog();
    });
}

// --- For coming back

void PopupLoginPackOffer::Shown() {
    const auto* isDue = std::any_cast<bool>(&Parameter);
    isSendUpdateOffer_ = isDue && *isDue;
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const int spent = me ? me->Statistic.SpendMoney : 0;
    const auto& [row, bundle] =
        spent < 5     ? std::pair("login_small_offer_reward", UICachedDataManager::LoginSmallOffer())
        : spent <= 50 ? std::pair("login_offer_medium_reward", UICachedDataManager::LoginMediumOffer())
                      : std::pair("login_offer_big_reward", UICachedDataManager::LoginBigOffer());
    const auto* pack = GameConfigManager::ConfigLoginPackOffer->GetConfigByRemoteId(row);
    if (!pack) return CloseDialog();
    const auto record = me ? me->Data.KeyShop.shopLoginOffer : nullptr;
    offer_ = {.title = Translate(pack->bonus),
              .condition = Translate(pack->description),
              .reward = std::make_shared<GiftPack>(),
              .product = pack->productId,
              .end = record && !useMockupData ? record->expiredAt : UtcTime::Now().AddDays(1)};
    GameShareUtils::ConvertCatalogContainerToGiftPack(PFCatalog::FindCatalogItem(bundle), *offer_.reward);
    Show(offer_);
    if (me && !offer_.reward->IsEmpty())
        GameAnalytic::ViewLoginOffers(bundle, me->Statistic.Stage, me->Statistic.Server);
}

void PopupLoginPackOffer::OnButtonBuyClick() {
    UIManager::Instance().ShowDialog(
        UIDialogName::PopupReviewPurchase,
        PopupReviewPurchase::Param{.Title = offer_.title,
                                   .ProductId = offer_.product,
                                   .Reward = offer_.reward,
                                   .OnBuyAction = [self = Ref(this)](const Text& product, int, bool) {
                                       Purchase::Buy(product, [self] {
                                           if (self) self->CloseDialog();
                                       });
                                   }});
}

void PopupLoginPackOffer::Hidden() {
    if (std::exchange(isSendUpdateOffer_, false) && ServerAPINetwork::HasInstance())
        ServerAPINetwork::Instance().SendRequest(
            UpdateLoginOfferPackRequest{.limitShowUp = UICachedDataManager::LoginOfferRepeatTime()}, {});
}

}  // namespace talvenor
