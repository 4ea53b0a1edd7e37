#include "events/Prizes.h"

#include "items/Claim.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRewardType.h"
#include "model/rules/GameUtils.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

std::string NameOfPrize(std::string_view itemId) {
    if (const auto type = GameUtils::GetItemRewardTypeById(itemId); type != ItemRewardType::NONE)
        return GameUtils::GetNameItemReward(type, itemId);
    if (const auto type = GameUtils::GetItemConsumableTypeById(itemId); type != ItemConsumableType{})
        return GameUtils::GetNameItemConsumable(type);
    return itemId.starts_with("hero_") || itemId.starts_with("shard_")
               ? GameUtils::GetNameItemReward(ItemRewardType::HERO, itemId)
               : "";
}

void ShowPrize(const GiftPack& reward, bool hasParticles) {
    Claim::ShowReward({.rewards = std::make_shared<GiftPack>(reward), .playFxParticle = hasParticles});
}

bool IsPrizeOpen() {
    const Ref<UIDialog> dialog = UIDialogManager::Instance().DialogState_.Get(UIDialogName::PopupReward);
    return dialog && dialog->state != DialogState::None && dialog->state != DialogState::Hidden;
}

}  // namespace talvenor
