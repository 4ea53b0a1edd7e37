#include "model/config/ConfigCustomOffer.h"

#include "foundation/ExtensionMethods.h"
#include "model/config/Columns.h"
#include "model/shop/ShopOffers.h"

namespace talvenor {

std::shared_ptr<PFShopCustomOffer> OfferOf(const ConfigCustomOfferRecord& record) {
    auto offer = std::make_shared<PFShopCustomOffer>();
    offer->catalogId = record.catalogId;
    offer->numAvailable = record.limit;
    for (const auto& [id, amount] : {std::pair<std::string, int>("GE", record.gemReward),
                                     {"vipExp", record.vipPoint},
                                     {record.itemId, record.quantity}})
        offer->itemRewards.push_back(std::make_shared<CustomItemReward>(CustomItemReward{Text(id), amount}));
    return offer;
}

template <class Records, class Pack>
static CustomItems ItemsOf(const Records& records, const Pack& pack, int playerStage) {
    CustomItems items = kEmpty;
    for (const auto* item : records)
        if (item->pack == pack && item->unlockAt <= playerStage)
            items[item->slot].push_back({Text(item->itemId), item->quantity});
    return items;
}

COLUMNS(ConfigCustomOfferRecord, pack, title, icon, catalogId, gemReward, vipPoint, itemId, quantity,
        unlockAt, limit, price, defaultItem, numItemReward);
TABLE(ConfigCustomOfferDaily);
TABLE(ConfigCustomOfferWeekly);
TABLE(ConfigCustomOfferMonthly);
TABLE(ConfigCustomOfferEvent);
TABLE(ConfigCustomOfferDungeon);
COLUMNS(ConfigCustomItemBundleRecord, id, itemId, quantity, unlockAt, slot, pack);
TABLE(ConfigCustomItemBundle);
COLUMNS(ConfigCustomItemBundleDungeonRecord, id, itemId, quantity, unlockAt, slot, pack);
TABLE(ConfigCustomItemBundleDungeon);

ConfigCustomOfferDaily::Offers ConfigCustomOfferDaily::GetDefaultItemOffers() const {
    Offers offers = kEmpty;
    for (const ConfigCustomOfferRecord* record : Records())
        if (record->defaultItem == 1) offers[offers.Count() + 1] = OfferOf(*record);
    return offers;
}

ConfigCustomOfferDaily::Offers ConfigCustomOfferDaily::GetRandomItemRefreshOffers(
    const List<Text>& listItemIgnore, int playerStage, int maxItem) const {
    std::vector<const ConfigCustomOfferRecord*> drawn;
    for (const ConfigCustomOfferRecord* record : Records())
        if (record->defaultItem == 0 && record->unlockAt <= playerStage &&
            !listItemIgnore.Contains(Text(record->itemId)))
            drawn.push_back(record);
    GenericExtension::ShuffleList(drawn);
    Offers offers = kEmpty;
    for (const ConfigCustomOfferRecord* record : drawn) {
        offers[offers.Count() + 1] = OfferOf(*record);
        if (offers.Count() >= maxItem) break;
    }
    return offers;
}

CustomItems ConfigCustomItemBundle::GetListCustomItem(int pack, int playerStage) const {
    return ItemsOf(Records(), pack, playerStage);
}
CustomItems ConfigCustomItemBundleDungeon::GetListCustomItem(std::string_view pack, int playerStage) const {
    return ItemsOf(Records(), pack, playerStage);
}

}  // namespace talvenor
