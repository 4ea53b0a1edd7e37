#pragma once

#include <functional>
#include <map>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "model/items/ItemRarity.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class HeroTierComp;
class Label;
struct ConfigHeroRecord;

struct PopupHeroChoiceParam {
    // Catalog ids of the heroes chosen so far; empty: none.
    Text lastHeroSelected, lastHeroEpicSelected;
    /// Receives the choice, and calls `close` once it is settled.
    std::function<void(const List<Text>& catalogIds, const std::function<void()>& close)> OnHeroSelected;
    bool ignoreSpecialRace = false;  // without demons, nagas and gods
    bool isGrandSummon = false;      // begins with the legendary heroes, and lists the present one first
};

/// Lets the player choose an epic and a legendary hero, for the wish summon or the grand summon.
class PopupHeroChoice : public DialogWith<PopupHeroChoiceParam> {
public:
    Ref<HeroTierComp> heroSelectComp, heroEpicSelectComp;
    Ref<SceneObject> fxSelectHero, fxSelectHeroEpic;  // mark the hero that is being chosen
    Ref<SceneObject> pnlRaces, pnlClasses, pnl_heroes_list;
    Ref<Button> btnSave;
    Ref<Label> txtButtonSave;

    void OnClickedSave();

    void Init() override;
    void Shown() override;

private:
    void ShowRarity(ItemRarity rarity);
    void Choose(HeroTierComp& tile);
    void ShowHeroes();
    void ShowPicks();
    bool IsOffered(const ConfigHeroRecord& hero) const;
    bool IsComplete() const { return heroesSelect_.size() == 2; }

    std::map<ItemRarity, Text> heroesSelect_;
    Text first_;  // the hero to list first; empty: none
    ItemRarity currentHeroRarity_ = ItemRarity::Epic;
    ERace sortingRace_ = ERace::None;
    EClass sortingClass_ = EClass::None;
};

}  // namespace talvenor
