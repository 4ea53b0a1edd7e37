#include "model/config/ConfigResonate.h"

#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(ConfigResonateRecord, slot, requireBlessing);
TABLE(ConfigResonate);

int ConfigResonate::GetCostByGem(int countBought) {
    auto slots = GameConfigManager::configResonate->Records();
    if (countBought < 0 || static_cast<size_t>(countBought) >= slots.size()) return 800;
    int64_t band = 1;  // the price rises after slots 2, 6, 12, 20...
    while (band * (band + 1) < slots[countBought]->slot) ++band;
    return static_cast<int>(400 * band + 400);
}

}  // namespace talvenor
