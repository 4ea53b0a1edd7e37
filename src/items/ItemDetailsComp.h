#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandlers.h"
#include "items/ItemDetail.h"

namespace talvenor {

class Image;
class Label;
class UITooltipComponent;

/// A cell that shows one item, such as a currency, a hero, a shard or a skin. Cells are reused. Members that
/// a cell's layout lacks are skipped.
class ItemDetailsComp : public Component, public PressHandler {
public:
    Ref<SceneObject> pnlNormal, pnlHero, pnl_shard, pnlFrame, pnlSkin;  // for different kinds of items
    Ref<Image> img_item, img_type, img_race_bonus;
    Ref<Label> txt_num, txt_info;
    Ref<SceneObject> pnl_bonus, pnl_subscribed;
    Ref<Image> imgHeroAvatar, imgHeroFrame, imgHeroClass, imgHeroRace, imgHeroTrial;
    Ref<Label> txt_heroName, txt_level;
    Ref<SceneObject> pnl_Division;
    Ref<Image> img_shard, img_shard_frame, img_shard_type, imgElderTreeExp;
    Ref<Label> txt_shard_num;
    Ref<Image> imgFrame, imgDivision, imgHeroSkin, imgSkinRarity;
    Ref<SceneObject> pnl_lock, pnl_select, pnl_empty;
    Ref<SceneObject> fxGO;  // a glow

    int quantity = 0;
    bool isFlyingCurrency = false;
    /// Called when the player has held a finger on the cell for a second.
    std::function<void(ItemDetailsComp&)> OnActionHoldItem;

    const ItemDetailRef& Item() const { return item_; }
    void SetupItem(const ItemDetailRef& detail);
    /// Shows something that isn't an item: a picture, and a number unless it is 0. `content` is the text key
    /// of the tooltip.
    void SetUpCustom(std::shared_ptr<const Picture> sprite, int number, std::string_view content = {});
    void SetActiveItem(bool active);  // in colour, or grey
    /// Sets the data of a lent hero, as "level_tier_division". SetupItem then shows it.
    void UpdateHeroTrialData(const Text& data) { trialHeroData_ = data; }
    void PlayAppearEffect();
    /// Sets what a tap does. Without an action, it opens the tooltip.
    void SetTap(std::function<void()> action);

    void SetLocked() { SetMarks(true, false); }
    void SetSelected() { SetMarks(false, true); }
    void SetFree() { SetMarks(false, false); }
    bool isLocked() const;
    void SetLocked(bool on);
    bool isSelected() const;
    void SetSelected(bool on);
    bool IsEmpty() const;
    void SetEmpty(bool on);

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnFrame() override;

private:
    UITooltipComponent* Tooltip() const;  // null if the cell has none
    void SetMarks(bool locked, bool selected);
    void ShowHero();
    void ShowTrialHero();
    void ShowShard();
    void ShowPlain(ERace gearRace);
    void ShowFrame();

    ItemDetailRef item_;
    Text trialHeroData_;
    bool isPointDown_ = false;
    float timeSinceHolding_ = 0;
};

}  // namespace talvenor
