#include "ExchangeOffers.h"

#include <algorithm>

#include "Answers.h"
#include "Owned.h"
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
    auto entry = std::ranges::find_if(used, [&](const auto& one) { return one && one->id == offer; });
    if (entry == used.end()) {
        used.push_back(std::make_shared<ExchangeItem>(ExchangeItem{.id = offer}));
        entry = used.end() - 1;
    }
    (*entry)->numExchanged += times;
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
