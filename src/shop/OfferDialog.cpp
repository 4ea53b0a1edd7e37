#include "shop/OfferDialog.h"

#include <set>
#include <utility>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigLoginPackOffer.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/MerchantShopType.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/SpenderTier.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"
#include "platform/Products.h"
#include "platform/UICachedDataManager.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/Purchase.h"
#include "shop/ShopSignals.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(OfferDialog, Extends<UIDialog>(), MEMBERS(imgIcon, TxtTitle, TextCon, TextBonus, RewardView, TextExpireTime),
         Member<&Self::btnBuy, &Self::OnButtonBuyClick>());
DESCRIBE(PopupPersonalOffer, Extends<OfferDialog>());
DESCRIBE(PopupLoginPackOffer, Extends<OfferDialog>());

void OfferDialog::Show(const std::optional<OfferCard::Offer>& offer) {
    if (!offer) return CloseDialog();
    const auto write = [](const Ref<Label>& label, const std::string& text) {
        label->SetText(text);
        label->Owner().SetActive(!text.empty());
    };
    buy_ = offer->onTap;
    imgIcon->SetPicture(SpriteResource::GetSprite(offer->icon));
    write(TxtTitle, offer->title);
    write(TextCon, offer->note);
    write(TextBonus, offer->badge);
    RewardView->SetGiftPack(offer->reward);
    ButtonExtension::SetText(*btnBuy, offer->price);
    TextExpireTime->Init(
        {}, offer->end, [this] { CloseDialog(); }, "UI_OFFER_DISAPPEARS_IN");
    Messages::ListenWhileShown<&OfferDialog::Leave>(MessageType::OnBuyFromMerchant, this);
}
void OfferDialog::OnButtonBuyClick() {
    if (buy_ && !useMockupData) buy_();
}

// --- The offer for reaching something

static std::string ConditionOf(std::string_view requirement) {
    const auto parts = Split(requirement, ';');
    if (parts.size() < 2) return "";
    const bool isStage = parts[0] == "CHAPTER" && parts.size() > 2;
    const std::string what = Translate(isStage ? "UI_CAMPAIGN" : "UI_" + std::string(parts[0]));
    const std::string where =
        isStage ? Translate("UI_STAGE_NUMBER", Format("{0}-{1}", parts[1], parts[2])) : std::string(parts[1]);
    return Format(Translate("UI_PERSONAL_OFFER_CON"), what, where);
}

std::optional<OfferCard::Offer> PopupPersonalOffer::CardOf(const ShopPersonalOffer& offer) {
    const auto* pack = GameConfigManager::ConfigBeginnerAndAdvancePack->GetConfigById(offer.shopId);
    if (!pack) {
        static std::set<int> logged;  // only once each, because the menu asks again and again
        if (logged.insert(offer.shopId).second)
            LogError("Config PersonalOffer {} is not exist", offer.shopId);
    }
    if (!pack || offer.bought) return std::nullopt;
    const auto buy = [pack] {
        BeginnerPackTab::SendMessageSaveLimitOfferDestiny(pack->productId, MerchantShopType::PERSONAL_OFFER,
                                                          pack->id);
        Purchase::Buy(pack->productId, Purchase::With(ClaimPersonalOfferRequest{.productId = pack->productId,
                                                                                .merchantItemId = pack->id}));
    };
    return OfferCard::Offer{.title = Translate(pack->displayName),
                            .note = ConditionOf(pack->requirement),
                            .icon = pack->icon,
                            .badge = pack->bonus.empty() ? "" : Translate("UI_BONUS_VALUE", pack->bonus),
                            .reward = Products::ContentsOf(*pack),
                            .price = Products::PriceOf(pack->productId, pack->price),
                            .end = offer.expiredAt,
                            .onTap = buy};
}

void PopupPersonalOffer::Shown() {
    SfxManager::Play2D("SFX_PlayerLevelUp");
    if (useMockupData)
        param_ = std::make_shared<ShopPersonalOffer>(
            ShopPersonalOffer{.shopId = 19, .expiredAt = UtcTime::Now().AddDays(1)});
    Show(param_ ? CardOf(*param_) : std::nullopt);
}

// --- The offer for coming back

/// Returns the row in ConfigLoginPackOffer for a player who has spent this much money.
static const char* LoginTier(int spent) {
    switch (SpenderTierOf(spent)) {
        case SpenderTier::free:
            return "login_small_offer_reward";
        case SpenderTier::dolphin:
            return "login_offer_medium_reward";
        default:
            return "login_offer_big_reward";
    }
}

std::optional<OfferCard::Offer> PopupLoginPackOffer::CardOf(const ClientDataPlayer& me) {
    const char* tier = LoginTier(me.Statistic.SpendMoney);
    const auto* pack = GameConfigManager::ConfigLoginPackOffer->GetConfigByRemoteId(tier);
    if (!pack) return std::nullopt;
    const Text bundle = UICachedDataManager::LoginOffer(tier);
    const auto reward = Products::ContentsOf(bundle);
    const ClaimLoginOfferPackRequest claim{.remoteId = pack->remoteId, .catalogId = bundle};
    const auto review = [pack, reward, claim] {
        OpenDialog<PopupReviewPurchase>({.Title = Translate(pack->displayName),
                                         .ProductId = pack->productId,
                                         .Reward = reward,
                                         .Price = pack->price,
                                         .OnBuyAction = [claim](const Text& product, int, bool) {
                                             Purchase::Buy(product, Purchase::With(claim));
                                         }});
    };
    const auto& record = me.Data.KeyShop.shopLoginOffer;
    return OfferCard::Offer{.title = Translate(pack->bonus),
                            .note = Translate(pack->description),
                            .icon = "icon_gift",
                            .reward = reward,
                            .price = Products::PriceOf(pack->productId, pack->price),
                            .end = record ? record->expiredAt : DateTime(),
                            .onTap = review,
                            .onSeen = [bundle, reward] {
                                const MyStatistic& mine = Me().Statistic;
                                if (!reward->IsEmpty())
                                    GameAnalytic::ViewLoginOffers(bundle, mine.Stage, mine.Server);
                            }};
}

void PopupLoginPackOffer::Shown() {
    isSeen_ = !useMockupData;
    auto offer = CardOf(Me());
    if (offer && useMockupData) offer->end = UtcTime::Now().AddDays(1);
    Show(offer);
    if (offer) offer->onSeen();
}

static void PutOff() {
    if (ServerAPINetwork::HasInstance())
        ServerAPINetwork::Instance().SendMessage(
            UpdateLoginOfferPackRequest{.limitShowUp = UICachedDataManager::LoginOfferRepeatTime()});
}
void PopupLoginPackOffer::Hidden() {
    OfferDialog::Hidden();
    if (std::exchange(isSeen_, false)) PutOff();
}
void PopupLoginPackOffer::OnTimeOver(DateTime end) {
    const auto offer = Me().Data.KeyShop.shopLoginOffer;
    if (offer && offer->expiredAt == end) PutOff();
}

}  // namespace talvenor
