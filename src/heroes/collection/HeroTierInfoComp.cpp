#include "heroes/collection/HeroTierInfoComp.h"

#include <algorithm>
#include <array>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/GameConfigManager.h"
#include "model/items/ItemRarity.h"
#include "model/rules/GameFormula.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(HeroTierInfoComp, MEMBERS(txt_tier, stars));

Color HeroTierColor::GetTierColor(ItemRarity tier) {
    static constexpr std::array<Color, 6> kColors = {{{0.8274511f, 0.8705883f, 0.8666667f},
                                                      {0.3137255f, 0.3960785f, 1},
                                                      {0.6745098f, 0.3137255f, 1},
                                                      {0.9098040f, 0.5490196f, 0.1725490f},
                                                      {0.8705883f, 0.1764706f, 0.1647059f},
                                                      {1, 0.8078432f, 0.2235294f}}};
    const auto index = static_cast<size_t>(tier);
    return kColors[index < kColors.size() ? index : 0];
}

std::string HeroTierInfoComp::GetTierName(ItemRarity tier) {
    static constexpr const char* kTerms[] = {"UI_COMMON",    "UI_RARE",     "UI_EPIC",
                                             "UI_LEGENDARY", "UI_IMMORTAL", "UI_ULTIMATE"};
    const auto index = static_cast<size_t>(tier);
    return Translate(kTerms[index < std::size(kTerms) ? index : 0]);
}

void HeroTierInfoComp::SetUpStars(int count) {
    for (int i = 0; stars && i < stars->ChildCount(); ++i) stars->Child(i)->SetActive(i < count);
}

void HeroTierInfoComp::LoadTier(int tier, int division) {
    if (txt_tier) {
        txt_tier->SetText(GetTierName(static_cast<ItemRarity>(tier)));
        txt_tier->SetColor(GameUtils::GetItemColorByRarity(tier));
    }
    SetUpStars(division + 1);
}

void HeroTierInfoComp::LoadTier(const ConfigHeroRecord& hero) {
    LoadTier(static_cast<int>(hero.GetHeroRarity()), 0);
}

void HeroTierInfoComp::LoadTier(const HeroTierComp& tile) {
    const int most = GameConfigManager::ConfigHeroLevelCap->GetMaxDivisonByTier(tile.tier);
    LoadTier(tile.tier, std::min(tile.division, most));
}

void HeroTierInfoComp::LoadNextTier(const HeroTierComp& tile) {
    const auto [tier, division] = GameFormula::GetNextAscendTierDivision(tile.tier, tile.division);
    LoadTier(tier, division);
}

}  // namespace talvenor
