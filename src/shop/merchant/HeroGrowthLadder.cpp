#include "shop/merchant/HeroGrowthLadder.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "items/Claim.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroGrowthPack.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemRewardType.h"
#include "model/shop/HeroGrowth.h"
#include "platform/Products.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/Purchase.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(HeroGrowthLadder, Extends<OfferSection>(), MEMBERS(BgImage, heroComp));

void HeroGrowthLadder::ShowBackground(std::string_view packs) {
    const auto* row = GameConfigManager::ConfigHeroGrowthPack->GetConfigByCatalogId(packs);
    BgImage->SetPicture(row ? SpriteResource::GetSprite(row->bgName) : nullptr);
}

void HeroGrowthLadder::ShowHero(const ClientDataPlayer& me, const Text& catalogId) {
    const ItemRef own = me.Inventory.FirstOfItemId(catalogId);
    const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(catalogId);
    heroComp->SetEmpty(!hero);
    heroComp->SetBlocked(hero && !own);
    if (own)
        heroComp->LoadUI(own, true);
    else if (hero)
        heroComp->LoadUI(*hero, 1, static_cast<int>(hero->GetHeroRarity()), 0, 0, true);
}

std::string HeroGrowthLadder::NameOf(const Text& catalogId) {
    return GameUtils::GetNameItemReward(ItemRewardType::HERO, catalogId);
}

OfferCard::Offer HeroGrowthLadder::CardOf(const Sale& sale, std::string title) {
    const auto shown = HeroGrowth::RewardOf(sale.pack);
    shown->PrimitiveInts.Remove("vipExp");
    const auto review = [sale] {
        if (!sale.missing.empty()) return UIManager::Instance().AddFloatingText(sale.missing);
        OpenDialog<PopupReviewPurchase>({.Title = Translate("UI_GROWTH_PACK"),
                                         .ProductId = sale.pack.packageId,
                                         .Reward = HeroGrowth::RewardOf(sale.pack),
                                         .OnBuyAction = [sale](const Text& product, int, bool) {
                                             Purchase::Buy(product, sale.claim, &Redraw);
                                         }});
    };
    return {.title = std::move(title),
            .reward = shown,
            .price = sale.left > 0 ? Products::PriceOf(sale.pack.packageId) : Translate("UI_SOLD_OUT"),
            .isOpen = sale.left > 0,
            .isRequirementMissing = !sale.missing.empty(),
            .onTap = review};
}

void HeroGrowthLadder::ShowReward(const PackageInfo& pack) {
    Claim::ShowReward({.rewards = HeroGrowth::RewardOf(pack)});
}

}  // namespace talvenor
