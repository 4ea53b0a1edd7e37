#include "items/ItemDetailsComp.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "assets/ZKGameObjectUtils.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/UITooltipComponent.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/Consumables.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

DESCRIBE(ItemDetailsComp,
         MEMBERS(pnlNormal, pnlHero, pnl_shard, pnlFrame, pnlSkin, img_item, img_type, img_race_bonus,
                 txt_num, txt_info, pnl_bonus, pnl_subscribed, imgHeroAvatar, imgHeroFrame,
                 imgHeroClass, imgHeroRace, imgHeroTrial, txt_heroName, txt_level, pnl_Division, img_shard,
                 img_shard_frame, img_shard_type, imgElderTreeExp, txt_shard_num, imgFrame, imgDivision,
                 imgHeroSkin, imgSkinRarity, pnl_lock, pnl_select, pnl_empty, fxGO));

namespace {

SceneObject* ObjectOf(const Ref<SceneObject>& object) { return object.Get(); }
template <class Widget>
SceneObject* ObjectOf(const Ref<Widget>& widget) {
    return widget ? &widget->Owner() : nullptr;
}
template <class Part>
void Switch(const Ref<Part>& part, bool on) {
    if (SceneObject* object = ObjectOf(part)) object->SetActive(on);
}
/// Shows a picture, or hides the image when there is none.
void Show(const Ref<Image>& image, const PictureRef& picture) {
    if (image) image->SetPicture(picture);
    Switch(image, picture != nullptr);
}
void Show(const Ref<Label>& label, std::string_view text) {
    if (label) label->SetText(text);
    Switch(label, true);
}

/// Returns how many hours of idle rewards or how many gems an item holds, or nothing for other items.
std::string SizeOf(ItemConsumableType type) {
    if (GameUtils::IsConsumableItemWithTime(type)) return GameUtils::GetTimeItemConsumable(type);
    return CurrencyOf(type) == "GE" ? std::to_string(NumberOf(type)) : "";
}

bool IsOneRace(ERace race) { return race != ERace::None && race != ERace::All; }

}  // namespace

void ItemDetailsComp::SetupItem(const ItemDetailRef& detail) {
    if (!detail) return LogError("_itemDetail null");
    item_ = detail;
    quantity = detail->num;
    isFlyingCurrency = detail->isFlyingCurrency;
    const bool isHero = detail->isHeroItem && pnlHero;
    const bool isShard = detail->isShardItem && pnl_shard, isElder = detail->isElderTreeExp && pnl_shard;
    const bool isSkin = detail->itemID.starts_with("heroSkin_");
    const bool isFrame = detail->isFrame && imgFrame && imgDivision;

    Switch(pnlNormal, !isFrame && !isSkin);
    Switch(pnlFrame, isFrame);
    Switch(pnlSkin, isSkin);
    Switch(pnlHero, isHero);
    Switch(pnl_shard, isShard || isElder);
    Switch(img_item, !isHero && !isShard);
    Switch(img_type, false);
    Switch(txt_info, false);
    if (const std::string size = SizeOf(detail->itemConsumableType); !size.empty()) Show(txt_info, size);
    Switch(txt_num, false);
    if (quantity > 0) Show(txt_num, GameUtils::MinimizeValue(quantity, false));
    Switch(pnl_bonus, detail->isBonus);
    Switch(pnl_subscribed, detail->isSubscribed);
    const ERace gearRace = detail->gearInstance ? PFGear::GetRaceBonus(*detail->gearInstance) : ERace::None;
    Switch(img_race_bonus, IsOneRace(gearRace));

    if (isHero)
        ShowHero();
    else if (isShard || isElder)
        ShowShard();
    else
        ShowPlain(gearRace);
    if (isFrame) ShowFrame();
    if (isSkin) Show(imgHeroSkin, detail->sprite);
    if (UITooltipComponent* tooltip = Tooltip()) tooltip->Setup(*detail);
}

UITooltipComponent* ItemDetailsComp::Tooltip() const { return Owner().Get<UITooltipComponent>(); }

void ItemDetailsComp::ShowHero() {
    Show(imgHeroAvatar, item_->sprite);
    Show(imgHeroFrame, SpriteResource::GetFrameRarity(item_->itemRarity));
    if (const ConfigHeroRecord* hero = item_->configHero) {
        Show(imgHeroClass, SpriteResource::GetClassSprite(hero->Classes_()));
        Show(imgHeroRace, SpriteResource::GetRaceSprite(hero->Race_()));
        const std::string term = "ChessName/UI_HERO_" + ToUpper(hero->name), name = Translate(term);
        Show(txt_heroName, name == term ? "" : name);
        Show(txt_level, "");
        Switch(imgHeroTrial, false);
    }
    Switch(pnl_Division, false);
    if (item_->itemID.find("_Trial") != item_->itemID.npos && !trialHeroData_.empty()) ShowTrialHero();
}

