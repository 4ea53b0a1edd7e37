#include "shop/merchant/PopupHeroGrowthChoice.h"

#include <vector>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/HeroFilters.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/shop/HeroGrowth.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupHeroGrowthChoice, Extends<UIDialog>(),
         MEMBERS(heroSelectComp, fxSelectHero, pnlRaces, pnlClasses),
         Member<&Self::pnl_heroes_list>().Rows<HeroTierComp>(),
         Member<&Self::btnSave, &Self::OnClickedSave>());

void PopupHeroGrowthChoice::Shown() {
    heroSelect_ = param_.lastHeroSelected;
    sortingRace_ = ERace::None;
    sortingClass_ = EClass::None;
    Setup();
}

void PopupHeroGrowthChoice::LoadHero(HeroTierComp& tile, const ConfigHeroRecord& hero) const {
    const ItemRef own = Me().Inventory.FirstOfItemId(hero.catalogId);
    if (own)
        tile.LoadUI(hero, 1, HeroHelper::TierOf(*own), PFHero::GetDivision(*own), 0, true, -1,
                    MyInventory::GetHeroSkinEquipped(Me().Data.KeyEquippedGear, *own));
    else
        tile.LoadUI(hero, 1, static_cast<int>(hero.GetHeroRarity()), 0, 0, true);
    tile.txtLevel->Owner().SetActive(false);  // the level makes no difference here
}

void PopupHeroGrowthChoice::Setup() {
    HeroFilters::ShowRaces(pnlRaces, sortingRace_, [this] { Setup(); });
    HeroFilters::ShowClasses(pnlClasses, sortingClass_, [this] { Setup(); });
    const auto* ofTheMonth = Me().Data.KeyEventOffer.HeroGrowthEvent.get();
    std::vector<const ConfigHeroRecord*> heroes;
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
        if (HeroGrowth::CanBeChosen(*hero, ofTheMonth) && HeroFilters::Matches(*hero, sortingRace_) &&
            HeroFilters::Matches(*hero, sortingClass_))
            heroes.push_back(hero);
    Rows(pnl_heroes_list, heroes.size(), [&](int i, HeroTierComp& tile) {
        const Text id = heroes[i]->catalogId;
        tile.SetInactiveComp(!Me().Inventory.FirstOfItemId(id), false, false);
        LoadHero(tile, *heroes[i]);
        tile.SetSelected(id == heroSelect_);
        tile.OnClick = [this, id](HeroTierComp&) {
            heroSelect_ = id == heroSelect_ ? Text() : id;
            Setup();
        };
    });

    const auto* chosen = GameConfigManager::configHero->GetConfigRecordByCatalogId(heroSelect_);
    heroSelectComp->SetEmpty(!chosen);
    fxSelectHero->SetActive(chosen);
    if (chosen) LoadHero(*heroSelectComp, *chosen);
    ButtonExtension::SetImageMaterial(*btnSave, chosen != nullptr);
}

void PopupHeroGrowthChoice::OnClickedSave() {
    if (heroSelect_.empty()) return ShowFloatingText("UI_DESIRE_HERO_EMPTY");
    const auto done = param_.OnHeroSelected;
    CloseDialog();
    if (done) done(heroSelect_);
}

}  // namespace talvenor
