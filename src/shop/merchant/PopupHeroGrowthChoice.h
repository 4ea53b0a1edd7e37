#pragma once

#include <functional>

#include "engine/values/Text.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class HeroTierComp;
struct ConfigHeroRecord;

struct PopupHeroGrowthChoiceParam {
    Text lastHeroSelected;  // catalog id; empty: none yet
    std::function<void(const Text& catalogId)> OnHeroSelected;
};

/// Lets the player choose the hero whose growth packs are shown.
class PopupHeroGrowthChoice : public DialogWith<PopupHeroGrowthChoiceParam> {
public:
    Ref<HeroTierComp> heroSelectComp;
    Ref<SceneObject> fxSelectHero;  // glows around the chosen hero
    Ref<SceneObject> pnlRaces, pnlClasses, pnl_heroes_list;
    Ref<Button> btnSave;

    void OnClickedSave();

    void Shown() override;

private:
    void Setup();
    void LoadHero(HeroTierComp& tile, const ConfigHeroRecord& hero) const;

    Text heroSelect_;
    ERace sortingRace_ = ERace::None;
    EClass sortingClass_ = EClass::None;
};

}  // namespace talvenor
