#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/PopupSelectHero.h"
#include "heroes/progression/PopupResonate.h"
#include "heroes/progression/ResonateSlot.h"
#include "items/PopupLevelUp.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/ConfigResonate.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/GameShareUtils.h"
#include "model/net/messages/HeroMessages.h"
#include "model/rules/GameFormula.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {
namespace {

void ShowSuccess(std::string_view term) { ShowFloatingText(term, FloatingType::GREEN); }
std::string LevelText(int level) { return Translate("UI_LEVEL_COMPACT") + std::to_string(level); }

/// Returns the hero in a slot, or null.
ItemRef HeroIn(int slot) {
    const auto& resonance = Me().Data.KeyShop.shopResonate;
    return resonance && slot >= 0 && slot < resonance->slotData.Count()
               ? Me().Inventory.FindFromInstanceId(resonance->slotData[slot]->heroInstanceId)
               : nullptr;
}
int PriceInGems() {
    return ConfigResonate::GetCostByGem(OrEmpty(Me().Data.KeyShop.shopResonate).countBoughtByGem);
}

}  // namespace

// The slots.

void PopupResonate::OnShowBuySlot() {
    const auto* next = OrEmpty(Me().Data.KeyShop.shopResonate).NextSlot();
    if (!next) return;
    const int essence = Me().Currency.BlessingEssence;
    if (essence >= next->requireBlessing)
        return ConfirmPrice("UI_BUY_SLOT_BY_BLESSING_ESSENCE", "BE", next->requireBlessing, this,
                            [this] { BuySlot(ResonateBuyType::BLESSING_ESSENCE); });
    txtTitleBuyByGem->SetText(Translate("UI_NOTICE"));
    txtGemOwned->SetText(GameUtils::MinimizeValue(Me().Currency.Gem));
    txtBlessingOwned->SetText(GameUtils::MinimizeValue(essence));
    txtMessage2Currencies->SetText(Translate("UI_BUY_SLOT_BY_GEM_UPDATED", next->requireBlessing,
                                             PriceInGems(), GameUtils::GetCurrencyIndexInText("BE"),
                                             GameUtils::GetCurrencyIndexInText("GE")));
    PriceTag::Show(*btnBuySlot, "GE", PriceInGems());
    pnlPopupBuySlotConfirm->SetActive(true);
}

void PopupResonate::OnClickedBuySlot() {
    if (!Me().Currency.RequireGem(PriceInGems())) return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    BuySlot(ResonateBuyType::GEM);
}

void PopupResonate::BuySlot(ResonateBuyType buyType) {
    ask_.Send(BuySlotResonateRequest{.buyType = buyType}, [this, buyType] {
        const bool isByBlessing = buyType == ResonateBuyType::BLESSING_ESSENCE;
        ShowSuccess(isByBlessing ? "UI_SUCCESS" : "UI_SUCCESSFULLY");
        HidePanels();
        Load();
        ScrollToFreeSlot();
        if (isByBlessing) Messages::Send(MessageType::BuySlotByBlessingSuccess);
    });
}

void PopupResonate::OnShowPutHero(int slot) {
    Items candidates = Me().Inventory.FindFromItemClass("Hero"), best;
    if (!Me().IsOpenedStrengthenBlessing())
        best = GameShareUtils::GetHeroesHighestLevel(Me().Inventory, kBestHeroes,
                                                     Me().Data.KeyShop.shopResonate.get())
                   .heroes;
    std::erase_if(candidates, [&](const ItemRef& hero) {
        return Me().IsHeroResonated(*hero) || std::ranges::count(best, hero);
    });
    if (candidates.empty()) return ShowFloatingText("UI_NO_HERO_TO_RESONATE");
    OpenDialog<PopupSelectHero>({.actionOnSelected =
                                     [self = Ref(this), slot](const Text& hero) {
                                         if (self) self->PutHero(hero, slot);
                                     },
                                 .listHeroes = candidates});
}

void PopupResonate::PutHero(const Text& heroInstanceId, int slot) {
    ask_.Send(HeroResonateRequest{.heroInstanceId = heroInstanceId, .slot = slot}, [this, heroInstanceId] {
        UIManager::Instance().HideDialog(UIDialogName::PopupSelectHero);
        const ItemRef hero = Me().Inventory.FindFromInstanceId(heroInstanceId);
        if (!hero) return;
        Load();
        heroResonated->source = HeroTierComp::Source::Others;
        heroResonated->LoadUI(hero);
        txtHeroLevelResonated->SetText(LevelText(Me().GetLevelHero(*hero)));
        pnlHeroResonated->SetActive(true);
        Messages::Send(MessageType::UpdateHeroListMessage, hero);
    });
}

