#include "shop/PopupFreeGem.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "items/Claim.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/shop/ShopPacks.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"
#include "platform/RewardedAds.h"
#include "platform/UICachedDataManager.h"
#include "shop/ShopSignals.h"
#include "shop/VideoReward.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupFreeGem, Extends<UIDialog>(), MEMBERS(TextGem, TextRemainingClaim),
         Member<&Self::btnWatch, &Self::OnClickedWatchAd>().Caption("UI_WATCH_VIDEO"));

int PopupFreeGem::Remaining() {
    const int claimed = OrEmpty(Me().Data.KeyReward.FreeGem).ClaimCount;
    return std::max(0, UICachedDataManager::MaxDailyFreeGem() - claimed);  // the limit may have been lowered
}

void PopupFreeGem::Shown() {
    TextGem->SetText(std::to_string(UICachedDataManager::FreeGemRequest()));
    UpdateRemainingClaim();
    VideoReward::ClaimWhenWatched(*this, &PopupFreeGem::ClaimReward);
}

void PopupFreeGem::UpdateRemainingClaim() {
    TextRemainingClaim->SetText(Translate("UI_NAMED", Translate("UI_CHANCE_REMAINING"), Remaining()));
}

void PopupFreeGem::OnClickedWatchAd() {
    if (Remaining() < 1) return ShowFloatingText("UI_CLAIMED_ENOUGH_TODAY");
    const double wait = (OrEmpty(Me().Data.KeyReward.FreeGem).CanClaimAt - UtcTime::Now()).TotalSeconds();
    if (wait > 0)
        return UIManager::Instance().AddFloatingText(
            Translate("UI_NAMED", Translate("UI_WAIT_FOR"),
                      GameUtils::GetStringTimeByTotalSeconds_Chinese(static_cast<int>(wait), true)));
    VideoReward::Watch();
}

void PopupFreeGem::ClaimReward() {
    constexpr int kRestOfFreeUsers = 21600;  // seconds
    const bool isLast = Remaining() < 2;
    const int rest =
        Me().IsFreeUser() ? kRestOfFreeUsers : ZKFirebaseAPI::GetIntConfig(RemoteConfigKey::freegem_cooldown);
    AskOnce(kForever,
            ClaimFreeGemRequest{.nextClaimAt = UtcTime::Now().AddSeconds(isLast ? rest : 0),
                                .flagReset = isLast,
                                .gemRequest = UICachedDataManager::FreeGemRequest()},
            [](ClaimFreeGemResponse& answer) {
                const auto closed = [] {
                    if (const auto dialog = ShownDialog<PopupFreeGem>()) dialog->UpdateRemainingClaim();
                    Messages::Send(MessageType::OnClaimFreeGemByAds);
                    GameAnalytic::AdsFreeGem();
                };
                Claim::ShowReward({.rewards = answer.reward, .callbacks = closed});
                RewardedAds::Instance()->Load();
            });
}

}  // namespace talvenor
