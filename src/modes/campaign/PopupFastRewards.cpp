#include "modes/campaign/PopupFastRewards.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigFastReward.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/modes/IdleTime.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "modes/ModeSignals.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"
#include "platform/RewardedAds.h"
#include "shop/VideoReward.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupFastRewards, Extends<UIDialog>(), MEMBERS(txtForwardMinutes, txt_remainingUses, Cooldown),
         Member<&Self::ButtonClaim, &Self::OnClaimButtonClick>(), MEMBERS(pnlAds),
         Member<&Self::txtAdsForwardMinutes>().In("pnlAds"),
         Member<&Self::txtAdsRemainingToday>().In("pnlAds"),
         Member<&Self::imgButtonAds, &Self::OnClickedAds>().In("pnlAds"));

static const ConfigFastRewardRecord* NextClaim() {
    return GameConfigManager::ConfigFastReward->GetConfigById(
        OrEmpty(Me().Data.KeyReward.FastReward).CurrentIndex);
}

static const UIRemote::Way way({UIDirection::FAST_REWARD}, [](UIDirection) {
    if (ConfigVip::HasFastRewards(Me().Statistic.VipLevel)) OpenDialog(UIDialogName::PopupFastRewards);
});

void PopupFastRewards::Shown() {
    Messages::ListenWhileShown<&PopupFastRewards::Refresh>(MessageType::OnClaimFastReward, this);
    SfxManager::Play2D("SFX_OpenPopup");
    Refresh();
    VideoReward::ClaimWhenWatched(*this, &PopupFastRewards::ClaimAdReward);
}

void PopupFastRewards::Refresh() {
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(Me().Statistic.VipLevel);
    remainUse_ =
        std::max((vip ? vip->fastRewardCount : 0) - OrEmpty(Me().Data.KeyReward.FastReward).CurrentIndex, 0);
    txt_remainingUses->SetText(Translate("UI_FAST_REWARD_USE_REMAINING", remainUse_));
    Cooldown->InitRenewal(
        UtcTime::Tomorrow(), [this] { Refresh(); }, "UI_FAST_REWARD_REFRESH_IN");
    ShowClaim();
    ShowAds();
}

void PopupFastRewards::ShowClaim() {
    constexpr int kUsualMinutes = 120;
    const auto* next = NextClaim();
    txtForwardMinutes->SetText(Translate("UI_MINUTES", next ? next->consumeMinutes : kUsualMinutes));
    const bool mayClaim = next && remainUse_ > 0;
    ButtonExtension::SetImageMaterial(*ButtonClaim, true);  // all of it: the price tag only sets the panel
    PriceTag::Show(*ButtonClaim, "GE", mayClaim ? next->gemPrice : 0);
    if (mayClaim && next->gemPrice > 0) return;
    auto* caption = ButtonClaim->Owner().GetInChildren<Label>(true);
    caption->SetText(Translate(mayClaim ? "UI_CLAIM" : "UI_ON_COOLDOWN"));
    ButtonExtension::SetImageMaterial(*ButtonClaim, mayClaim);
}

void PopupFastRewards::ShowAds() {
    pnlAds->SetActive(RewardedAds::Instance()->IsAvailable());
    const FastReward today = OrEmpty(Me().Data.KeyReward.FastReward);
    const int left = std::max(today.MaxDailyClaim - today.CountClaim, 0);
    txtAdsForwardMinutes->SetText(Translate("UI_MINUTES", today.ForwardMintutes));
    txtAdsRemainingToday->SetText(Translate("UI_REMAINING_DAY") + " " + std::to_string(left));
    ButtonExtension::SetImageMaterial(*imgButtonAds, left > 0);
}

void PopupFastRewards::OnClaimButtonClick() {
    if (claim_.IsAwaited()) return;
    const auto* next = NextClaim();
    if (!next || remainUse_ < 1) return ShowFloatingText("UI_ON_COOLDOWN");
    if (!Me().Currency.RequireGem(next->gemPrice)) return ShowFloatingText("UI_NOT_ENOUGH_GEM");
    SfxManager::Play2D("SFX_Menu_BtnCollect_Tap");
    claim_.Send(
        ClaimFastRewardRequest{.DailyIndex = next->id, .SpendGem = next->gemPrice},
        [price = next->gemPrice] {
            if (price > 0) GameAnalytic::SpendVirtualCurrency("fast_reward", price, "fast_reward");
            Messages::Send(MessageType::OnClaimFastReward);
        },
        [this] { CloseDialog(); });
}

void PopupFastRewards::OnClickedAds() {
    const FastReward today = OrEmpty(Me().Data.KeyReward.FastReward);
    if (today.CountClaim >= today.MaxDailyClaim) return ShowFloatingText("UI_ON_COOLDOWN");
    VideoReward::Watch();
}

void PopupFastRewards::ClaimAdReward() {
    AskOnce(kForever, ClaimAdsFastRewardRequest{}, [](ClaimAdsFastRewardResponse& answer) {
        Claim::ShowReward({.rewards = answer.giftPack});
        Messages::Send(MessageType::OnClaimFastReward);
    });
}

}  // namespace talvenor
