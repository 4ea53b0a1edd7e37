#include "items/Claim.h"

#include "engine/time/After.h"
#include "items/PopupReward.h"
#include "model/items/GiftPack.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Shows a reward. If another one is still open, waits until the player has closed it.
void Claim::ShowReward(const std::shared_ptr<GiftPack>& reward) {
    constexpr float kLooksAgain = 0.2f;  // seconds
    if (!reward || reward->IsEmpty()) return;
    if (const auto open = ShownDialog<PopupReward>())
        return void(AfterUnscaled(kLooksAgain, open, [reward] { ShowReward(reward); }));
    OpenDialog<PopupReward>({.rewards = reward});
}

}  // namespace talvenor
