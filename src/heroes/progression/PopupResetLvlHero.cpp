#include "heroes/progression/PopupResetLvlHero.h"

#include <algorithm>
#include <tuple>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/HeroFilters.h"
#include "items/Claim.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/LevelLimits.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/HeroMessages.h"
#include "model/rules/GameFormula.h"
#include "platform/GameAnalytic.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupResetLvlHero, Extends<UIDialog>(), MEMBERS(pnlRaces, pnlClasses),
         Member<&Self::heroes>().Rows<HeroTierComp>(), MEMBERS(tutorial, reset_content),
         Member<&Self::target_hero>().In("reset_content"), Member<&Self::itemGrid>().In("reset_content"),
         MEMBERS(txt_sort), Operation<&Self::OnClickSortByTierLevel>(),
         Member<&Self::btn_reset, &Self::OnResetClick>().Caption("UI_RESET_LEVEL"));

void PopupResetLvlHero::Shown() {
    race_ = ERace::None, class_ = EClass::None;
    sortByTier_ = true;
    Choose(nullptr);
}

void PopupResetLvlHero::OnClickSortByTierLevel() {
    sortByTier_ = !sortByTier_;
    LoadHeroList();
}

void PopupResetLvlHero::LoadHeroList() {
    HeroFilters::ShowRaces(pnlRaces, race_, [this] { LoadHeroList(); });
    HeroFilters::ShowClasses(pnlClasses, class_, [this] { LoadHeroList(); });
    Items levelled = Me().Inventory.FindFromItemClass("Hero");
    std::erase_if(levelled, [&](const ItemRef& hero) {
        const auto* record = HeroHelper::RowOf(*hero);
        return !record || PFHero::GetLevel(*hero) < 2 || !HeroFilters::Matches(*record, race_) ||
               !HeroFilters::Matches(*record, class_);
    });
    txt_sort->SetText(Translate(sortByTier_ ? "UI_SORTED_BY_TIER" : "UI_SORTED_BY_LEVEL"));
    std::ranges::stable_sort(levelled, std::greater(), [&](const ItemRef& hero) {
        int first = HeroHelper::TierOf(*hero), second = PFHero::GetLevel(*hero);
        if (!sortByTier_) std::swap(first, second);
        return std::tuple(first, second, PFHero::GetDivision(*hero));
    });
    Rows(heroes, levelled.size(), [&](int i, HeroTierComp& tile) {
        tile.source = HeroTierComp::Source::Others;
        tile.LoadUI(levelled[i], true);
        tile.SetInactiveComp(false, false, chosen_ && levelled[i]->ItemInstanceId == chosen_->ItemInstanceId);
        tile.OnClick = [this](HeroTierComp& tapped) {
            const bool isAgain = chosen_ && chosen_->ItemInstanceId == tapped.heroInstanceId();
            Choose(isAgain ? nullptr : tapped.Hero);
        };
    });
}

void PopupResetLvlHero::Choose(const ItemRef& hero) {
    chosen_ = hero;
    tutorial->SetActive(!hero);
    reset_content->SetActive(hero != nullptr);
    PriceTag::Show(*btn_reset, "GE", GameFormula::GemCostResetHero);
    ButtonExtension::SetImageMaterial(*btn_reset,
                                      hero && Me().Currency.RequireGem(GameFormula::GemCostResetHero));
    LoadHeroList();
    if (!hero) return;
    target_hero->source = HeroTierComp::Source::Others;
    target_hero->LoadUI(hero, true);
    refund_ = RefundFor(*hero);
    tier_ = static_cast<ItemRarity>(target_hero->tier);
    itemGrid->customHeroRarity = true;
    itemGrid->tierList = {tier_};
    itemGrid->SetGiftPack(refund_);
}

/// Returns what a reset gives back: the hero itself, what its levels have cost, and what it wears.
std::shared_ptr<GiftPack> PopupResetLvlHero::RefundFor(const ItemInstance& hero) {
    const auto back = std::make_shared<GiftPack>();
    back->AddItem(hero.ItemId, 1);
    for (const char* currency : {"GO", "HX", "HE"})
        back->IncCurrency(currency,
                          GameConfigManager::ConfigLevelUpHeroRequire->GetResourceRequiredFromToLevel(
                              currency, 1, PFHero::GetLevel(hero) + 1));
    if (const auto worn = Me().Data.KeyEquippedGear.GetEquippedGearsOfHero(hero.ItemInstanceId))
        for (const ItemRef& item : Me().Inventory.GetGearInstances(*worn)) back->AddItemInstance(*item);
    return back;
}

/// Returns true if a resonance slot holds a hero above this level.
static bool LowersSlots(int level) {
    return std::ranges::any_of(Me().Inventory.FindFromItemClass("Hero"), [&](const ItemRef& hero) {
        return Me().IsHeroResonated(*hero) && Me().GetLevelHero(*hero) > level;
    });
}

void PopupResetLvlHero::OnResetClick() {
    if (!chosen_) return ShowFloatingText("UI_SELECT_HERO_TO_RESET");
    if (!Me().Currency.RequireGem(GameFormula::GemCostResetHero))
        return ShowFloatingText("UI_NOT_ENOUGH_GEM");
    const auto* hero = HeroHelper::RowOf(*chosen_);
    std::string question =
        Translate("UI_ASK_RESET_HERO", GameUtils::GetNameHero(*hero), GameFormula::GemCostResetHero);
    if (Me().IsHeroResonated(*chosen_))
        question += " " + Translate("UI_RESET_HERO_IN_SLOT", Me().GetLevelHero(*chosen_));
    else if (Me().IsOpenedStrengthenBlessing())
        question += " " + Translate("UI_RESET_HERO_BLESSED");
    else if (const int level = SeventhBestLevel(Me().Inventory, chosen_.get(), 1); LowersSlots(level))
        question += " " + Translate("UI_RESET_HERO_LOWERS_SLOTS", level);
    ConfirmPrice(question, "GE", GameFormula::GemCostResetHero, this, [this] { RequestReset(); });
}

void PopupResetLvlHero::RequestReset() {
    if (!chosen_) return;
    ask_.Send(HeroResetRequest{.heroInstanceId = chosen_->ItemInstanceId},
              [this, hero = chosen_, back = refund_, tier = tier_] {
                  Claim::ShowReward({.rewards = back, .customHeroRarity = true, .customHeroTiers = {tier}});
                  constexpr const char* kWhat = "reset_level_hero";
                  GameAnalytic::SpendVirtualCurrency(hero->ItemId, GameFormula::GemCostResetHero, kWhat);
                  GameAnalytic::EarnVirtualCurrency(back, kWhat);
                  Messages::Send(MessageType::OnHeroResetSuccess, hero->ItemInstanceId);
                  Messages::Send(MessageType::OnReceivedHeroItem);  // lists of heroes have another order now
                  Choose(nullptr);
              });
}

}  // namespace talvenor
