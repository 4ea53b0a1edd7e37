#include "items/PopupClanWarExchangeItem.h"

#include <algorithm>

#include "config/ConfigExchangeItem.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFLogEvent.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "events/ItemEvents.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "items/UIItemExchange.h"
#include "net/messages/ItemMessages.h"
#include "social/clan/ClanWar.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

struct UIExchangeItemRewardComp : Component {
    Ref<ItemDetailsComp> itemComp;
    Ref<Label> txtRemainignClaims, txtResource;
    Ref<Button> btnExchange;
};
DESCRIBE(UIExchangeItemRewardComp, Member<&Self::itemComp>(), Member<&Self::txtRemainignClaims>(),
         Member<&Self::txtResource>(), Member<&Self::btnExchange>());
DESCRIBE(PopupClanWarExchangeItem, Extends<UIDialog>(), Member<&Self::txtItem>(), Member<&Self::txtChallengeTime>(),
         Member<&Self::content>().Rows<UIExchangeItemRewardComp>(), Member<&Self::uiItemExchange>());

namespace {

int TimesUsed(const ClientDataPlayer& me, int offer) {
    if (const auto& war = me.Data.KeyClan.clanWar)
        for (const auto& used : war->listExchanged)
            if (used && used->id == offer) return used->numExchanged;
    return 0;
}

}  // namespace

void PopupClanWarExchangeItem::Shown() {
    txtChallengeTime->Init(
        UtcTime::Now(), UtcTime::NextMonth(), [this] { CloseDialog(); }, "UI_REFRESH_IN");
    uiItemExchange->Hide();
    Setup();
}

void PopupClanWarExchangeItem::Setup() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    const int owned = me->Inventory.CountOf("PRESTIGE");
    txtItem->SetText(std::to_string(owned));

    struct Offer {
        const ConfigExchangeItemRecord* record;
        int left;
    };
    std::vector<Offer> offers;
    const ConfigExchangeItemSingle& table = *GameConfigManager::ConfigExchangeItemPrestige;
    for (const ConfigExchangeItemRecord* record : table.Records())
        if (record->stageRequired <= me->Statistic.Stage)
            offers.push_back({record, std::max(record->maxCanExchange - TimesUsed(*me, record->id), 0)});
    std::ranges::stable_partition(offers, [](const Offer& offer) { return offer.left > 0; });

    Rows(content, offers.size(), [&](int i, UIExchangeItemRewardComp& row) {
        const auto [record, left] = offers[i];
        const int price = table.ItemRequired.Get(record->id);
        const ItemDetailRef item = MakeItemDetail(record->itemId, record->quantity);
        row.itemComp->SetupItem(item);
        row.txtRemainignClaims->SetText(Translate("UI_EXCHANGABLE") + ": " + std::to_string(left));
        row.txtResource->SetText(UIItemExchange::RequiredText(price, owned));
        row.btnExchange->SetInteractable(left > 0 && owned >= price);
        row.btnExchange->onClick.Clear();
        row.btnExchange->onClick.Add([=, this] {
            uiItemExchange->Show(item, price, owned, left,
                                 [this, record](int amount) { Exchange(*record, amount); });
        });
    });
}

void PopupClanWarExchangeItem::Exchange(const ConfigExchangeItemRecord& offer, int amount) {
    uiItemExchange->Hide();
    const int price = GameConfigManager::ConfigExchangeItemPrestige->ItemRequired.Get(offer.id) * amount;
    claim_.Send(
        ExchangeItemRequest{.itemType = ItemRewardType::PRESTIGE, .confId = offer.id, .quantity = amount},
        [this, price] {
            const int left = ClientDataPlayer::PlayerMe()->Inventory.CountOf("PRESTIGE");
            PFLogEvent::Write("PRESTIGE", {{"balanceChanged", std::to_string(price)},
                                           {"newCurrency", std::to_string(left)}});
            Setup();
        });
}

}  // namespace talvenor
