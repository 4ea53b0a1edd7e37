#include "heroes/summon/PopupHeroChoice.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/HeroFilters.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SummonRules.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupHeroChoice, Extends<UIDialog>(), MEMBERS(heroEpicSelectComp),
         Member<&Self::fxSelectHeroEpic>().In("heroEpicSelectComp"), MEMBERS(heroSelectComp),
         Member<&Self::fxSelectHero>().In("heroSelectComp"), MEMBERS(pnlRaces, pnlClasses),
         Member<&Self::pnl_heroes_list>().Rows<HeroTierComp>(), Operation<&Self::OnClickedSave>().Button(),
         Member<&Self::txtButtonSave>().In("OnClickedSave"));

void PopupHeroChoice::Init() {
    heroSelectComp->OnClick = [this](HeroTierComp&) { Choose(ItemRarity::Legendary); };
    heroEpicSelectComp->OnClick = [this](HeroTierComp&) { Choose(ItemRarity::Epic); };
}

void PopupHeroChoice::Shown() {
    heroesSelect_.clear();
    sortingRace_ = ERace::None;
    sortingClass_ = EClass::None;
    for (const Text& id : {param_.lastHeroSelected, param_.lastHeroEpicSelected})
        if (const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(id))
            heroesSelect_[hero->GetHeroRarity()] = id;
    Choose(ItemRarity::Epic);
}

void PopupHeroChoice::Choose(ItemRarity rarity) {
    currentHeroRarity_ = rarity;
    ShowHeroes();
    ShowPicks();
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
    Rows(pnl_heroes_list, heroes.size(), [&](int i, HeroTierComp& tile) {
        const ConfigHeroRecord& hero = *heroes[i];
        tile.LoadUI(hero, 1, static_cast<int>(currentHeroRarity_), 0);
        const auto pick = heroesSelect_.find(currentHeroRarity_);
        tile.SetSelected(pick != heroesSelect_.end() && pick->second == hero.catalogId);
        tile.OnClick = [this, &hero](HeroTierComp&) {
            heroesSelect_[hero.GetHeroRarity()] = hero.catalogId;
            Choose(hero.GetHeroRarity());
        };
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
        return Choose(currentHeroRarity_ == ItemRarity::Legendary ? ItemRarity::Epic : ItemRarity::Legendary);
    List<Text> ids = kEmpty;
    for (const auto& [rarity, id] : heroesSelect_) ids.push_back(id);
    const auto done = param_.OnHeroSelected;
    CloseDialog();
    if (done) done(ids);
}

}  // namespace talvenor
