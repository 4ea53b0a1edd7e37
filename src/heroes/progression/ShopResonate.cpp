#include "heroes/progression/ShopResonate.h"

#include <algorithm>

#include "engine/describe/Describe.h"

namespace talvenor {

bool ShopResonate::IsHeroResonating(std::string_view heroInstanceId) const {
    return std::ranges::any_of(
        slotData, [&](const auto& slot) { return slot && slot->heroInstanceId == heroInstanceId; });
}

DESCRIBE(PFShopSlotResonate, Member<&PFShopSlotResonate::heroInstanceId>(0, "0"),
         Member<&PFShopSlotResonate::nextReset>(1, "1"));
DESCRIBE(ShopResonate, Member<&ShopResonate::countBoughtByGem>(0), Member<&ShopResonate::slotData>(1),
         Member<&ShopResonate::strengthBlessing>(2), Member<&ShopResonate::levelStrengthen>(3));

}  // namespace talvenor
