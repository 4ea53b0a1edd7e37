#include "items/ItemConsumableComp.h"

#include <algorithm>
#include <string>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/PopupChoiceItem.h"
#include "items/PopupItemInfo.h"
#include "items/artifacts/PopupArtifactInfo.h"
#include "items/gear/PopupGearInfo.h"
#include "model/items/Consumables.h"
#include "model/items/GiftPack.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(ItemConsumableComp, Extends<ItemDetailsComp>(), MEMBERS(imgNotice, txtPlus, groupStars),
         Operation<&Self::OnClickedShowPopupInfo>());

bool BagItem::IsSoulstone() const { return talvenor::IsSoulstone(detail->itemConsumableType); }

bool BagItem::IsDue() const {
    const ItemConsumableType type = detail->itemConsumableType;
    if (IsSoulstone()) return detail->num >= kSoulstonesOfAHero;
    return type >= ItemConsumableType::HERO_EPIC_CARD && type <= ItemConsumableType::ITEM_EMBLEM;
}

void ItemConsumableComp::Setup(const BagItem& item) {
    shown_ = item;
    SetupItem(item.detail);
    const bool isSigil = item.detail->itemRewardType == ItemRewardType::RACE_SIGIL;
    if (item.detail->num == 1 && (isSigil || !item.chest.empty())) txt_num->SetText("1");
    imgNotice->SetActive(item.IsDue());
    txtPlus->Owner().SetActive(item.enhanceLevel > 0);
    txtPlus->SetText("+" + std::to_string(item.enhanceLevel));
    groupStars->SetActive(item.stars > 0);
    Rows(groupStars, static_cast<size_t>(std::max(item.stars, 0)), [](int, SceneObject&) {});
}

void ItemConsumableComp::OnClickedShowPopupInfo() {
    const ItemDetail& detail = *shown_.detail;
    const Text rewardName(std::string(ToString(detail.itemRewardType)));
    if (shown_.gear) {
        OpenDialog<PopupGearInfo>({.type = PopupGearInfo::Type::Info, .gear = shown_.gear});
    } else if (!shown_.chest.empty()) {
        using Type = PopupChoiceItemParam::Type;
        OpenDialog<PopupChoiceItem>({.type = shown_.IsDividedByRace() ? Type::ChoiceAmount : Type::Consumable,
                                     .itemId = shown_.chest,
                                     .quantity = detail.num,
                                     .giftPack = shown_.choices});
    } else if (rewardName.starts_with("ZEUS_") && !rewardName.ends_with("_FRAGMENT")) {
        OpenDialog<PopupArtifactInfo>({.ArtifactIntance = Me().Inventory.FirstOfItemId(rewardName)});
    } else {
        using Action = PopupItemInfoParam::Action;
        const bool isUsable = detail.itemConsumableType != ItemConsumableType::NONE;
        OpenDialog<PopupItemInfo>({.itemConsumableType = detail.itemConsumableType,
                                   .itemRewardType = detail.itemRewardType,
                                   .action = isUsable ? Action::USE : Action::NONE,
                                   .amountOwned = detail.num,
                                   .itemSprite = detail.sprite,
                                   .sigilRace = detail.race});
    }
}

}  // namespace talvenor
