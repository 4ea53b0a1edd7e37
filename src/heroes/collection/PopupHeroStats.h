#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class HeroTierComp;

struct PopupHeroStatsParam {
    Ref<HeroTierComp> tile;
};

/// All stats of a hero.
class PopupHeroStats : public DialogWith<PopupHeroStatsParam> {
public:
    Ref<SceneObject> content;

    void Shown() override;
};

}  // namespace talvenor
