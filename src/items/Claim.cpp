#include "items/Claim.h"

#include "items/PopupReward.h"
#include "model/items/GiftPack.h"
#include "ui/UIManager.h"

namespace talvenor {

void Claim::ShowReward(const std::shared_ptr<GiftPack>& reward) {
    if (reward && !reward->IsEmpty()) OpenDialog<PopupReward>({.rewards = reward});
}

}  // namespace talvenor
