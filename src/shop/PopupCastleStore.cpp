#include "shop/PopupCastleStore.h"

#include <vector>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetailsComp.h"
#include "model/items/GiftPack.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "model/net/messages/CastleLordMessages.h"
#include "shop/PopupCastleItemInfo.h"
#include "shop/StoreSlot.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupCastleStore, Extends<UIDialog>(), Member<&Self::pnlContent>().Rows<StoreSlot>(),
         MEMBERS(txtRefresh), Member<&Self::btnReset, &Self::OnClickedResetStore>());

namespace {

CastleStoreData Stock() { return OrEmpty(OrEmpty(Me().Data.KeyCastleLord.castleLordInfo).castleStore); }

/// Shows the price in gems if the item has no other, or if the player has enough gems, but no more fame than
/// the item costs. Otherwise shows the price in fame.
StoreOffer OfferOf(const CastleStoreItem& item) {
    const bool isGemBetter =
        Me().Currency.Gem >= item.gem && Me().Statistic.CurrentFamePoint <= item.famePoint;
    const bool isUsingGem = item.gem > 0 && (item.famePoint == 0 || isGemBetter);
    StoreOffer offer;
    offer.itemId = item.itemId;
    offer.quantity = item.amount;
    offer.price = isUsingGem ? item.gem : item.famePoint;
    offer.currency = isUsingGem ? "GE" : "CurrentFamePoint";
    return offer;
}

}  // namespace

void PopupCastleStore::Shown() {
    Setup();
    if (!useMockupData && Stock().listItem.empty()) GetStoreList(true);
}

void PopupCastleStore::Setup() {
    const CastleStoreData stock = Stock();
    std::vector<std::shared_ptr<CastleStoreItem>> items;
    for (const auto& item : stock.listItem)
        if (item && !item->itemId.starts_with("perk_")) items.push_back(item);
    Rows(pnlContent, items.size(), [&](int i, StoreSlot& slot) {
        slot.LoadUI(OfferOf(*items[i]), items[i]->isBought);
        slot.item->txt_num->SetText(std::to_string(items[i]->amount));  // also if it is 1
        slot.OnClick = [this, i, item = items[i]] {
            const auto redraw = [this, visit = Visit()] {
                if (visit) Setup();
            };
            OpenDialog<PopupCastleItemInfo>({i, item, redraw});
        };
    });
    PriceTag::Show(*btnReset, "GE", stock.ResetPrice());
    txtRefresh->InitRenewal(
        UtcTime::Tomorrow(), [this] { Setup(); }, "UI_REFRESH_IN");
}

void PopupCastleStore::OnClickedResetStore() {
    const int price = Stock().ResetPrice();
    if (Me().Currency.Gem < price) return ShowFloatingText("UI_NOT_ENOUGH_GEM");
    ConfirmPrice("UI_SPEND_GEMS_REFRESH", "GE", price, this, [this] { GetStoreList(false); });
}

void PopupCastleStore::GetStoreList(bool isInit) {
    claim_.Send(CastleLordGetStoreItemRequest{.isInit = isInit}, [this] { Setup(); });
}

}  // namespace talvenor
