#include "model/config/ConfigWheelOfFortune.h"

#include "model/config/Columns.h"
#include "model/config/Rewards.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"

namespace talvenor {

COLUMNS(ConfigWheelOfFortuneRecord, id, itemId, quantity, firsrSpinRate, weight, normalRate, milestone);
TABLE(ConfigWheelOfFortune);
COLUMNS(ConfigWheelOfFortuneMilestoneRewardRecord, id, milestone, itemId, quantity);
TABLE(ConfigWheelOfFortuneMilestoneReward);

namespace {

GiftPack PackOf(const ConfigWheelOfFortune& wheel, std::span<const int> ids,
                void (GiftPack::*addCurrency)(std::string_view, int)) {
    GiftPack pack;
    for (int id : ids) {
        const ConfigWheelOfFortuneRecord* slot = wheel.GetConfigById(id);
        if (!slot) continue;
        if (GameShareUtils::IsItemCurrency(slot->itemId)) {
            (pack.*addCurrency)(slot->itemId, slot->quantity);
        } else {
            pack.Items.push_back(Text(slot->itemId));
            pack.ItemQuantities.push_back(slot->quantity);
        }
    }
    return pack;
}

}  // namespace

GiftPack ConfigWheelOfFortune::GenerateGiftPackFromRecordIds(std::span<const int> ids) const {
    return PackOf(*this, ids, &GiftPack::IncPrimitiveInt);
}
GiftPack ConfigWheelOfFortune::GenerateGiftPackUnstackFromRecordIds(std::span<const int> ids) const {
    return PackOf(*this, ids, &GiftPack::AddCurrencyUnstack);
}

GiftPack ConfigWheelOfFortuneMilestoneRewardRecord::GenerateGiftPack() const {
    GiftPack pack;
    AddReward(pack, itemId, quantity);
    return pack;
}

}  // namespace talvenor
