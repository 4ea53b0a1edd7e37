#pragma once

#include "data/ItemInstance.h"
#include "heroes/EClass.h"
#include "heroes/ERace.h"
#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class HeroTierComp;
class ItemGrid;

/// Takes a hero back to level 1, for some gems, and gives back what its levels have cost.
class PopupResetLvlHero : public UIDialog {
public:
    Ref<SceneObject> pnlRaces, pnlClasses;  // the filters
    Ref<SceneObject> heroes;
    Ref<SceneObject> tutorial;  // while nobody is chosen
    Ref<SceneObject> reset_content;
    Ref<HeroTierComp> target_hero;
    Ref<ItemGrid> itemGrid;
    Ref<Button> btn_reset;

    void OnResetClick();

    void Shown() override;

private:
    void LoadHeroList();
    void Choose(const ItemRef& hero);

    ItemRef chosen_;
    ERace race_ = ERace::None;
    EClass class_ = EClass::None;
    Claim claim_{this};
};

}  // namespace talvenor
