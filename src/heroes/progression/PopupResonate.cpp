#include "heroes/progression/PopupResonate.h"

#include <ranges>

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "heroes/progression/ResonateSlot.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/GameShareUtils.h"
#include "ui/GameUtilsTexts.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/CostLabel.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupResonate, Extends<UIDialog>(), MEMBERS(txtResonated),
         Member<&Self::slotContent>().Rows<ResonateSlot>(), MEMBERS(pnlBlessing),
         Member<&Self::sevenHeroesContent>().Rows<HeroTierComp>(), MEMBERS(txtInfo),
         Member<&Self::btnBreakLevelLimit, &Self::OnClickedBreakLimitLevel>(),
         MEMBERS(pnlStrengthenContent, pnlStrengthenRequirement, txtStrengthenLevel, txtTotalPowerRating,
                 sb_progress, txtGoldRequire, txtHeroExpRequire, txtHeroEssenceRequire),
         Member<&Self::btnStrengthen, &Self::OnClickedStrengthenBlessing>(),
         MEMBERS(pnlConfirm, pnlRemoveHero, currentRemoveHero, afterRemoveHero, txtCurrentRemoveHeroLevel,
                 txtNextRemoveHeroLevel, pnlHeroResonated, heroResonated, txtHeroLevelResonated,
                 pnlPopupBuySlotConfirm, txtTitleBuyByGem, txtMessage2Currencies, txtGemOwned,
                 txtBlessingOwned), Member<&Self::btnBuySlot, &Self::OnClickedBuySlot>(),
         MEMBERS(imgBlockRaycast), Operation<&Self::OnClickedRemoveHero>(),
         Operation<&Self::OnHidePopupRemoveHero>(), Operation<&Self::HandleOnClickedStrengthenBlessing>(),
         Operation<&Self::HidePanels>());

namespace {

/// Returns sample data with each kind of slot, to look at the dialog during development.
std::shared_ptr<ShopResonate> SampleOf() {
    auto sample = std::make_shared<ShopResonate>();
    const Items heroes = Me().Inventory.FindFromItemClass("Hero");
    for (size_t i = 0; i < 3 && i < heroes.size(); ++i)
        sample->slotData.push_back(std::make_shared<PFShopSlotResonate>(
            PFShopSlotResonate{.heroInstanceId = heroes[i]->ItemInstanceId}));
    sample->slotData.push_back(std::make_shared<PFShopSlotResonate>(
        PFShopSlotResonate{.nextReset = UtcTime::Now().AddSeconds(UtcTime::SECOND_IN_DAY)}));
    sample->slotData.push_back(std::make_shared<PFShopSlotResonate>());
    return sample;
}

}  // namespace

void PopupResonate::Shown() {
    firstConcealed_ = kBestHeroes;
    imgBlockRaycast->SetActive(false);
    HidePanels();
    ClientDataPlayer* me = PlayerMe();
    if (useMockupData && me) me->Data.KeyShop.shopResonate = SampleOf();
    Load();
    ScrollToFreeSlot();
    if (!useMockupData && UINotificationManager::CheckOpenSlotBlessing()) OnShowBuySlot();
}

void PopupResonate::Hidden() { opening_.Stop(); }

void PopupResonate::OnEscapePress() {
    if (!imgBlockRaycast->IsActive()) CloseDialog();
}

void PopupResonate::HidePanels() {
    for (const Ref<SceneObject>& panel :
         {pnlConfirm, pnlRemoveHero, pnlHeroResonated, pnlPopupBuySlotConfirm})
        panel->SetActive(false);
    slotRemoving_ = -1;
}

void PopupResonate::Load() {
    ClientDataPlayer* me = PlayerMe();
    if (!me) return;
    txtTotalPowerRating->SetText(std::to_string(me->Inventory.UpdateTotalPowerRating(*me)));
    const bool isBlessed = me->IsOpenedStrengthenBlessing();
    pnlBlessing->SetActive(!isBlessed);
    pnlStrengthenContent->SetActive(isBlessed);
    if (isBlessed)
        LoadStrengthenBlessingUI(*me->Data.KeyShop.shopResonate);
    else
        LoadBestHeroes();
    LoadSlots();
}

