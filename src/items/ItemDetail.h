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

/// What a cell shows of a reward, a price or a possession. Its marks tell which kind it is.
struct ItemDetail {
    std::shared_ptr<const Picture> sprite, spriteType;  // the icon, and the badge of hero shards
    int num = 0;                                        // 0 and 1 are not written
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
    bool isElderTreeExp = false;  // a shard of a hero that can't rise any more
    bool isFrame = false;
    ERace gearRaceBonus{};  // of what a chest of gears holds
};
using ItemDetailRef = std::shared_ptr<ItemDetail>;
using ItemDetails = std::vector<ItemDetailRef>;

/// What all that a bundle holds looks like, in its order; unknown things are logged and left out. With
/// `customHeroRarity` heroes are of the first tier in the list.
ItemDetails MakeItemDetails(const GiftPack& giftPack, bool customHeroRarity = false,
                            const std::vector<ItemRarity>& tierList = {});
/// Amounts by currency, in any case, or by item.
ItemDetails MakeItemDetails(const Map<Text, int>& amounts, bool customHeroRarity = false,
                            const std::vector<ItemRarity>& tierList = {}, bool isBonus = false);
// Null for what is unknown.
ItemDetailRef MakeCurrencyDetail(std::string_view currency, int quantity, bool isBonus = false);
/// A currency, or an item.
ItemDetailRef MakeItemDetail(std::string_view itemID, int quantity, bool useCustomRarity = false,
                             ItemRarity customRarity = {});
ItemDetailRef MakeItemDetail(const MailBoxItemInstance& item);

}  // namespace talvenor
