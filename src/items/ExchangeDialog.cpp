#include "items/ExchangeDialog.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/ItemDetailsComp.h"
#include "items/UIItemExchange.h"
#include "items/UITooltipComponent.h"
#include "model/config/ConfigExchangeItem.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/items/ItemRewardType.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

struct UIExchangeItemRewardComp : Component {
    Ref<ItemDetailsComp> itemComp;
    Ref<Label> txtRemainignClaims, txtResource;
    Ref<Button> btnExchange;
};
DESCRIBE(UIExchangeItemRewardComp, MEMBERS(itemComp, txtRemainignClaims, txtResource, btnExchange));
DESCRIBE(ExchangeDialog, Extends<UIDialog>(), Member<&Self::content>().Rows<UIExchangeItemRewardComp>(),
         MEMBERS(uiItemExchange));

int ExchangeDialog::Setup() {
    const Stock stock = GetStock();
    if (!stock.table) return 0;
    const int owned = Me().Inventory.CountOf(stock.item);
    const PictureRef icon = SpriteResource::GetItemReward(
        ParseEnum<ItemRewardType>(stock.item).value_or(ItemRewardType{}), {}, true);
    uiItemExchange->txtItemRequired->SetIcon(icon);

    struct Offer {
        const ConfigExchangeItemRecord* record;
        int left;
    };
    std::vector<Offer> offers;
    for (const ConfigExchangeItemRecord* record : stock.table->Records())
        if (record->stageRequired <= Me().Statistic.Stage)
            offers.push_back({record, TimesLeft(*record, stock.used,
                                                Me().Inventory.FirstOfItemId(record->itemId) != nullptr)});
    std::ranges::stable_partition(offers, [](const Offer& offer) { return offer.left > 0; });

    Rows(content, offers.size(), [&](int i, UIExchangeItemRewardComp& row) {
        const auto [record, left] = offers[i];
        const int price = stock.table->ItemRequired.Get(record->id);
        const ItemDetailRef item = MakeItemDetail(record->itemId, record->quantity);
        row.itemComp->SetupItem(item);
        // The player already has the skin, perhaps from elsewhere.
        const bool isOwnSkin =
            left < 1 && GameConfigManager::configHeroSkin->GetConfigByItemId(record->itemId) != nullptr;
        row.txtRemainignClaims->SetText(isOwnSkin ? Translate("UI_ALREADY_PURCHASED")
                                                  : Translate("UI_NAMED", Translate("UI_EXCHANGABLE"), left));
        row.txtResource->SetText(UIItemExchange::RequiredText(price, owned));
        row.txtResource->SetIcon(icon);
        if (const ItemDetailRef paid = MakeItemDetail(stock.item, owned))
            row.txtResource->Owner().Get<UITooltipComponent>()->Setup(*paid);
        row.btnExchange->SetInteractable(left > 0 && owned >= price);
        OnTap(*row.btnExchange, [=, this] {
            uiItemExchange->Show(item, price, owned, left,
                                 [this, record](int amount) { Exchange(*record, amount); });
        });
    });
    return owned;
}

}  // namespace talvenor
