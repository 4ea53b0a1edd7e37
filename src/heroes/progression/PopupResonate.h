#pragma once

#include "engine/time/Routine.h"
#include "model/data/ItemInstance.h"
#include "model/heroes/ShopResonate.h"
#include "model/heroes/SummonTypes.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class HeroTierComp;
class Label;
class ResonateSlot;
class Slider;
struct PFShopSlotResonate;
struct ShopResonate;

/// Slots that lift weaker heroes to the level of the player's seventh best hero. When seven heroes have
/// reached the last level, the player can open the blessing, which raises all heroes in slots, step by step.
class PopupResonate : public UIDialog {
public:
    Ref<Label> txtResonated;  // how many slots are taken
    Ref<SceneObject> slotContent;

    // Before the blessing is open.

    Ref<SceneObject> pnlBlessing, sevenHeroesContent;
    Ref<Label> txtInfo;
    Ref<Button> btnBreakLevelLimit;

    // Once the blessing is open.

    Ref<SceneObject> pnlStrengthenContent, pnlStrengthenRequirement;
    Ref<Label> txtStrengthenLevel, txtTotalPowerRating;
    Ref<Slider> sb_progress;
    Ref<Label> txtGoldRequire, txtHeroExpRequire, txtHeroEssenceRequire;
    Ref<Button> btnStrengthen;
    Ref<SceneObject> pnlConfirm;  // a UIConfirmLevelUpSB

    // Panels over the dialog.

    Ref<SceneObject> pnlRemoveHero;
    Ref<HeroTierComp> currentRemoveHero, afterRemoveHero;
    Ref<Label> txtCurrentRemoveHeroLevel, txtNextRemoveHeroLevel;
    Ref<SceneObject> pnlHeroResonated;
    Ref<HeroTierComp> heroResonated;
    Ref<Label> txtHeroLevelResonated;
    Ref<SceneObject> pnlPopupBuySlotConfirm;
    Ref<Label> txtTitleBuyByGem, txtMessage2Currencies, txtGemOwned, txtBlessingOwned;
    Ref<Button> btnBuySlot;
    Ref<SceneObject> imgBlockRaycast;  // takes all touches while the blessing opens

    void OnShowBuySlot();
    void OnClickedBuySlot();
    void OnShowRemoveHeroSlot(int slot);
    void OnClickedRemoveHero();
    void OnHidePopupRemoveHero();
    void OnClickedBreakLimitLevel();
    void OnClickedStrengthenBlessing();
    /// Requests the next step of the blessing.
    void HandleOnClickedStrengthenBlessing();
    void HidePanels();

    void Shown() override;
    void Hidden() override;
    void OnEscapePress() override;

private:
    static constexpr int kBestHeroes = ShopResonate::kBestHeroes;

    /// Fills the dialog from the player's data.
    void Load();
    void LoadBestHeroes();
    void LoadStrengthenBlessingUI(const ShopResonate& resonance);
    void LoadSlots();
    void ScrollToFreeSlot();  // to the last one; a slot that was just bought is behind all others
    void LoadSlot(int index, ResonateSlot& view);
    void LoadOpenSlot(int index, ResonateSlot& view, const PFShopSlotResonate& slot);

    void OnShowPutHero(int slot);
    void PutHero(const Text& heroInstanceId, int slot);
    void OnShowRefreshSlot(int slot);
    void BuySlot(ResonateBuyType buyType);
    Routine RevealBestHeroes();

    RequestSender ask_{this};
    int slotRemoving_ = -1;
    int firstConcealed_ = kBestHeroes;  // slots from here to the seventh are still to be revealed
    RoutineHandle opening_;
};

}  // namespace talvenor
