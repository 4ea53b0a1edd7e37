#include "ExchangeOffers.h"

#include "Answers.h"
#include "Owned.h"
#include "engine/values/FindBy.h"
#include "model/config/ConfigExchangeItem.h"
#include "model/config/Rewards.h"
#include "model/items/GiftPack.h"

namespace talvenor::backend {

GiftPack UseOffer(const StoredPlayer& player, ExchangeItems& used, const ConfigExchangeItem& table, int offer,
                  int times, ExchangeErrors errors) {
    const auto* record = table.GetConfigByItemId(offer);
    if (times < 1 || !record || record->stageRequired > player.Statistic("stage"))
        throw Refusal{errors.unknownOffer};
    if (times > TimesLeft(*record, used, player.FindItem(record->itemId))) throw Refusal{errors.limit};
    auto entry = FindBy(used, &ExchangeItem::id, offer);
    if (!entry) {
        entry = std::make_shared<ExchangeItem>(ExchangeItem{.id = offer});
        used.push_back(entry);
    }
    entry->numExchanged += times;
    GiftPack reward;
    AddReward(reward, record->itemId, record->quantity * times);
    return reward;
}

std::shared_ptr<GiftPack> BuyOffer(StoredPlayer& player, ExchangeItems& used, std::string_view item,
                                   const ConfigExchangeItemSingle& table, int offer, int times,
                                   ExchangeErrors errors) {
    GiftPack reward = UseOffer(player, used, table, offer, times, errors);
    Use(player, item, table.ItemRequired.Get(offer) * times, errors.price);
    return Give(player, std::move(reward));
}

}  // namespace talvenor::backend