void PopupResonate::LoadBestHeroes() {
    List<Text> grown = kEmpty;
    const bool canOpen = GameShareUtils::CanOpenStrengthenBlessing(Me().Inventory, grown);
    btnBreakLevelLimit->Owner().SetActive(canOpen);
    txtInfo->SetText(canOpen ? Translate("UI_OPEN_STRENGTHEN_BLESSING_INFO", ShopResonate::kFirstBlessedLevel)
                             : Translate("UI_RESONATE_INFO"));
    const Items best = GameShareUtils::GetHeroesHighestLevel(Me().Inventory, kBestHeroes,
                                                             Me().Data.KeyShop.shopResonate.get())
                           .heroes;
    static constexpr Vector2 kCircle[] = {{-150, 176},  {150, 176},  {-416, 40}, {416, 40},
                                          {-290, -150}, {290, -150}, {0, -180}};
    Rows(sevenHeroesContent, best.size(), [&](int i, HeroTierComp& tile) {
        tile.Owner().Get<Box>()->SetAnchoredPosition(kCircle[i]);
        tile.source = HeroTierComp::Source::Others;
        tile.LoadUI(best[i], true);
        tile.Owner().name = "item_" + std::to_string(i + 1);
        // Marks the weakest of the best heroes, because it sets the level of the heroes in slots.
        if (i + 1 == kBestHeroes) tile.txtLevel->SetColor(GameUtils::GetItemColorByRarity(ItemRarity::Rare));
    });
}

void PopupResonate::LoadStrengthenBlessingUI(const ShopResonate& resonance) {
    const int level = resonance.BlessedLevel(), step = resonance.levelStrengthen;
    const int limit = GameShareUtils::GetLevelLimitStrengthenBlessing(Me().Inventory);
    txtStrengthenLevel->SetText(std::to_string(level) + '/' + std::to_string(limit));
    sb_progress->SetLimits(0, ShopResonate::kStepsOfLevel);
    const auto* price = GameConfigManager::ConfigStrengthenBlessing->GetRecordByIndex(level);
    const int reached = price ? step % ShopResonate::kStepsOfLevel : ShopResonate::kStepsOfLevel;
    sb_progress->SetValue(static_cast<float>(reached));
    btnStrengthen->Owner().Get<Label>()->SetText(Translate(price ? "UI_STRENGTHEN" : "UI_MAX_LEVEL"));
    pnlStrengthenRequirement->SetActive(price != nullptr);
    btnStrengthen->SetInteractable(price != nullptr);
    if (!price && level < limit) LogError("Missing ConfigStrengthenBlessing level = {}", level);
    if (!price) return;
    CostLabel::Show(*txtGoldRequire, "GO", price->Gold);
    CostLabel::Show(*txtHeroExpRequire, "HX", price->HeroExp);
    CostLabel::Show(*txtHeroEssenceRequire, "HE", price->HeroEssence);
    txtHeroEssenceRequire->Owner().SetActive(ShopResonate::CompletesLevel(step + 1));
}

void PopupResonate::LoadSlots() {
    const auto& resonance = Me().Data.KeyShop.shopResonate;
    int taken = 0, opened = 0;
    if (resonance)
        for (const auto& slot : resonance->slotData) {
            ++opened;
            if (Me().Inventory.FindFromInstanceId(slot->heroInstanceId)) ++taken;
        }
    txtResonated->SetText("<color=#ffd052>" + std::to_string(taken) + "</color>/" + std::to_string(opened));
    Rows(slotContent, QEVGameConst::MAX_SLOT_RESONATE, [&](int i, ResonateSlot& view) { LoadSlot(i, view); });
}

void PopupResonate::ScrollToFreeSlot() {
    for (const auto& slot : slotContent->GetAllInChildren<ResonateSlot>() | std::views::reverse)
        if (slot->emptyGO->IsActive()) return ScrollView::ShowItem(slot->Owner());
}

void PopupResonate::LoadSlot(int index, ResonateSlot& view) {
    const auto& resonance = Me().Data.KeyShop.shopResonate;
    const bool isOpen = resonance && index < resonance->slotData.Count();
    const bool isConcealed = index >= firstConcealed_ && index < kBestHeroes;
    if (isOpen && !isConcealed) return LoadOpenSlot(index, view, *resonance->slotData[index]);
    view.ShowLocked();
    view.onPress = [this] { OnShowBuySlot(); };
}

void PopupResonate::LoadOpenSlot(int index, ResonateSlot& view, const PFShopSlotResonate& slot) {
    const ItemRef hero = Me().Inventory.FindFromInstanceId(slot.heroInstanceId);
    if (hero) {
        view.ShowHero(hero);
        view.onPress = [this, index] { OnShowRemoveHeroSlot(index); };
        return;
    }
    if (!slot.heroInstanceId.empty()) LogError("Cannot find hero with instanceId = {}", slot.heroInstanceId);
    if (slot.SecondsUntilOpen(UtcTime::Now()) > 0) {
        view.ShowCooldown(slot.nextReset, [this] { Load(); });
        view.onPress = [this, index] { OnShowRefreshSlot(index); };
        return;
    }
    view.ShowReady();
    view.onPress = [this, index] { OnShowPutHero(index); };
}

}  // namespace talvenor
