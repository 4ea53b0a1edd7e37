#include "model/items/BossItemRate.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(BossItemRate, MEMBERS(itemId, quantity, dropRate));

void AddToDropsShown(List<Text>& shown, std::string_view itemId) {
    for (const Text& other : shown) {
        if (other == itemId) return;
        for (std::string_view gears : {"Gear_Epic_", "Gear_Legend_"})
            if (other.find(gears) != other.npos && itemId.find(gears) != itemId.npos) return;
    }
    shown.push_back(Text(itemId));
}

}  // namespace talvenor
