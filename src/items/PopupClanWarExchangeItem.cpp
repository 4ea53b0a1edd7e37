#include "items/PopupClanWarExchangeItem.h"

#include "data/Me.h"
#include "data/PFLogEvent.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "items/UIItemExchange.h"
#include "model/config/ConfigExchangeItem.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/ItemMessages.h"
#include "model/social/ClanWar.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupClanWarExchangeItem, Extends<ExchangeDialog>(), MEMBERS(txtItem, txtChallengeTime));

void PopupClanWarExchangeItem::Shown() {
    txtChallengeTime->Init(
        UtcTime::Now(), UtcTime::NextMonth(), [this] { CloseDialog(); }, "UI_REFRESH_IN");
    uiItemExchange->Hide();
    Show();
}

void PopupClanWarExchangeItem::Show() { txtItem->SetText(std::to_string(Setup())); }

ExchangeDialog::Stock PopupClanWarExchangeItem::GetStock() const {
    Stock stock{"PRESTIGE", GameConfigManager::ConfigExchangeItemPrestige};
    if (const auto& war = Me().Data.KeyClan.clanWar) stock.used = war->listExchanged;
    return stock;
}

void PopupClanWarExchangeItem::Exchange(const ConfigExchangeItemRecord& offer, int amount) {
    const int price = GameConfigManager::ConfigExchangeItemPrestige->ItemRequired.Get(offer.id) * amount;
    claim_.Send(
        ExchangeItemRequest{.itemType = ItemRewardType::PRESTIGE, .confId = offer.id, .quantity = amount},
        [this, price] {
            uiItemExchange->Hide();
            PFLogEvent::Write(
                "PRESTIGE", {{"balanceChanged", price}, {"newCurrency", Me().Inventory.CountOf("PRESTIGE")}});
            Show();
        });
}

}  // namespace talvenor
