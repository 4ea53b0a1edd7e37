#include "heroes/summon/PopupHeroChoice.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "heroes/collection/HeroFilters.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SummonRules.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupHeroChoice, Extends<UIDialog>(), MEMBERS(heroEpicSelectComp),
         Member<&Self::fxSelectHeroEpic>().In("heroEpicSelectComp"), MEMBERS(heroSelectComp),
         Member<&Self::fxSelectHero>().In("heroSelectComp"), MEMBERS(pnlRaces, pnlClasses),
         Member<&Self::pnl_heroes_list>().Rows<HeroTierComp>(),
         Member<&Self::btnSave, &Self::OnClickedSave>(), Member<&Self::txtButtonSave>().In("btnSave"));

void PopupHeroChoice::Init() {
    heroSelectComp->OnClick = [this](HeroTierComp&) { ShowRarity(ItemRarity::Legendary); };
    heroEpicSelectComp->OnClick = [this](HeroTierComp&) { ShowRarity(ItemRarity::Epic); };
}

void PopupHeroChoice::Shown() {
    heroesSelect_.clear();
    sortingRace_ = ERace::None;
    sortingClass_ = EClass::None;
    btnSave->SetInteractable(true);
    for (const Text& id : {param_.lastHeroSelected, param_.lastHeroEpicSelected})
        if (const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(id))
            heroesSelect_[hero->GetHeroRarity()] = id;
    ShowRarity(param_.isGrandSummon ? ItemRarity::Legendary : ItemRarity::Epic);
}

void PopupHeroChoice::ShowRarity(ItemRarity rarity) {
    first_ = "";
    if (param_.isGrandSummon) {
        if (const auto pick = heroesSelect_.find(rarity); pick != heroesSelect_.end()) first_ = pick->second;
        if (rarity != currentHeroRarity_) sortingRace_ = ERace::None, sortingClass_ = EClass::None;
    }
    currentHeroRarity_ = rarity;
    ShowHeroes();
    ShowPicks();
    ScrollView::ShowTop(pnl_heroes_list);
}

/// Chooses a hero. For the grand summon, its tile first flies to its place above the list.
void PopupHeroChoice::Choose(HeroTierComp& tile) {
    const auto choose = [this, hero = tile.config] {
        heroesSelect_[hero->GetHeroRarity()] = hero->catalogId;
        ShowHeroes();
        ShowPicks();
    };
    if (!param_.isGrandSummon) return choose();
    if (tile.Selected()) return;
    constexpr float kFlies = 0.2f;
    const Ref<HeroTierComp>& place =
        currentHeroRarity_ == ItemRarity::Legendary ? heroSelectComp : heroEpicSelectComp;
    const Ref<SceneObject> flying = SceneObject::Copy(&tile.Owner(), &Owner());
    flying->transform.SetPosition(tile.Owner().transform.Position());
    btnSave->SetInteractable(false);
    Tween::MoveTo(flying, place->Owner().transform.Position(), kFlies)
        .Unscaled()
        .OnComplete([this, visit = Visit(), flying, choose] {
            Destroy(flying);
            if (!visit) return;
            btnSave->SetInteractable(true);
            choose();
        });
}

bool PopupHeroChoice::IsOffered(const ConfigHeroRecord& hero) const {
    return (!param_.ignoreSpecialRace || CanBeWished(hero)) && HeroFilters::Matches(hero, sortingRace_) &&
           HeroFilters::Matches(hero, sortingClass_);
}

void PopupHeroChoice::ShowHeroes() {
    HeroFilters::ShowRaces(pnlRaces, sortingRace_, [this] { ShowHeroes(); });
    HeroFilters::ShowClasses(pnlClasses, sortingClass_, [this] { ShowHeroes(); });
    ConfigHero::Heroes heroes =
        GameConfigManager::configHero->GetListRecordsByRarity(currentHeroRarity_, true);
    std::erase_if(heroes, [this](const auto* hero) { return !IsOffered(*hero); });
    std::ranges::stable_partition(heroes, [this](const auto* hero) { return hero->catalogId == first_; });
    Rows(pnl_heroes_list, heroes.size(), [&](int i, HeroTierComp& tile) {
        const ConfigHeroRecord& hero = *heroes[i];
        tile.LoadUI(hero, 1, static_cast<int>(currentHeroRarity_), 0);
        const ItemRef own = Me().Inventory.FirstOfItemId(hero.catalogId);
        tile.UpdateData(own);  // its rank decides how many shards it needs
        tile.ShowShards();
        tile.SetInactiveComp(!own, false, false);
        const auto pick = heroesSelect_.find(currentHeroRarity_);
        tile.SetSelected(pick != heroesSelect_.end() && pick->second == hero.catalogId);
        tile.OnClick = [this](HeroTierComp& tapped) { Choose(tapped); };
    });
}

void PopupHeroChoice::ShowPicks() {
    const auto show = [this](HeroTierComp& tile, ItemRarity rarity) {
        const auto pick = heroesSelect_.find(rarity);
        tile.SetEmpty(pick == heroesSelect_.end());
        if (pick != heroesSelect_.end())
            tile.LoadUI(*GameConfigManager::configHero->GetConfigRecordByCatalogId(pick->second), 1,
                        static_cast<int>(rarity), 0);
    };
    show(*heroSelectComp, ItemRarity::Legendary);
    show(*heroEpicSelectComp, ItemRarity::Epic);
    fxSelectHero->SetActive(currentHeroRarity_ == ItemRarity::Legendary);
    fxSelectHeroEpic->SetActive(currentHeroRarity_ == ItemRarity::Epic);
    txtButtonSave->SetText(Translate(IsComplete() ? "UI_SAVE" : "UI_NEXT"));
}

/// Saves the choice. As long as one of the heroes is missing, it leads to the other rarity instead.
void PopupHeroChoice::OnClickedSave() {
    if (!IsComplete())
        return ShowRarity(currentHeroRarity_ == ItemRarity::Legendary ? ItemRarity::Epic
                                                                      : ItemRarity::Legendary);
    List<Text> ids = kEmpty;
    for (const auto& [rarity, id] : heroesSelect_) ids.push_back(id);
    if (!param_.OnHeroSelected) return CloseDialog();
    param_.OnHeroSelected(ids, [this, visit = Visit()] {
        if (visit) CloseDialog();
    });
}

}  // namespace talvenor
