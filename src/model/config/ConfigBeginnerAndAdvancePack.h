#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct GiftPack;

/// A pack that players can buy, or get for free.
struct ConfigBeginnerAndAdvancePackRecord {
    int id = 0;
    std::string productId;  // in the store, or "FREE"
    std::string type;       // the kind of offer, such as "daily"
    std::string requirement;
    std::string displayName, description, icon, price;
    std::string catalogId;
    int requireChapter = 0;
    std::string bonus;
    int maxBuyCount = 0;
    int gemReward = 0, gold = 0, heroEssence = 0, vipPoint = 0;
    std::string idOfItems, quantityOfItems;
    int heroEXP = 0;
    std::string nextPackId;  // packs that take its place, one at a time, once it is sold out; separated by ;

    List<Text> IdOfItems;
    List<int> QuantityOfItems;

    bool IsFree() const { return productId == "FREE"; }
    GiftPack ConvertToGiftPack() const;
};

class ConfigBeginnerAndAdvancePack
    : public ZKConfigDataTable<ConfigBeginnerAndAdvancePackRecord, &ConfigBeginnerAndAdvancePackRecord::id> {
public:
    using Record = ConfigBeginnerAndAdvancePackRecord;
    using Packs = Map<int, const Record*>;  // by id

    static const Packs& BEGINERS() { return Now().packs_[0]; }
    static const Packs& ADVANCES() { return Now().packs_[1]; }
    static const Packs& DAILY_OFFERS() { return Now().packs_[2]; }
    static const Packs& WEEKLY_OFFERS() { return Now().packs_[3]; }
    static const Packs& MONTHLY_OFFERS() { return Now().packs_[4]; }
    /// Includes the free daily packs.
    static const Packs& EVENT_DAILY_OFFERS() { return Now().packs_[5]; }
    static const Packs& EVENT_OFFERS() { return Now().packs_[6]; }

    const Record* GetConfigById(int id) const { return GetRecordByIndex(id); }
    // These return the pack of this type and id, or null if there is none with this product.
    const Record* GetBeginnerConfig(int id, std::string_view productId) const {
        return Get(0, id, productId);
    }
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
    /// Returns the number of packs that have a catalog id.
    int NumOfCatalogIds() const;

protected:
    void RebuildIndex() override;

private:
    static const ConfigBeginnerAndAdvancePack& Now();
    const Record* Get(int type, int id, std::string_view productId) const;

    Packs packs_[7];
};

/// A big offer. The game ships without a table of these.
struct ConfigOfferRecord {
    int id = 0;
    std::string catalogId, displayName, description;
    int gemReward = 0, gold = 0, heroEssence = 0, vipPoint = 0;
    std::string idOfItems, quantityOfItems;

    List<Text> IdOfItems;
    List<int> QuantityOfItems;

    GiftPack ConvertToGiftPack() const;
};

class ConfigBigOffer : public ZKConfigDataTable<ConfigOfferRecord, &ConfigOfferRecord::catalogId> {
public:
    const ConfigOfferRecord* GetFromCatalogId(std::string_view catalogId) const {
        return GetRecordByIndex(catalogId);
    }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
