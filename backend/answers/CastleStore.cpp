#include "Answers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Wares.h"
#include "foundation/Utils.h"
#include "model/config/ConfigCastleLord.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "model/net/messages/CastleLordMessages.h"

// The store of the castles' lords sells other things each day.

namespace talvenor::backend {
namespace {

/// Draws the goods of a day. Leaves out items that are only useful in a season, because none is running. For
/// the same reason, nobody can earn fame, so only players who have some get prices in fame.
List<std::shared_ptr<CastleStoreItem>> Draw(const StoredPlayer& player) {
    constexpr size_t kSlots = 6;
    const bool hasFame = player.Statistic("CurrentFamePoint") > 0;
    List<std::shared_ptr<CastleStoreItem>> stock = kEmpty;
    for (const auto* row : GameConfigManager::ConfigCastleStore->Records())
        if (row->itemId != "REVIVE_POTION" && row->itemId != "CASTLE_TICKET")
            stock.push_back(std::make_shared<CastleStoreItem>(
                CastleStoreItem{Text(row->itemId), row->amount, hasFame ? row->famePoint : 0, row->gem}));
    Utils::Shuffle(stock);
    if (stock.size() > kSlots) stock.resize(kSlots);
    return stock;
}

CastleLordGetStoreItemResponse GetItems(StoredPlayer& player, const CastleLordGetStoreItemRequest& request) {
    auto info = player.Section<CastleLordInfo>();
    CastleStoreData& store = *info.castleStore;
    if (!request.isInit) {
        Pay(player, "GE", store.ResetPrice());
        ++store.resetStore;
    }
    if (!request.isInit || store.listItem.empty()) store.listItem = Draw(player);
    player.SetSection(info);
    return {.listItem = store.listItem};
}

CastleLordBuyItemResponse Buy(StoredPlayer& player, const CastleLordBuyItemRequest& request) {
    auto info = player.Section<CastleLordInfo>();
    const auto item = info.castleStore->GetItemByItemId(request.itemId);
    if (!item || (request.useGem ? item->gem : item->famePoint) < 1)
        throw Refusal{Error::CASTLE_LORD_ITEM_NOT_IN_STORE};
    if (item->isBought) throw Refusal{Error::CASTLE_LORD_ITEM_BOUGHT};
    if (request.useGem) {
        Pay(player, "GE", item->gem);
    } else {
        int& fame = player.statistics["CurrentFamePoint"];
        if (fame < item->famePoint) throw Refusal{Error::CASTLE_LORD_NOT_ENOUGH_FAME};
        fame -= item->famePoint;
    }
    item->isBought = true;
    player.SetSection(info);
    GiftPack bought;
    bought.AddItems({{item->itemId, item->amount}});
    return {.giftPack = Give(player, std::move(bought))};
}

const Answers answers(GetItems, Buy);

const PeriodicUpdate stock("castle store", DayOf, [](StoredPlayer& player) {
    player.Edit<CastleLordInfo>([&](auto& info) {
        info.castleStore->listItem = Draw(player);
        info.castleStore->resetStore = 0;
    });
});

}  // namespace
}  // namespace talvenor::backend
