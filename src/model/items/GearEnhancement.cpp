#include "model/items/GearEnhancement.h"

#include "engine/math/Numbers.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigMiscItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/GearRules.h"
#include "model/items/ItemEnhancementToken.h"

namespace talvenor {

int GearEnhancement::PointsToNextStar(const ItemInstance& gear, int star) {
    const ConfigGearRecord* row = GearRules::RowOf(gear);
    const auto* next =
        row ? GameConfigManager::ConfigGearEnhance->GetConfigByRarityAndStar(row->rarity, star + 1) : nullptr;
    return next ? next->needEPoint : 0;
}

int GearEnhancement::PointsOf(const ItemInstance& material) {
    if (const ConfigGearRecord* row = GearRules::RowOf(material)) {
        const auto* worth = GameConfigManager::ConfigGearEnhance->GetConfigByRarityAndStar(
            row->rarity, PFGear::GetStar(material));
        return worth ? worth->dividedEPoint : 0;
    }
    const auto* config = GameConfigManager::ConfigMiscItem->GetConfigByCatalog(material.ItemId);
    if (!config || config->itemClazz != ItemEnhancementToken::kClass) return 0;
    return ItemEnhancementToken(*config).EnhancePoint();
}

GearEnhancement::Progress GearEnhancement::After(const ItemInstance& gear, int64_t gainedPoints) {
    int star = PFGear::GetStar(gear);
    int64_t points = PFGear::GetEnhancementPoint(gear) + gainedPoints;
    for (int needed; (needed = PointsToNextStar(gear, star)) > 0 && points >= needed; ++star)
        points -= needed;
    return {star, SaturatedSum(points, 0)};
}

}  // namespace talvenor
