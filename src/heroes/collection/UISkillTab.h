#pragma once

#include "engine/scene/Component.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

class HeroTierComp;
class UIHeroSkillComp;

/// The skills of the hero that a screen shows. When the player levels the hero up there, a skill that rises
/// as well shines once. If both skills rise, only the ultimate shines.
class UISkillTab : public Component {
public:
    Ref<UIHeroSkillComp> skillUltimate, skill1;

    /// Shows the hero's skills. Call it when the screen turns to another hero, or when the hero's level has
    /// risen.
    void RenderSkills(HeroTierComp& hero);
    /// Remembers the level that the player has seen.
    void UpdateCacheHeroLevels(HeroTierComp& hero);

    void OnCreated() override;

private:
    void OnOpenSkillTab(const Ref<HeroTierComp>& hero);

    Map<Text, int> cachedLevels_ = kEmpty;  // the levels by the heroes' names
};

}  // namespace talvenor