void ItemDetailsComp::ShowTrialHero() {
    const auto parts = Split(trialHeroData_, '_');
    const auto number = [&](size_t i) { return i < parts.size() ? Parse<int>(parts[i]).value_or(0) : 0; };
    if (pnl_Division && pnl_Division->ChildCount() > 0) {
        pnl_Division->SetActive(true);
        Rows(pnl_Division, static_cast<size_t>(std::max(0, number(2) + 1)), [](int, SceneObject&) {});
    }
    Show(imgHeroFrame, SpriteResource::GetHeroFrameRarity(ToString(static_cast<ItemRarity>(number(1)))));
    Show(txt_level, Translate("UI_LEVEL_COMPACT") + std::to_string(number(0)));
    Switch(imgHeroTrial, true);
    Switch(txt_heroName, false);  // the level takes its place
}

void ItemDetailsComp::ShowShard() {
    Show(img_shard, item_->sprite);
    Show(img_shard_frame, SpriteResource::GetFrameRarity(item_->itemRarity));
    Show(txt_shard_num, std::to_string(quantity));
    Switch(img_shard_type, item_->isShardItem);
    Switch(imgElderTreeExp, item_->isElderTreeExp);
    Switch(txt_num, false);  // shards have their own label
}

void ItemDetailsComp::ShowPlain(ERace gearRace) {
    Show(img_item, item_->sprite);
    if (item_->gearRaceBonus != ERace::None && pnlHero) {  // a chest with gears for one race
        Switch(pnlHero, true);
        for (const Ref<Image>& image : {imgHeroAvatar, imgHeroFrame, imgHeroClass, imgHeroTrial})
            Switch(image, false);
        Switch(txt_heroName, false);
        Switch(txt_level, false);
        Switch(pnl_Division, false);
        return Show(imgHeroRace, SpriteResource::GetRaceSprite(item_->gearRaceBonus));
    }
    Show(img_type, item_->spriteType);
    if (IsOneRace(gearRace)) Show(img_race_bonus, SpriteResource::GetRaceSprite(gearRace));
}

void ItemDetailsComp::ShowFrame() {
    const auto* frame = GameConfigManager::configAvatarFrame->GetConfigByItemId(item_->itemID);
    if (!frame) return;
    ZKGameObjectUtils::SetupUserFrame(*imgFrame, frame->id);
    ZKGameObjectUtils::SetUserFrameDivison(*imgDivision, frame->id);
}

void ItemDetailsComp::SetUpCustom(PictureRef sprite, int number, std::string_view content) {
    if (UITooltipComponent* tooltip = Tooltip()) {
        tooltip->isStatic = true;
        tooltip->key_content = content;
    }
    Switch(pnlNormal, true);
    for (const Ref<SceneObject>& part :
         {pnlHero, pnl_shard, pnl_bonus, pnl_lock, pnl_select, pnlFrame, pnlSkin})
        Switch(part, false);
    Switch(img_type, false);
    Switch(txt_info, false);
    Show(img_item, sprite);
    Show(txt_num, number == 0 ? "" : std::to_string(number));
}

void ItemDetailsComp::SetActiveItem(bool active) {
    for (const Ref<Image>& image :
         {img_item, imgHeroAvatar, imgHeroFrame, img_shard, img_shard_frame, img_shard_type})
        if (image) image->SetMaterial(active ? nullptr : SpriteResource::UIGrayScale);
}

void ItemDetailsComp::SetMarks(bool locked, bool selected) {
    SetLocked(locked);
    SetSelected(selected);
}
void ItemDetailsComp::SetLocked(bool on) { Switch(pnl_lock, on); }
void ItemDetailsComp::SetSelected(bool on) { Switch(pnl_select, on); }
void ItemDetailsComp::SetEmpty(bool on) { Switch(pnl_empty, on); }
bool ItemDetailsComp::isLocked() const { return pnl_lock && pnl_lock->IsActive(); }
bool ItemDetailsComp::isSelected() const { return pnl_select && pnl_select->IsActive(); }
bool ItemDetailsComp::IsEmpty() const { return pnl_empty && pnl_empty->IsActive(); }

void ItemDetailsComp::SetTap(std::function<void()> action) {
    auto& button = Owner().GetOrAdd<Button>();
    button.calls.clear();
    if (!action) action = [tooltip = Ref(Tooltip())] { tooltip->OnClick(); };
    OnTap(button, std::move(action));
}

void ItemDetailsComp::PlayAppearEffect() {
    const Ref<SceneObject> object = &Owner();
    object->transform.SetLocalScale(Vector3(0));
    Tween::ScaleTo(object, 1.1f, 0.2f).OnComplete([object] { Tween::ScaleTo(object, 1, 0.1f); });
}

void ItemDetailsComp::OnPointerDown(const PointerEvent&) {
    isPointDown_ = true;
    timeSinceHolding_ = 0;
}
void ItemDetailsComp::OnPointerUp(const PointerEvent&) { isPointDown_ = false; }

void ItemDetailsComp::OnFrame() {
    if (!isPointDown_ || !OnActionHoldItem) return;
    timeSinceHolding_ += Clock::FrameTime();
    if (!Clock::IsDue(1, timeSinceHolding_)) return;
    isPointDown_ = false;  // called again only after a new press
    const auto held = OnActionHoldItem;
    held(*this);
}

}  // namespace talvenor
