#include "shop/PopupSkinOffer.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Enum.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/GameConfigManager.h"
#include "model/config/UIDirection.h"
#include "model/events/GameEventType.h"
#include "model/shop/OfferEvents.h"
#include "shop/ShopSignals.h"
#include "shop/merchant/PopupMerchantNew.h"
#include "shop/merchant/SkinOfferTab.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupSkinOffer, Extends<UIDialog>(), MEMBERS(txtHeroName, txtWithoutHero, txtSkinName),
         Member<&Self::txtOldPrice>().In("pnlPriceOld"), Member<&Self::txtDiscount>().In("pnlPriceOld"),
         MEMBERS(txtNewPrice, txtPromotionEndsIn, pnlPriceOld, imgBanner, imgClass, imgRace),
         Operation<&Self::OnClickedBuy>().Button().Caption("UI_MERCHANT"),
         Member<&Self::btnAcquisition, &Self::OnClickedAcquisition>().Caption("UI_EVENTS"));

using Tables = GameConfigManager;

static bool IsAnyEventAcquireActive(const ConfigHeroSkinRecord& skin) {
    return std::ranges::any_of(skin.eventSources, [&](int id) {
        const auto* event = Tables::configEvent->GetConfigRecordById(id);
        const auto type = event ? ParseEnum<GameEventType>(event->eventType) : std::nullopt;
        return type && ConfigEvent::IsEventPlayerActive(*type, Me().Statistic.Stage);
    });
}

std::shared_ptr<SkinOfferConfig> PopupSkinOffer::Running(const ClientDataPlayer& me) {
    const auto& offers = me.Data.KeyEventOffer.EventSkinOffer;
    if (!offers) return nullptr;
    for (const auto& offer : offers->skinOfferConfigs) {
        const auto* skin = offer ? Tables::configHeroSkin->GetConfigByItemId(offer->skinCatalogId) : nullptr;
        const auto* shop = skin ? Tables::ConfigHeroSkinShop->GetConfigByHeroSkin(skin->id) : nullptr;
        if (shop && shop->available && offers->IsActive(offer->skinCatalogId) &&
            !me.Inventory.FirstOfItemId(offer->skinCatalogId))
            return offer;
    }
    return nullptr;
}

void PopupSkinOffer::Shown() {
    Messages::ListenWhileShown<&PopupSkinOffer::OnChangeSkinOffers>(MessageType::OnChangeSkinOffers, this);
    if (const auto offer = param_.empty() ? Running(Me()) : nullptr) param_ = offer->skinCatalogId;
    if (useMockupData && param_.empty()) param_ = Tables::configHeroSkin->Records()[0]->catalogId;
    Setup();
}
void PopupSkinOffer::Setup() {
    const auto* skin = Tables::configHeroSkin->GetConfigByItemId(param_);
    const auto* hero = skin ? Tables::configHero->GetConfigRecordById(skin->heroId) : nullptr;
    const auto* shop = skin ? Tables::ConfigHeroSkinShop->GetConfigByHeroSkin(skin->id) : nullptr;
    if (!hero || !shop) return CloseDialog();
    txtHeroName->SetText(GameUtils::GetNameHero(*hero));
    txtHeroName->SetColor(HeroTierColor::GetTierColor(hero->GetHeroRarity()));
    txtWithoutHero->Owner().SetActive(!Me().Inventory.FirstOfItemId(hero->catalogId));
    txtSkinName->SetText(Translate(shop->displayName));
    imgBanner->SetPicture(SpriteResource::GetSprite(SkinOfferTab::BannerOf(*shop)));
    imgRace->SetPicture(SpriteResource::GetRaceSprite(hero->Race_()));
    imgClass->SetPicture(SpriteResource::GetClassSprite(hero->Classes_()));

    const auto offers = Me().Data.KeyEventOffer.EventSkinOffer;
    const bool isReduced = offers && offers->IsActive(param_);
    pnlPriceOld->SetActive(isReduced);
    txtDiscount->SetText(SkinOfferTab::DiscountOf(*shop));
    txtOldPrice->SetText(SkinOfferTab::PriceOf(*shop, false));
    txtNewPrice->SetText(SkinOfferTab::PriceOf(*shop, isReduced));
    txtPromotionEndsIn->Owner().SetActive(isReduced);
    if (isReduced)
        txtPromotionEndsIn->Init(
            {}, offers->GetSkinOfferbySkinCatalogId(param_)->endDate, [this] { Setup(); }, "UI_ENDS_IN");
    btnAcquisition->Owner().SetActive(IsAnyEventAcquireActive(*skin));
}

void PopupSkinOffer::OnClickedBuy() { OpenDialog<PopupMerchantNew>(UIDirection::MERCHANT_SKIN_OFFER); }
void PopupSkinOffer::OnClickedAcquisition() {
    CloseDialog();
    OpenDialog(UIDialogName::PopupEvents);
}

}  // namespace talvenor
