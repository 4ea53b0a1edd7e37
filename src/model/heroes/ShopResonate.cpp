#include "model/heroes/ShopResonate.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/QEVGameConst.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/ConfigResonate.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

bool ShopResonate::IsHeroResonating(std::string_view heroInstanceId) const {
    // An empty id would match the empty slots, and some callers have heroes without an id.
    return !heroInstanceId.empty() && std::ranges::any_of(slotData, [&](const auto& slot) {
        return slot && slot->heroInstanceId == heroInstanceId;
    });
}

const ConfigResonateRecord* ShopResonate::NextSlot() const {
    const int opened = slotData.Count(), kept = IsOpenedStrengthenBlessing() ? 0 : kBestHeroes;
    return opened + kept < QEVGameConst::MAX_SLOT_RESONATE
               ? GameConfigManager::configResonate->GetConfigBySlot(opened + 1)
               : nullptr;
}

int ShopResonate::HighestBlessedLevel() {
    return GameConfigManager::ConfigStrengthenBlessing->Records().back()->level + 1;
}

DESCRIBE(PFShopSlotResonate, Member<&Self::heroInstanceId>(0, "0"), Member<&Self::nextReset>(1, "1"));
DESCRIBE(ShopResonate,
         Member<&Self::countBoughtByGem>(0),
         Member<&Self::slotData>(1),
         Member<&Self::strengthBlessing>(2),
         Member<&Self::levelStrengthen>(3));

}  // namespace talvenor
