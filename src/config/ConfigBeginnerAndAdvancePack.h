/*
 * Describes the packs and offers sold for real money or given away, with the tables that find
 * them. Most lookups go by a store product id, a catalog id or a number; the key of a table is the
 * member named in its base class, and other members are searched through Find. Tables whose
 * records carry lists or reward data beside their plain cells override RebuildIndex; the others do
 * without. The personal offers are further split into seven maps, one for each type.
 */
#pragma once

#include "config/ZKConfigDataTable.h"
#include "data/PFSpecialOfferRewardData.h"
#include "engine/values/List.h"
#include "shop/PackageInfo.h"

namespace talvenor {

// The declaration is enough for a return type; whoever calls ConvertToGiftPack needs the full
// definition.
struct GiftPack;

/// A pack of the personal offers.
struct ConfigBeginnerAndAdvancePackRecord {
    int id = 0;             // numbered within its type
    std::string productId;  // in the store, or "FREE"
    std::string type;       // "begin", "advance", "daily", "weekly", "monthly", "event_daily" or "event"
    std::string requirement;
    std::string displayName, description, icon, price;
    std::string catalogId;
    int requireChapter = 0;
    std::string bonus;
    int maxBuyCount = 0;
    int gemReward = 0, gold = 0, heroEssence = 0, vipPoint = 0;
    std::string idOfItems, quantityOfItems;
    int heroEXP = 0;
    // A text, although id is a number, so it must be converted before it can serve as an id in the
    // getters below.
    std::string nextPackId;  // what follows once it is sold out

    // These differ from the texts idOfItems and quantityOfItems by their first letter alone; a
    // slip in case picks the raw cell.
    List<Text> IdOfItems;
    List<int> QuantityOfItems;

    // Compares exactly: "free" in small letters would not count.
    bool IsFree() const { return productId == "FREE"; }
    GiftPack ConvertToGiftPack() const;
};

// Ids start over within each type, so a pack is told by its type and its id together. The typed
// getters also ask for the product id, which guards against a number that now belongs to another
// product.
class ConfigBeginnerAndAdvancePack
    : public ZKConfigDataTable<ConfigBeginnerAndAdvancePackRecord, &ConfigBeginnerAndAdvancePackRecord::id> {
public:
    using Record = ConfigBeginnerAndAdvancePackRecord;
    using Packs = Map<int, const Record*>;  // by their number

    // The numbers in these accessors follow the order of the types listed at the record's type
    // member: 0 is "begin", 6 is "event". The references point into the table that Now() returns
    // and last no longer than it does.
    static const Packs& BEGINERS() { return Now().packs_[0]; }
    static const Packs& ADVANCES() { return Now().packs_[1]; }
    static const Packs& DAILY_OFFERS() { return Now().packs_[2]; }
    static const Packs& WEEKLY_OFFERS() { return Now().packs_[3]; }
    static const Packs& MONTHLY_OFFERS() { return Now().packs_[4]; }
    /// With the free ones of every day.
    static const Packs& EVENT_DAILY_OFFERS() { return Now().packs_[5]; }
    static const Packs& EVENT_OFFERS() { return Now().packs_[6]; }

    const Record* GetConfigById(int id) const { return GetRecordByIndex(id); }
    // Null when the pack of that number is another product.
    const Record* GetBeginnerConfig(int id, std::string_view productId) const {
        return Get(0, id, productId);
    }
    // Passes the same number as ADVANCES(); each typed getter must agree with its accessor above,
    // or it would search another type's packs.
    const Record* GetAdvanceConfig(int id, std::string_view productId) const { return Get(1, id, productId); }
    const Record* GetDailyOfferConfig(int id, std::string_view productId) const {
        return Get(2, id, productId);
    }
    const Record* GetWeeklyOfferConfig(int id, std::string_view productId) const {
        return Get(3, id, productId);
    }
    const Record* GetMonthlyOfferConfig(int id, std::string_view productId) const {
        return Get(4, id, productId);
    }
    const Record* GetEventDailyOfferConfig(int id, std::string_view productId) const {
        return Get(5, id, productId);
    }
    const Record* GetEventOfferConfig(int id, std::string_view productId) const {
        return Get(6, id, productId);
    }
    /// How many packs stand in the catalog.
    int NumOfCatalogIds() const;

protected:
    void RebuildIndex() override;

private:
    static const ConfigBeginnerAndAdvancePack& Now();
    // Here type is a number from 0 to 6 as the getters pass it, not the text of the record.
    const Record* Get(int type, int id, std::string_view productId) const;

    // One map per type, as a single one would let "daily" pack 1 and "weekly" pack 1 collide. They
    // point to rows without owning them. A new type needs a larger array, an accessor and a
    // getter.
    Packs packs_[7];
};

/// A big offer. The game holds no such table.
struct ConfigOfferRecord {
    int id = 0;
    std::string catalogId, displayName, description;
    int gemReward = 0, gold = 0, heroEssence = 0, vipPoint = 0;
    std::string idOfItems, quantityOfItems;

