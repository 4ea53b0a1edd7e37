#include "items/Claim.h"

#include "engine/time/After.h"
#include "items/PopupLevelUp.h"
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
    Ref<UIDialog> open = ShownDialog<PopupReward>();
    if (!open) open = ShownDialog<PopupLevelUp>();
    if (open) return void(AfterUnscaled(kLooksAgain, open, [reward] { ShowReward(reward); }));
    OpenDialog<PopupReward>(reward);
}

}  // namespace talvenor
