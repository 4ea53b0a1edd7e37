#include "items/Claim.h"

#include "engine/time/After.h"
#include "model/items/GiftPack.h"
#include "ui/UIManager.h"

namespace talvenor {

void Claim::ShowReward(const PopupRewardParam& reward) {
    constexpr float kLooksAgain = 0.2f;  // seconds
    const auto has = [](const std::shared_ptr<GiftPack>& pack) { return pack && !pack->IsEmpty(); };
    if (!has(reward.rewards) && !has(reward.convertedCommons) && !has(reward.convertedDuplicated)) {
        if (reward.callbacks) reward.callbacks();
        return;
    }
    if (const auto open = ShownDialog<PopupReward>())
        return void(AfterUnscaled(kLooksAgain, open, [reward] { ShowReward(reward); }));
    OpenDialog<PopupReward>(reward);
}

}  // namespace talvenor
