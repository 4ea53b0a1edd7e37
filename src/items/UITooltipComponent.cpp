#include "items/UITooltipComponent.h"

#include <algorithm>

#include "data/PFCatalog.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "items/ItemDetail.h"
#include "items/PopupChoiceItem.h"
#include "items/PopupItemInfo.h"
#include "items/artifacts/PopupArtifactInfo.h"
#include "items/gear/PopupGearInfo.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/GameUtils.h"
#include "platform/Products.h"
#include "ui/UIManager.h"
#include "ui/widgets/OwnedCurrency.h"

namespace talvenor {

DESCRIBE(UITooltipComponent,
         MEMBERS(isStatic, key_title, key_content, direction, localizeKey, currencyType, sizeX),
         Operation<&Self::OnClick>());

/// Returns the text key for a currency, or an empty string for anything else.
static std::string_view TermOfCurrency(std::string_view code) {
    constexpr std::pair<std::string_view, std::string_view> kTerms[] = {
        {"GO", "UI_TOOLTIP_GOLD"},
        {"GO_SUBS", "UI_TOOLTIP_GOLD_SUBS"},
        {"GE", "UI_TOOLTIP_GEM"},
        {"HX", "UI_TOOLTIP_HERO_EXP"},
        {"HX_SUBS", "UI_TOOLTIP_HERO_EXP_SUBS"},
        {"HE", "UI_TOOLTIP_HERO_ESSENSE"},
        {"BE", "UI_TOOLTIP_BLESSING_ESSENCE"},
        {"HC", "UI_TOOLTIP_HERO_COIN"},
        {"FP", "UI_TOOLTIP_FRIEND_POINT"},
        {"GC", "UI_TOOLTIP_GLADIATOR_COIN"},
        {"CC", "UI_TOOLTIP_CHALLENGER_COIN"},
        {"CC_SUBS", "UI_TOOLTIP_CHALLENGER_COIN_SUBS"},
        {"GP", "UI_TOOLTIP_CLAN_COIN"},
        {"GP_SUBS", "UI_TOOLTIP_CLAN_COIN_SUBS"},
        {"exp", "UI_TOOLTIP_PLAYER_EXP"},
        {"vipExp", "UI_TOOLTIP_PLAYER_EXP_VIP"},
        {"DAILY_AP", "UI_TOOLTIP_AP"},
        {"WEEKLY_AP", "UI_TOOLTIP_AP"},
        {"GLORIUS_POINT", "UI_TOOLTIP_GLORIUS_POINT"},
        {"AccumulatedFamePoint", "UI_TOOLTIP_FAME_POINT"},
        {"CurrentFamePoint", "UI_TOOLTIP_FAME_POINT"},
        {"HEROIC_POINT", "UI_TOOLTIP_HEROIC_POINT"},
        {"CRUSADE_POINT", "UI_TOOLTIP_CRUSADE_POINT"},
    };
    const auto* found =
        std::ranges::find(kTerms, code, &std::pair<std::string_view, std::string_view>::first);
    return found == std::end(kTerms) ? "" : found->second;
}

void UITooltipComponent::ShowBubble(std::string_view title, std::string_view text,
                                    UITooltipPopup::ShowDirection where) const {
    const Ref<UITooltipPopup> bubble = UIManager::Instance().tooltipPopup;
    if (!bubble) return;
    bubble->SetPopupWidth(sizeX);
    bubble->ShowTooltip(title, text, UITooltipPopup::ViewportPointOf(Owner()), where);
}

void UITooltipComponent::Setup(const ItemDetail& item) {
    isStatic = false;
    quantity = item.num;
    itemId = item.itemID;
    gearInstance = item.gearInstance;
    currencyType = item.currencyType;
    rewardType = item.itemRewardType;
    consumableType = item.itemConsumableType;
    img = item.sprite;
    race = item.race;
    isElderTreeExp = item.isElderTreeExp;
}

void UITooltipComponent::OnClick() {
    if (const auto* owned = Owner().Get<OwnedCurrency>(); owned && !owned->code.empty()) {
        if (GameUtils::IsItemCurrency(owned->code))
            currencyType = owned->code;
        else if (const auto item = MakeItemDetail(owned->code, 0))
            Setup(*item);
    }
    if (isStatic) return ShowBubble(key_title, key_content, direction);
    if (!currencyType.empty()) {
        const std::string_view term = TermOfCurrency(currencyType);
        return term.empty() ? void() : ShowBubble("", term);
    }
    if (!localizeKey.empty()) return ShowBubble("", localizeKey);
    if (isElderTreeExp) return ShowBubble("", "UI_TOOLTIP_ELDER_TREE_EXP");

    const std::string_view id = itemId;
    if (id.starts_with("FRAME_")) {
        const auto* frame = GameConfigManager::configAvatarFrame->GetConfigByItemId(id);
        if (frame && frame->itemId == id)
            UIManager::Instance().AddFloatingText(Translate(frame->unlockDesc, frame->unlockValue), {0, 0},
                                                  FloatingType::OK);
    } else if (id.starts_with("avatar_")) {
        if (GameConfigManager::ConfigAvatarNew->GetConfigByItemId(id))
            ShowFloatingText("Avatar obtained by being a castle lord", FloatingType::OK);
    } else {
        ShowItem();
    }
}

void UITooltipComponent::ShowItem() {
    if (rewardType == ItemRewardType::GEAR) {
        if (!gearInstance || gearInstance->ItemId.empty()) {
            gearInstance = std::make_shared<ItemInstance>();
            gearInstance->ItemId = itemId;
        }
        return OpenDialog<PopupGearInfo>(
            {.type = PopupGearInfoParam::Type::Info, .gear = gearInstance, .fromShop = isOffered});
    }
    if (consumableType == ItemConsumableType::ITEM_CHOICE_CHEST ||
        consumableType == ItemConsumableType::ITEM_SIGIL || consumableType == ItemConsumableType::ITEM_EMBLEM)
        return ShowChoices();
    if (ShowArtifact()) return;
    if (consumableType == ItemConsumableType::NONE && rewardType == ItemRewardType::NONE && itemId.empty())
        return;
    OpenDialog<PopupItemInfo>({.itemConsumableType = consumableType,
                               .itemRewardType = rewardType,
                               .amountOwned = itemId.starts_with("heroSkin_") ? 1 : quantity,
                               .itemSprite = img,
                               .directItemId = itemId,
                               .sigilRace = race});
}

void UITooltipComponent::ShowChoices() const {
    using Type = PopupChoiceItemParam::Type;
    if (consumableType != ItemConsumableType::ITEM_CHOICE_CHEST)  // sigils or emblems: one for each race
        return OpenDialog<PopupChoiceItem>(
            {.type = Type::InfoSigil, .itemId = Text(ToString(consumableType))});
    if (PFCatalog::IsContainItem(itemId))
        OpenDialog<PopupChoiceItem>(
            {.type = Type::Info, .itemId = itemId, .giftPack = Products::ContentsOf(itemId)});
}

bool UITooltipComponent::ShowArtifact() const {
    const std::string_view name = ToString(rewardType);
    if (!name.starts_with("ZEUS_") || name.ends_with("_FRAGMENT")) return false;
    PopupArtifactInfoParam param{.ArtifactIntance = gearInstance};
    if (!gearInstance) param.ConfigArtifact = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(name);
    if (!gearInstance && !param.ConfigArtifact) return false;
    OpenDialog<PopupArtifactInfo>(param);
    return true;
}

void UITooltipComponent::AddTooltipItemComponent(SceneObject& item, std::string_view descKey) {
    const Ref<UITooltipComponent> tooltip = &item.GetOrAdd<UITooltipComponent>();
    tooltip->localizeKey = descKey;
    if (auto* image = item.Get<Image>()) image->SetTakesTouches(true);
    auto& button = item.GetOrAdd<Button>();
    button.onClick.Clear();
    button.onClick.Add<&UITooltipComponent::OnClick>(tooltip);
}

}  // namespace talvenor
