#include <algorithm>
#include <array>
#include <tuple>

#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/heroes/BetterGears.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GearRules.h"
#include "model/items/HeroGearInfo.h"
#include "model/rules/GameFormula.h"

namespace talvenor {
namespace {

/// Returns what makes two gears count as the same. The race that they are made for doesn't matter.
std::tuple<GearType, int, int> SimilarityKey(const ItemInstance& gear, const ConfigGearRecord& row) {
    return {row.GearType, row.rarity, PFGear::GetStar(gear)};
}

}  // namespace

std::shared_ptr<HeroGearInfo> HeroHelper::ToGearInfo(const ItemInstance& item, const ConfigHeroRecord* hero) {
    HeroGearInfo info{.lv = PFGear::GetStar(item)};
    if (const ConfigGearRecord* gear = GearRules::RowOf(item)) {
        info.id = gear->id;
        info.rarity = gear->rarity;
        info.isRaceBonus = hero && PFGear::GetRaceBonus(item) == hero->Race_();
        info.tier = PFGear::GetEnhanceStone(item);
    } else if (const auto* artifact =
                   GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(item.ItemId)) {
        info.id = artifact->id;
    } else {
        return nullptr;
    }
    return std::make_shared<HeroGearInfo>(info);
}

BaseAttribute HeroHelper::FindGearAttributes(const HeroGearInfo& gear) {
    const ConfigGearRecord* row = ConfigGear::GetRowOfStats(gear.id, gear.tier);
    return row ? GameFormula::GetGearStatLevelUp(row->ToBaseAttribute(), gear.lv, row->rarity)
               : BaseAttribute();
}
BaseAttribute HeroHelper::FindGearAttributes(const ItemInstance& gear) {
    const auto info = ToGearInfo(gear, nullptr);
    return info ? FindGearAttributes(*info) : BaseAttribute();
}

bool HeroHelper::IsHeroBonusGear(std::string_view heroCatalogId, const ItemInstance& gear) {
    const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(heroCatalogId);
    return hero && PFGear::GetRaceBonus(gear) == hero->Race_();
}

int HeroHelper::FindGearPower(const ItemInstance& gear) {
    return GameFormula::GetTotalPowerRating(FindGearAttributes(gear), nullptr);
}
int HeroHelper::FindGearPower(const ConfigGearRecord& gear, int star) {
    return GameFormula::GetTotalPowerRating(
        GameFormula::GetGearStatLevelUp(gear.ToBaseAttribute(), star, gear.rarity), nullptr);
}

int HeroHelper::UpgradedCompareGear(const ItemInstance& gear, const ItemInstance& hero) {
    const auto info = ToGearInfo(gear, RowOf(hero));
    return info ? GameFormula::GetTotalPowerRating(GameFormula::GetNormalGear({info}), nullptr) : 0;
}

bool HeroHelper::CompareGear(const ItemRef& a, const ItemRef& b) {
    const auto rank = [](const ItemInstance& gear) {
        const ConfigGearRecord* row = GearRules::RowOf(gear);
        return std::pair(row ? row->rarity : -1, PFGear::GetStar(gear));
    };
    return rank(*a) > rank(*b);
}

Items HeroHelper::FindRelevantFreeGears(const ItemInstance& hero, const Items& gears,
                                        const std::vector<EClass>& classes,
                                        const std::unordered_set<Text>& busyIds, const Items& worn) {
    struct Best {
        ItemRef gear;
        int worth = 0;
    };
    std::array<Best, static_cast<size_t>(GearType::Artifact)> bySlot;
    for (const ItemRef& gear : gears) {
        const ConfigGearRecord* row =
            busyIds.contains(gear->ItemInstanceId) ? nullptr : GearRules::RowOf(*gear);
        if (!row || row->GearType >= GearType::Artifact ||
            std::ranges::find_first_of(row->HeroClazzes, classes) == row->HeroClazzes.end())
            continue;
        Best& best = bySlot[static_cast<size_t>(row->GearType)];
        // If two gears are worth the same, the worn one wins, or else they would replace each other again and
        // again.
        const int worth = UpgradedCompareGear(*gear, hero);
        const bool isWorn = std::ranges::count(worn, gear) > 0;
        if (!best.gear || worth > best.worth || (worth == best.worth && isWorn)) best = {gear, worth};
    }
    Items found;
    for (const Best& best : bySlot) {
        if (!best.gear) continue;
        const auto likeness = SimilarityKey(*best.gear, *GearRules::RowOf(*best.gear));
        const bool hasOne = std::ranges::any_of(worn, [&](const ItemRef& own) {
            const ConfigGearRecord* row = GearRules::RowOf(*own);
            return row && SimilarityKey(*own, *row) == likeness;
        });
        if (!hasOne) found.push_back(best.gear);
    }
    return found;
}

Items FindBetterGears(const ClientDataPlayer& player, const ItemInstance& hero) {
    const ConfigHeroRecord* row = HeroHelper::RowOf(hero);
    if (!row) return {};
    const KeyEquippedGear& equipment = player.Data.KeyEquippedGear;
    const auto worn = equipment.GetEquippedGearsOfHero(hero.ItemInstanceId);
    return HeroHelper::FindRelevantFreeGears(hero, player.Inventory.FindFromItemClass("Gear"), row->Classes(),
                                             equipment.GetALLEquippedGears(hero.ItemInstanceId),
                                             worn ? player.Inventory.GetGearInstances(*worn) : Items());
}

List<std::shared_ptr<HeroGearInfo>> HeroHelper::GetMaxHeroGear(std::string_view heroCatalogId) {
    return GameShareUtils::GetHeroGear(heroCatalogId, ItemRarity::Ultimate, false);
}

}  // namespace talvenor
