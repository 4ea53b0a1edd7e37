#include "shop/StoreSlot.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "items/PopupChoiceItem.h"
#include "items/PopupItemInfo.h"
#include "items/gear/PopupGearInfo.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/rules/GameFormula.h"
#include "model/rules/GameUtils.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(StoreSlot, MEMBERS(item, imgRace, saleOff, purchasedGO, Notify, Best, txt_sale_off, btnTapPurchase),
         Operation<&Self::OnItemClick>());

namespace {

/// Returns what the cell shows. Heroes are sold as shards.
ItemDetailRef DetailOf(const StoreOffer& offer) {
    const auto* hero = offer.itemId.starts_with("hero_")
                           ? GameConfigManager::configHero->GetConfigRecordByCatalogId(offer.itemId)
                           : nullptr;
    return hero ? MakeItemDetail(hero->GetHeroShardId(),
                                 GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity()))
                : MakeItemDetail(offer.itemId, offer.quantity);
}

bool IsGear(const StoreOffer& offer) {
    return GameConfigManager::configGear->GetGearByCatalogId(offer.itemId);
}

bool IsWanted(const StoreOffer& offer) {
    return IsGear(offer) && !GameUtils::FindSuggestionHeroesWithGear(Me(), offer.itemId).empty();
}

/// Opens the dialog that describes the offer and sells it.
void OpenDialogOf(const StoreOffer& offer) {
    if (IsGear(offer))
        return OpenDialog<PopupGearInfo>(
            {.type = PopupGearInfo::Type::Purchase, .offer = offer, .fromShop = true});
    if (offer.itemId == "ITEM_EMBLEM") {
        const auto emblems = std::make_shared<GiftPack>();
        constexpr int kRaces = 8;
        for (int i = 0; i < kRaces; ++i)
            emblems->AddItem("EMBLEM_" + ToUpper(ToString(GameShareUtils::GetRaceByIndex(i))), 1);
        return OpenDialog<PopupChoiceItem>({.type = PopupChoiceItemParam::Type::Purchase,
                                            .itemId = offer.itemId,
                                            .quantity = 1,
                                            .giftPack = emblems,
                                            .offer = offer});
    }
    const ItemDetailRef detail = DetailOf(offer);
    if (!detail) return;
    OpenDialog<PopupItemInfo>({.itemConsumableType = detail->itemConsumableType,
                               .itemRewardType = detail->itemRewardType,
                               .action = PopupItemInfoParam::Action::PURCHASE,
                               .amountOwned = detail->num,
                               .itemSprite = detail->sprite,
                               .offer = offer});
}

}  // namespace

void StoreSlot::LoadUI(const StoreOffer& offer, bool isBought, bool canPurchase) {
    offer_ = offer;
    item->SetupItem(DetailOf(offer));
    item->SetActiveItem(!isBought);
    imgRace->Owner().SetActive(offer.race != ERace::None);
    imgRace->SetPicture(SpriteResource::GetRaceSprite(offer.race));
    saleOff->SetActive(offer.saleOff > 0 && !isBought);
    txt_sale_off->SetText("-" + WithUnit(FormatNumber(offer.saleOff * 100, "0.##"), "%"));
    purchasedGO->SetActive(isBought);
    Notify->SetActive(!isBought && IsWanted(offer));
    btnTapPurchase->Owner().SetActive(!isBought);
    Owner().Get<Button>()->SetInteractable(!isBought);
    const bool isCastleStore = offer.store == StoreType::NONE;
    const bool isShort =
        offer.store == StoreType::DAILY_DEAL || offer.store == StoreType::DUNGEON || isCastleStore;
    btnTapPurchase->SetInteractable(true);  // because the price tag colours only a button that is on
    PriceTag::Show(*btnTapPurchase, offer.currency, offer.price, isShort);
    btnTapPurchase->SetInteractable(canPurchase);
}

void StoreSlot::OnItemClick() {
    if (!Owner().Get<Button>()->IsInteractable() || !btnTapPurchase->IsInteractable()) return;
    OnClick ? OnClick() : OpenDialogOf(offer_);
}

}  // namespace talvenor
