#pragma once

#include <memory>

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

struct PFShopCustomOffer;

/// An offer of gems and items. The player chooses the items, except in daily offers.
struct ConfigCustomOfferRecord {
    int pack = 0;
    std::string title, icon, catalogId;
    int gemReward = 0, vipPoint = 0;
    std::string itemId;
    int quantity = 0;
    int unlockAt = 0;  // campaign stage
    int limit = 0;     // how often it can be bought
    std::string price;
    int defaultItem = 0;    // for daily offers: 1 is always offered, 0 only when it is drawn
    int numItemReward = 0;  // items to choose
};

/// Makes the offer of a row, with its gems, VIP points and item.
std::shared_ptr<PFShopCustomOffer> OfferOf(const ConfigCustomOfferRecord& record);

class ConfigCustomOffer : public ZKConfigDataTable<ConfigCustomOfferRecord, &ConfigCustomOfferRecord::pack> {
};
class ConfigCustomOfferWeekly : public ConfigCustomOffer {};
class ConfigCustomOfferMonthly : public ConfigCustomOffer {};
class ConfigCustomOfferEvent : public ConfigCustomOffer {};

class ConfigCustomOfferDungeon : public ConfigCustomOffer {
public:
    const ConfigCustomOfferRecord* GetConfigByPackId(int pack) const { return GetRecordByIndex(pack); }
};

class ConfigCustomOfferDaily : public ConfigCustomOffer {
public:
    using Offers = Map<int, std::shared_ptr<PFShopCustomOffer>>;  // numbered from 1

    Offers GetDefaultItemOffers() const;
    /// Draws up to `maxItem` offers that the player has unlocked. Leaves out offers of the items to ignore.
    Offers GetRandomItemRefreshOffers(const List<Text>& listItemIgnore, int playerStage, int maxItem) const;
};

/// An item that the player can choose for a slot of a custom offer.
struct ConfigCustomItemBundleRecord {
    int id = 0;
    std::string itemId;
    int quantity = 0;
    int unlockAt = 0;  // campaign stage
    int slot = 0;
    int pack = 0;
};

using CustomItems = Map<int, List<CustomItemReward>>;  // by slot

class ConfigCustomItemBundle
    : public ZKConfigDataTable<ConfigCustomItemBundleRecord, &ConfigCustomItemBundleRecord::id> {
public:
    CustomItems GetListCustomItem(int pack, int playerStage) const;
};

/// An item to choose for the custom offers of the dungeon.
struct ConfigCustomItemBundleDungeonRecord {
    int id = 0;
    std::string itemId;
    int quantity = 0;
    int unlockAt = 0;
    int slot = 0;
    std::string pack;  // a SpenderTier
};

class ConfigCustomItemBundleDungeon : public ZKConfigDataTable<ConfigCustomItemBundleDungeonRecord,
                                                               &ConfigCustomItemBundleDungeonRecord::id> {
public:
    CustomItems GetListCustomItem(std::string_view pack, int playerStage) const;
};

}  // namespace talvenor
