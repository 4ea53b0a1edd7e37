#pragma once

#include "model/data/ItemInstance.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class HeroTierComp;
class ItemGrid;
class Label;
struct GiftPack;
enum class ItemRarity : int;

/// Takes a hero back to level 1, for some gems, and gives back what its levels have cost.
class PopupResetLvlHero : public UIDialog {
public:
    Ref<SceneObject> pnlRaces, pnlClasses;  // the filters
    Ref<SceneObject> heroes;
    Ref<SceneObject> tutorial;  // shown while no hero is chosen
    Ref<SceneObject> reset_content;
    Ref<HeroTierComp> target_hero;
    Ref<ItemGrid> itemGrid;
    Ref<Button> btn_reset;
    Ref<Label> txt_sort;

    void OnResetClick();
    void OnClickSortByTierLevel();

    void Shown() override;

private:
    void LoadHeroList();
    void Choose(const ItemRef& hero);
    static std::shared_ptr<GiftPack> RefundFor(const ItemInstance& hero);
    void RequestReset();

    ItemRef chosen_;
    ItemRarity tier_{};
    std::shared_ptr<GiftPack> refund_;  // what a reset gives
    bool sortByTier_ = true;
    ERace race_ = ERace::None;
    EClass class_ = EClass::None;
    RequestSender ask_{this};
};

}  // namespace talvenor
