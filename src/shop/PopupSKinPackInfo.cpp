#include "shop/PopupSKinPackInfo.h"

#include <utility>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "items/ItemDetail.h"
#include "items/ItemGrid.h"
#include "items/UITooltipComponent.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/shop/OfferEvents.h"
#include "shop/merchant/SkinOfferTab.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(PopupSKinPackInfo, Extends<UIDialog>(), MEMBERS(imgBanner, imgSkin, itemGrid),
         Member<&Self::btnConfirm, &Self::OnClickedPurchase>());

void PopupSKinPackInfo::Shown() {
    if (useMockupData) param_ = {GameConfigManager::configHeroSkin->Records().front()->catalogId};
    Setup();
}

void PopupSKinPackInfo::Setup() {
    const auto* skin = GameConfigManager::configHeroSkin->GetConfigByItemId(param_.skinCatalogId);
    const auto* shop = skin ? GameConfigManager::ConfigHeroSkinShop->GetConfigByHeroSkin(skin->id) : nullptr;
    if (!shop) return CloseDialog();
    const auto offer = Me().Data.KeyEventOffer.EventSkinOffer;
    const bool isReduced = offer && offer->IsActive(param_.skinCatalogId);
    imgBanner->SetPicture(SpriteResource::GetSprite(SkinOfferTab::BannerOf(*shop)));
    imgSkin->SetPicture(SpriteResource::GetSprite(skin->AvatarFrame()));
    imgSkin->Owner().Get<UITooltipComponent>()->Setup(*MakeItemDetail(param_.skinCatalogId, 1));
    GiftPack pack;
    pack.IncVipExp(isReduced ? shop->vipPointDiscount : shop->vipPoint);
    itemGrid->SetGiftPack(pack);
    ButtonExtension::SetText(*btnConfirm, SkinOfferTab::PriceOf(*shop, isReduced));
}

void PopupSKinPackInfo::OnClickedPurchase() {
    if (const auto buy = std::exchange(param_.action, {})) buy();
    CloseDialog();
}

}  // namespace talvenor
