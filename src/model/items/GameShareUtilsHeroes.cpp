// The part of GameShareUtils about heroes.

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <tuple>

#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/data/PFInventory.h"
#include "model/heroes/HeroConfigInfo.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/GameShareUtils.h"
#include "model/items/HeroGearInfo.h"
#include "model/rules/GameFormula.h"

namespace talvenor {
namespace {

/// Returns whether a hero is ascended far enough for the blessing, whatever its level.
bool IsAscendedForBlessing(const ItemInstance& hero) {
    const int tier = HeroHelper::TierOf(hero);
    return tier >= 5 || (tier == 4 && PFHero::GetDivision(hero) >= 1);
}

}  // namespace

GameShareUtils::HighestHeroes GameShareUtils::GetHeroesHighestLevel(const PFInventory& inventory, int numHero,
                                                                    const ShopResonate* resonate) {
    const bool isBlessed = resonate && resonate->IsOpenedStrengthenBlessing();
    HighestHeroes best;
    if (isBlessed) best.minLevel = resonate->BlessedLevel();
    Items heroes = inventory.FindFromItemClass("Hero");
    std::ranges::stable_sort(heroes, std::greater(), [&](const ItemRef& hero) {
        return std::tuple(isBlessed ? 0 : PFHero::GetLevel(*hero), HeroHelper::TierOf(*hero),
                          PFHero::GetDivision(*hero));
    });
    for (const ItemRef& hero : heroes) {
        if (static_cast<int>(best.heroes.size()) >= numHero) break;
        if (!isBlessed && resonate && resonate->IsHeroResonating(hero->ItemInstanceId)) continue;
        best.heroes.push_back(hero);
        if (!isBlessed && static_cast<int>(best.heroes.size()) == numHero)
            best.minLevel = PFHero::GetLevel(*hero);
    }
    return best;
}

bool GameShareUtils::CanOpenStrengthenBlessing(const PFInventory& inventory,
                                               List<Text>& heroesMatchCondition) {
    for (const ItemRef& hero : inventory.FindFromItemClass("Hero")) {
        if (PFHero::GetLevel(*hero) < ShopResonate::kFirstBlessedLevel || !IsAscendedForBlessing(*hero))
            continue;
        heroesMatchCondition.push_back(hero->ItemInstanceId);
        if (heroesMatchCondition.Count() == ShopResonate::kBestHeroes) return true;
    }
    return false;
}

int GameShareUtils::GetLevelLimitStrengthenBlessing(const PFInventory& inventory) {
    constexpr int kLevelsForEach = 5;
    const Items heroes = inventory.FindFromItemClass("Hero");
    const auto grown =
        std::ranges::count_if(heroes, [](const ItemRef& hero) { return IsAscendedForBlessing(*hero); });
    return std::min(ShopResonate::kFirstBlessedLevel + kLevelsForEach * static_cast<int>(grown),
                    ShopResonate::HighestBlessedLevel());
}

EClass GameShareUtils::GearClassOf(const ConfigHeroRecord& hero) {
    const ConfigGearMechRecord* mech = GameConfigManager::ConfigGearMech->GetRecordByID(hero.id);
    return mech && !mech->GearClazzes.empty() ? mech->GearClazzes[0] : hero.Classes_();
}

List<std::shared_ptr<HeroGearInfo>> GameShareUtils::GetHeroGear(std::string_view heroCatalogId,
                                                                ItemRarity rarity, bool isRaceBonus) {
    const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(heroCatalogId);
    if (!hero) return nullptr;
    List<std::shared_ptr<HeroGearInfo>> set;
    for (const ConfigGearRecord* gear : ConfigGear::GetListGearByClass(GearClassOf(*hero), rarity)) {
        // Gears for the same slot have ids less than 1000 apart.
        const bool hasSlot =
            std::ranges::any_of(set, [&](const auto& worn) { return std::abs(worn->id - gear->id) < 1000; });
        if (!hasSlot)
            set.push_back(std::make_shared<HeroGearInfo>(
                HeroGearInfo{.id = gear->id, .lv = 20, .rarity = 5, .isRaceBonus = isRaceBonus, .tier = 2}));
    }
    return set;
}

}  // namespace talvenor