void PopupResonate::OnShowRemoveHeroSlot(int slot) {
    const ItemRef hero = HeroIn(slot);
    if (!hero) return;
    slotRemoving_ = slot;
    for (const Ref<HeroTierComp>& tile : {currentRemoveHero, afterRemoveHero}) {
        tile->source = HeroTierComp::Source::Others;
        tile->LoadUI(hero, tile == afterRemoveHero);
    }
    txtCurrentRemoveHeroLevel->SetText(LevelText(Me().GetLevelHero(*hero)));
    txtNextRemoveHeroLevel->SetText(LevelText(PFHero::GetLevel(*hero)));
    pnlRemoveHero->SetActive(true);
}

void PopupResonate::OnClickedRemoveHero() {
    if (slotRemoving_ == -1) return LogError("Not selected hero");
    const ItemRef hero = HeroIn(slotRemoving_);
    ask_.Send(HeroRemoveResonatedRequest{.slot = slotRemoving_}, [this, hero] {
        ShowSuccess("UI_SUCCESSFULLY");
        OnHidePopupRemoveHero();
        Load();
        if (hero) Messages::Send(MessageType::UpdateHeroListMessage, hero);
    });
}

void PopupResonate::OnHidePopupRemoveHero() {
    pnlRemoveHero->SetActive(false);
    slotRemoving_ = -1;
}

void PopupResonate::OnShowRefreshSlot(int slot) {
    const int seconds = Me().Data.KeyShop.shopResonate->slotData[slot]->SecondsUntilOpen(UtcTime::Now());
    const int price =
        GameFormula::GetGemCostRefreshSlotResonate(seconds < 1 ? 0 : seconds / UtcTime::SECOND_IN_HOUR + 1);
    ConfirmPrice("UI_SPEND_GEMS_REFRESH", "GE", price, this, [this, slot, price] {
        if (!Me().Currency.RequireGem(price)) return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
        ask_.Send(RefreshSlotResonateRequest{.idx = slot}, [this] {
            ShowSuccess("UI_SUCCESSFULLY");
            Load();
        });
    });
}

// The blessing.

void PopupResonate::OnClickedBreakLimitLevel() {
    ask_.Send(OpenStrengthenBlessingRequest{}, [this] {
        ShowSuccess("UI_SUCCESSFULLY");
        Messages::Send(MessageType::OnReceivedHeroItem);  // lists of heroes show other levels now
        if (state == DialogState::Shown) opening_ = Run(RevealBestHeroes());
    });
}

/// Lets the best heroes take their places in the slots, one after the other.
Routine PopupResonate::RevealBestHeroes() {
    constexpr float kBetween = 0.12f;  // seconds
    imgBlockRaycast->SetActive(true);
    firstConcealed_ = 0;
    Load();
    ScrollView::ShowTop(slotContent);
    SfxManager::Play2D("SFX_PlayerLevelUp");
    while (firstConcealed_ < kBestHeroes) {
        co_await Seconds(kBetween);
        const int shown = firstConcealed_++;
        LoadSlot(shown, *slotContent->Child(shown)->Get<ResonateSlot>());
    }
    imgBlockRaycast->SetActive(false);
}

void PopupResonate::OnClickedStrengthenBlessing() {
    if (!Me().IsOpenedStrengthenBlessing()) return ShowFloatingText("UI_NOT_BREAK_LEVEL_LIMIT");
    if (ShopResonate::CompletesLevel(Me().Data.KeyShop.shopResonate->levelStrengthen + 1))
        return pnlConfirm->SetActive(true);
    HandleOnClickedStrengthenBlessing();
}

void PopupResonate::HandleOnClickedStrengthenBlessing() {
    if (!Me().IsOpenedStrengthenBlessing()) return ShowFloatingText("UI_NOT_BREAK_LEVEL_LIMIT");
    const ShopResonate& resonance = *Me().Data.KeyShop.shopResonate;
    const auto* price =
        GameConfigManager::ConfigStrengthenBlessing->GetRecordByIndex(resonance.BlessedLevel());
    if (!price) return;
    const int step = resonance.levelStrengthen, next = step + 1;
    const bool isLevel = ShopResonate::CompletesLevel(next);
    if (!Me().Currency.RequireGold(price->Gold)) return ShowFloatingText("UI_NOT_ENOUGH_GOLD");
    if (!Me().Currency.RequireHeroExp(price->HeroExp)) return ShowFloatingText("UI_NOT_ENOUGH_HERO_EXP");
    if (isLevel && !Me().Currency.RequireHeroEssence(price->HeroEssence))
        return ShowFloatingText("UI_NOT_ENOUGH_HERO_ESSENCE");
    ask_.Send(StrengthenBlessingRequest{.currentLevel = step, .uptoLevel = next},
              [this, visit = Visit(), next, isLevel] {
                  ShowSuccess("UI_SUCCESS");
                  pnlConfirm->SetActive(false);
                  Load();
                  if (isLevel) {
                      if (visit)
                          OpenDialog<PopupLevelUp>({.type = PopupLevelUp::LevelUpType::StrengthendBlessing,
                                                    .newLevelStrengthen = next});
                      Messages::Send(MessageType::OnReceivedHeroItem);
                  }
                  Messages::Send(MessageType::OnLevelStrengthenSuccess, next);
              });
}

}  // namespace talvenor
