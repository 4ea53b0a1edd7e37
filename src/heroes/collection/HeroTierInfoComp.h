#pragma once

#include <string>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class HeroTierComp;
class Label;
enum class ItemRarity : int;
struct ConfigHeroRecord;

/// The colour of each tier in the offer of a skin. Other screens use GameUtils::GetItemColorByRarity.
struct HeroTierColor {
    static Color GetTierColor(ItemRarity tier);
};

/// The name of a hero's tier in its colour, and a star for each division.
class HeroTierInfoComp : public Component {
public:
    Ref<SceneObject> stars;
    Ref<Label> txt_tier;

    void LoadTier(const ConfigHeroRecord& hero);  // the tier of a new hero
    void LoadTier(const HeroTierComp& tile);
    void LoadNextTier(const HeroTierComp& tile);  // the tier after its next ascension
    void LoadTier(int tier, int division);
    void SetUpStars(int count);
    static std::string GetTierName(ItemRarity tier);
};

}  // namespace talvenor
