#include "ChoiceChests.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "engine/values/FindBy.h"
#include "model/config/ConfigGear.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/ERace.h"
#include "model/items/GameShareUtils.h"
#include "model/items/ItemRarity.h"

namespace talvenor::backend {
namespace {

/// Returns all gears of a rarity that one of `classes` can wear; without classes, all gears of that rarity.
std::vector<Text> Gears(ItemRarity rarity, const std::vector<EClass>& classes) {
    std::vector<Text> ids;
    for (const ConfigGearRecord* gear : GameConfigManager::configGear->Records())
        if (gear->rarity == static_cast<int>(rarity) &&
            (classes.empty() ||
             std::ranges::find_first_of(gear->HeroClazzes, classes) != gear->HeroClazzes.end()))
            ids.push_back(gear->stackCatalogId);
    return ids;
}

std::vector<ChoiceChest> MakeAll() {
    std::vector<ChoiceChest> all;
    const std::pair<const char*, std::vector<EClass>> wearers[] = {
        {"KW", {EClass::Knight, EClass::Warrior}},
        {"MW", {EClass::Mage, EClass::Warlock}},
        {"AR", {EClass::Assassin, EClass::Ranger}}};
    for (const auto& [code, classes] : wearers)
        all.push_back({Text("UltimateGear" + std::string(code) + "ChoiceChest"), "Ultimate Gear Chest",
                       "img_ultimate_chest_" + ToLower(code) + "_frame",
                       Gears(ItemRarity::Ultimate, classes)});
    for (int i = 0; i < 8; ++i) {
        const std::string race(ToString(GameShareUtils::GetRaceByIndex(i)));
        all.push_back({Text("GearChoiceChest_" + race), Text(race + " Gear Chest"),
                       "img_item_choice_chest_frame", Gears(ItemRarity::Legendary, {})});
    }
    return all;
}

}  // namespace

const std::vector<ChoiceChest>& ChoiceChests() {
    static const std::vector<ChoiceChest> all = MakeAll();
    return all;
}

const ChoiceChest* FindChoiceChest(std::string_view id) {
    return FindBy(ChoiceChests(), &ChoiceChest::id, id);
}

}  // namespace talvenor::backend
