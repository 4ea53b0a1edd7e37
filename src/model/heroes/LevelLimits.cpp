#include "model/heroes/LevelLimits.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/ShopResonate.h"

namespace talvenor {

int SeventhBestLevel(const PFInventory& inventory, const ItemInstance* hero, int level) {
    constexpr size_t kBest = ShopResonate::kBestHeroes;
    std::vector<int> levels;
    for (const auto& [id, item] : inventory.All())
        if (item->ItemClass == "Hero")
            levels.push_back(hero && id == hero->ItemInstanceId ? level : PFHero::GetLevel(*item));
    if (levels.size() < kBest) return 1;
    std::ranges::nth_element(levels, levels.begin() + kBest - 1, std::greater());
    return levels[kBest - 1];
}

LevelLimit LimitOf(const ItemInstance& hero, int level, const ClientDataPlayer& player) {
    constexpr int kNeedsOthers = 80;
    if (player.IsHeroResonated(hero)) return LevelLimit::InSlot;
    if (!GameConfigManager::ConfigLevelUpHeroRequire->GetRecordByIndex(level + 1))
        return LevelLimit::LastLevel;
    if (level >= kNeedsOthers) {
        if (!player.IsUnlocked(GameFeature::Resonate)) return LevelLimit::Resonance;
        if (level % kLevelsAhead == 0 &&
            level - SeventhBestLevel(player.Inventory, &hero, level) > kLevelsAhead)
            return LevelLimit::BestHeroes;
    }
    const int tier = HeroHelper::TierOf(hero);
    const int cap = GameConfigManager::ConfigHeroLevelCap->LevelCap(tier, PFHero::GetDivision(hero));
    return level >= cap ? LevelLimit::Ascension : LevelLimit::None;
}

}  // namespace talvenor
