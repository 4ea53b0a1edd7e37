#include "heroes/collection/HeroesSubTab.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/HeroFilters.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/TrialHeroes.h"
#include "net/NetSignals.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(HeroesSubTab,
         MEMBERS(txt_sort, pnlRaces, pnlClasses, collect, common, ascension_content, collect_content,
                 common_content, sortByTier), Operation<&Self::OnClickSortByTierLevel>());

void HeroesSubTab::OnCreated() {
    using namespace MessageType;
    Messages::Listen<&HeroesSubTab::MarkForUpdate>(OnReLoginSuccessful, OnReceivedHeroItem, OnAscendedHero,
                                                   OnHeroLevelUpSuccess, UpdateHeroListMessage, this);
    Messages::Listen<&HeroesSubTab::OnTestHeroFinished>(MessageType::OnFinishTestHero, this);
}

void HeroesSubTab::OnEnabled() {
    const auto& trials = Me().Data.KeyActivity.trialHeroesOwned;
    for (const Ref<HeroTierComp>& tile : ascension_content->GetAllInChildren<HeroTierComp>(true))
        if (tile->Owner().IsActive() && tile->IsTrialHero() && tile->Hero && trials &&
            !trials->IsActive(tile->Hero->ItemId))
            flagUpdateHeroes_ = true;  // a lent hero's time is over
    flagUpdateHeroes_ ? Setup() : UINotificationManager::CheckShowNotice(NoticeType::HEROES);
}

void HeroesSubTab::MarkForUpdate() {
    flagUpdateHeroes_ = true;
    if (Owner().IsShown()) Setup();
}

/// Opens the page of the tested hero again. Its tile may be another one by now.
void HeroesSubTab::OnTestHeroFinished(PopupHeroInfoParam page) {
    if (flagUpdateHeroes_) Setup();
    for (const Ref<HeroTierComp>& tile : Owner().GetAllInChildren<HeroTierComp>(true)) {
        if (!tile->Owner().IsActive() || tile->heroId != page.comp->heroId ||
            tile->IsTrialHero() != page.comp->IsTrialHero())
            continue;
        page.comp = tile;
        return OpenDialog<PopupHeroInfo>(page);
    }
}

void HeroesSubTab::OnClickSortByTierLevel() {
    sortByTier = !sortByTier;
    Setup();
}

void HeroesSubTab::ShowFilters() {
    HeroFilters::ShowRaces(pnlRaces, sortRace, [this] { Setup(); });
    HeroFilters::ShowClasses(pnlClasses, sortClass, [this] { Setup(); });
    txt_sort->SetText(Translate(sortByTier ? "UI_SORTED_BY_TIER" : "UI_SORTED_BY_LEVEL"));
}

void HeroesSubTab::Setup() {
    ShowFilters();
    if (!PlayerMe()) return;
    flagUpdateHeroes_ = false;
    Fill(ascension_content, OwnedHeroes(false), {});
    const HeroesSubTab::Rows missing = Missing(false);
    collect->SetActive(!missing.empty());
    Fill(collect_content, {}, missing);
    const auto owned = OwnedHeroes(true);
    const auto others = Missing(true);
    common->SetActive(!owned.empty() || !others.empty());
    Fill(common_content, owned, others);
}

bool HeroesSubTab::PassesFilters(const ConfigHeroRecord& hero) const {
    return HeroFilters::Matches(hero, sortRace) && HeroFilters::Matches(hero, sortClass);
}

Items HeroesSubTab::OwnedHeroes(bool isCommon) const {
    Items heroes;
    for (const ItemRef& hero : Me().Inventory.FindFromItemClass("Hero"))
        if (const auto* row = HeroHelper::RowOf(*hero);
            row && PassesFilters(*row) && (HeroHelper::TierOf(*hero) == 0) == isCommon)
            heroes.push_back(hero);
    const auto& trials = Me().Data.KeyActivity.trialHeroesOwned;
    if (!isCommon && trials)
        for (const ItemRef& hero : Me().Inventory.FindFromItemClass("HeroTrial"))
            if (const auto* row = HeroHelper::RowOf(*hero);
                row && PassesFilters(*row) && trials->IsActive(hero->ItemId))
                heroes.push_back(hero);
    std::ranges::stable_sort(heroes, std::greater(), [&](const ItemRef& hero) {
        const int tier = HeroHelper::TierOf(*hero), level = Me().GetLevelHero(*hero);
        return std::tuple(sortByTier ? tier : level, sortByTier ? level : tier, PFHero::GetDivision(*hero));
    });
    return heroes;
}

HeroesSubTab::Rows HeroesSubTab::Missing(bool isCommon) const {
    Rows missing;
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
        if (!hero->unableSummon && PassesFilters(*hero) &&
            (hero->GetHeroRarity() == ItemRarity::Common) == isCommon &&
            !Me().Inventory.FirstOfItemId(hero->catalogId))
            missing.push_back(hero);
    return missing;
}

void HeroesSubTab::Fill(const Ref<SceneObject>& holder, const Items& owned, const Rows& missing) {
    holder->SetActive(!owned.empty() || !missing.empty());
    talvenor::Rows(holder, owned.size() + missing.size(), [&](int i, HeroTierComp& tile) {
        const bool isMine = static_cast<size_t>(i) < owned.size();
        tile.IsMyHero = isMine;
        tile.source = HeroTierComp::Source::HeroesTab;
        if (isMine) {
            tile.SetTrialHero(owned[i]->ItemClass == "HeroTrial");
            tile.LoadUI(owned[i]);
            tile.SetInactiveComp(false, false, false);
        } else {
            // A hero that the player doesn't have is shown by an item without an instance id.
            tile.SetTrialHero(false);
            tile.LoadUI(
                std::make_shared<ItemInstance>(ItemInstance{.ItemId = missing[i - owned.size()]->catalogId}));
            tile.SetInactiveComp(true, false, false);
        }
        // Common heroes and those on trial can't ascend.
        tile.txt_shard->Owner().SetActive(tile.tier > 0 && !tile.IsTrialHero());
        tile.notiHolder->SetActive(isMine && !tile.IsTrialHero());
        UINotificationManager::CheckAddNotiComponent(&tile, tile.notiHolder);
    });
}

}  // namespace talvenor
