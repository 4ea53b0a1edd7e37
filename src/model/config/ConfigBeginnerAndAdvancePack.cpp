#include "model/config/ConfigBeginnerAndAdvancePack.h"

#include <algorithm>

#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/items/GiftPack.h"

namespace talvenor {
namespace {

constexpr std::string_view kTypes[] = {"begin",   "advance",     "daily", "weekly",
                                       "monthly", "event_daily", "event"};
constexpr size_t kEventDaily = 5;

template <class Record>
GiftPack PackOf(const Record& record) {
    GiftPack pack;
    pack.IncGem(record.gemReward);
    pack.IncGold(record.gold);
    pack.IncHeroEssence(record.heroEssence);
    pack.IncVipExp(record.vipPoint);
    AddItems(pack, record.IdOfItems, record.QuantityOfItems);
    return pack;
}

}  // namespace

COLUMNS(ConfigBeginnerAndAdvancePackRecord, id, productId, type, requirement, displayName, description, icon,
        price, catalogId, requireChapter, bonus, maxBuyCount, gemReward, gold, heroEssence, vipPoint,
        idOfItems, quantityOfItems, heroEXP, nextPackId);
TABLE(ConfigBeginnerAndAdvancePack);
COLUMNS(ConfigOfferRecord, id, catalogId, displayName, description, gemReward, gold, heroEssence, vipPoint,
        idOfItems, quantityOfItems);
TABLE(ConfigBigOffer);

GiftPack ConfigBeginnerAndAdvancePackRecord::ConvertToGiftPack() const {
    GiftPack pack = PackOf(*this);
    pack.IncHeroExp(heroEXP);
    return pack;
}

void ConfigBeginnerAndAdvancePack::RebuildIndex() {
    for (Packs& packs : packs_) packs.clear();
    for (Record* pack : records) {
        ReadItems(pack->idOfItems, pack->quantityOfItems, pack->IdOfItems, pack->QuantityOfItems);
        size_t type = std::ranges::find(kTypes, pack->type) - kTypes;
        if (type == std::size(kTypes)) continue;
        packs_[type].Add(pack->id, pack);
        if (pack->type == "daily" && pack->IsFree()) packs_[kEventDaily].Add(pack->id, pack);
    }
}

const ConfigBeginnerAndAdvancePack& ConfigBeginnerAndAdvancePack::Now() {
    return *GameConfigManager::ConfigBeginnerAndAdvancePack;
}

const ConfigBeginnerAndAdvancePackRecord* ConfigBeginnerAndAdvancePack::Get(
    int type, int id, std::string_view productId) const {
    const Record* pack = packs_[type].Get(id);
    return pack && pack->productId == productId ? pack : nullptr;
}

int ConfigBeginnerAndAdvancePack::NumOfCatalogIds() const {
    return static_cast<int>(
        std::ranges::count_if(Records(), [](auto* pack) { return !pack->catalogId.empty(); }));
}

GiftPack ConfigOfferRecord::ConvertToGiftPack() const { return PackOf(*this); }

void ConfigBigOffer::RebuildIndex() {
    for (ConfigOfferRecord* offer : records)
        ReadItems(offer->idOfItems, offer->quantityOfItems, offer->IdOfItems, offer->QuantityOfItems);
}

}  // namespace talvenor
