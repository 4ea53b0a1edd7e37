#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "model/data/ItemInstance.h"
#include "model/heroes/ERace.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRarity.h"
#include "model/items/ItemRewardType.h"

namespace talvenor {

class Picture;
struct ConfigHeroRecord;
struct GiftPack;
struct MailBoxItemInstance;

/// What a cell shows about a reward, a price or an owned item.
struct ItemDetail {
    std::shared_ptr<const Picture> sprite, spriteType;  // the icon, and the badge of hero shards
    int num = 0;                                        // usually not shown if it is 0 or 1
    bool isFlyingCurrency = false;                      // flies to the currency bar when it is received
    bool isHeroItem = false, isShardItem = false, isBonus = false;
    ItemRarity itemRarity{};
    Text currencyType;  // "GE"; null for all but currencies
    ItemConsumableType itemConsumableType{};
    ItemRewardType itemRewardType{};
    Text itemID;
    const ConfigHeroRecord* configHero = nullptr;
    ItemRef gearInstance;
    ERace race{};  // of a sigil
    bool isSubscribed = false;
    bool isElderTreeExp = false;  // a shard of a hero that can't ascend any further
    bool isFrame = false;
    ERace gearRaceBonus{};  // of the gears in a chest
};
using ItemDetailRef = std::shared_ptr<ItemDetail>;
using ItemDetails = std::vector<ItemDetailRef>;

/// Returns what cells show of a bundle. With `customHeroRarity`, heroes get the first tier in the list.
ItemDetails MakeItemDetails(const GiftPack& giftPack, bool customHeroRarity = false,
                            const std::vector<ItemRarity>& tierList = {});
/// Does the same for a map of amounts by currency or item. The codes of currencies may be in upper or lower
/// case.
ItemDetails MakeItemDetails(const Map<Text, int>& amounts, bool customHeroRarity = false,
                            const std::vector<ItemRarity>& tierList = {}, bool isBonus = false);
// The following functions return null if they don't know the item.
ItemDetailRef MakeCurrencyDetail(std::string_view currency, int quantity, bool isBonus = false);
/// Returns the detail of a currency or an item.
ItemDetailRef MakeItemDetail(std::string_view itemID, int quantity, bool useCustomRarity = false,
                             ItemRarity customRarity = {});
ItemDetailRef MakeItemDetail(const MailBoxItemInstance& item);

}  // namespace talvenor