    List<Text> IdOfItems;
    List<int> QuantityOfItems;

    // Has the same shape as the method of the personal packs, so both kinds of offer can be handed
    // on as a GiftPack.
    GiftPack ConvertToGiftPack() const;
};

// Keyed by the catalog id; the number in id has no getter here.
class ConfigBigOffer : public ZKConfigDataTable<ConfigOfferRecord, &ConfigOfferRecord::catalogId> {
public:
    const ConfigOfferRecord* GetFromCatalogId(std::string_view catalogId) const {
        return GetRecordByIndex(catalogId);
    }

protected:
    void RebuildIndex() override;
};

/// A product of the store; many offers take their price and texts from here.
struct ConfigLimitOfferProductRecord {
    int id = 0;
    std::string productId, price, alias, displayName, description, buttonTitleLocalize;
    int dayExpired = 0;
};

// The product id is the key because offers refer to products by it. The number is a plain member
// and goes through Find.
class ConfigLimitOfferProduct
    : public ZKConfigDataTable<ConfigLimitOfferProductRecord, &ConfigLimitOfferProductRecord::productId> {
public:
    const ConfigLimitOfferProductRecord* GetConfigRecordByProductId(std::string_view productId) const {
        return GetRecordByIndex(productId);
    }
    const ConfigLimitOfferProductRecord* GetConfigRecordById(int id) const {
        return Find(&ConfigLimitOfferProductRecord::id, id);
    }
};

/// An offer at login; the remote configuration says which.
struct ConfigLoginPackOfferRecord {
    std::string remoteId, productId, price, alias, displayName, description, bonus;
};

class ConfigLoginPackOffer
    : public ZKConfigDataTable<ConfigLoginPackOfferRecord, &ConfigLoginPackOfferRecord::remoteId> {
public:
    const ConfigLoginPackOfferRecord* GetConfigByRemoteId(std::string_view remoteId) const {
        return GetRecordByIndex(remoteId);
    }
};

/// Rewards along a hero's way up, free ones and ones to buy.
struct ConfigHeroGrowthPackRecord {
    int id = 0;
    std::string catalogId;
    std::string free, offer;
    std::string bgName;

    // Both start from kEmpty explicitly, unlike the item lists of the packs above, which take the
    // default of List.
    List<PackageInfo> ListFreeReward = kEmpty, ListOfferReward = kEmpty;
};

class ConfigHeroGrowthPack
    : public ZKConfigDataTable<ConfigHeroGrowthPackRecord, &ConfigHeroGrowthPackRecord::id> {
public:
    const ConfigHeroGrowthPackRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    // The key is the number, so the catalog id has to be searched as a member.
    const ConfigHeroGrowthPackRecord* GetConfigByCatalogId(std::string_view catalogId) const {
        return Find(&ConfigHeroGrowthPackRecord::catalogId, catalogId);
    }

protected:
    void RebuildIndex() override;
};

struct ConfigSpecialOfferProductRecord {
    std::string productId, title, price;
    std::string maskCatalogItem;  // the item that it stands for
};

class ConfigSpecialOfferProduct
    : public ZKConfigDataTable<ConfigSpecialOfferProductRecord, &ConfigSpecialOfferProductRecord::productId> {
public:
    const ConfigSpecialOfferProductRecord* GetConfigByProductId(std::string_view id) const {
        return GetRecordByIndex(id);
    }
};

struct ConfigSpecialOfferRewardRecord {
    std::string packageId, title, description, imageURI;
    std::string itemReward;

    PFSpecialOfferRewardData rewardData;

    // Gives a reference into the row, not a copy; it must not outlive the table's rows. Before the
    // data is filled in, it shows a default value.
    const PFSpecialOfferRewardData& GetRewardData() const { return rewardData; }
};

class ConfigSpecialOfferReward
    : public ZKConfigDataTable<ConfigSpecialOfferRewardRecord, &ConfigSpecialOfferRewardRecord::packageId> {
public:
    const ConfigSpecialOfferRewardRecord* GetConfigByPackageId(std::string_view packageId) const {
        return GetRecordByIndex(packageId);
    }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
