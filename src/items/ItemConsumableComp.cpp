#include "items/ItemConsumableComp.h"

#include <algorithm>
#include <string>

#include "data/ClientDataPlayer.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/GiftPack.h"
#include "items/ItemDialogParams.h"
#include "items/Soulstones.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(ItemConsumableComp, Extends<ItemDetailsComp>(), MEMBERS(imgNotice, txtPlus, groupStars),
         Operation<&Self::OnClickedShowPopupInfo>());

bool BagItem::IsSoulstone() const { return talvenor::IsSoulstone(detail->itemConsumableType); }

bool BagItem::IsDue() const {
    const ItemConsumableType type = detail->itemConsumableType;
    if (IsSoulstone()) return detail->num >= kSoulstonesOfAHero;
    return type >= ItemConsumableType::HERO_EPIC_CARD && type <= ItemConsumableType::ITEM_SIGIL;
}

void ItemConsumableComp::Setup(const BagItem& item) {
    shown_ = item;
    SetupItem(item.detail);
    imgNotice->SetActive(item.IsDue());
    txtPlus->Owner().SetActive(item.plus > 0);
    txtPlus->SetText("+" + std::to_string(item.plus));
    groupStars->SetActive(item.stars > 0);
    Rows(groupStars, static_cast<size_t>(std::max(item.stars, 0)), [](int, SceneObject&) {});
}

void ItemConsumableComp::OnClickedShowPopupInfo() {
    UIManager& screens = UIManager::Instance();
    const ItemDetail& detail = *shown_.detail;
    const Text rewardName(std::string(ToString(detail.itemRewardType)));
    if (shown_.gear) {
        screens.ShowDialog(UIDialogName::PopupGearInfo,
                           PopupGearInfoParam{.type = PopupGearInfoParam::Type::Info, .gear = shown_.gear});
    } else if (!shown_.chest.empty()) {
        screens.ShowDialog(
            UIDialogName::PopupChoiceItem,
            PopupChoiceItemParam{.type = shown_.IsByRace() ? PopupChoiceItemParam::Type::ChoiceAmount
                                                           : PopupChoiceItemParam::Type::Consumable,
                                 .itemId = shown_.chest,
                                 .quantity = detail.num,
                                 .giftPack = shown_.choices});
    } else if (rewardName.starts_with("ZEUS_") && !rewardName.ends_with("_FRAGMENT")) {
        const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
        screens.ShowDialog(
            UIDialogName::PopupArtifactInfo,
            PopupArtifactInfoParam{.ArtifactIntance = me ? me->Inventory.FirstOfItemId(rewardName) : nullptr});
    } else {
        const bool isUsable = detail.itemConsumableType != ItemConsumableType::NONE;
        screens.ShowDialog(UIDialogName::PopupItemInfo,
                           PopupItemInfoParam{.itemConsumableType = detail.itemConsumableType,
                                              .itemRewardType = detail.itemRewardType,
                                              .action = isUsable ? PopupItemInfoParam::Action::USE
                                                                 : PopupItemInfoParam::Action::NONE,
                                              .amountOwned = detail.num,
                                              .itemSprite = detail.sprite,
                                              .sigilRace = detail.race});
    }
}

}  // namespace talvenor
