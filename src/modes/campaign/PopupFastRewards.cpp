#include "modes/campaign/PopupFastRewards.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "config/ConfigFastReward.h"
#include "config/ConfigVip.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "items/PopupReward.h"
#include "modes/campaign/IdleTime.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/LoginRewardMessages.h"
#include "shop/PriceTag.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupFastRewards, Extends<UIDialog>(), Member<&Self::Cooldown>(), Member<&Self::txt_remainingUses>(),
         Member<&Self::txtForwardMinutes>(), Member<&Self::ButtonClaim, &Self::OnClaimButtonClick>());

/// The server counts anew with the first claim of a day.
FastReward PopupFastRewards::Today() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    FastReward today = me && me->Data.KeyReward.FastReward ? *me->Data.KeyReward.FastReward : FastReward();
    if (today.LastClaimAt.Date() != UtcTime::Now().Date()) today.CurrentIndex = today.CountClaim = 0;
    return today;
}

int PopupFastRewards::RemainingUses(const FastReward& today) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(me ? me->Statistic.VipLevel : 0);
    return std::max(0, (vip ? vip->fastRewardCount : 0) - today.CurrentIndex);
}

void PopupFastRewards::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    preventer_.Unlock();
    Refresh();
}

void PopupFastRewards::Refresh() {
    constexpr int kUsualMinutes = 120;
    const FastReward today = Today();
    const int left = RemainingUses(today);
    const auto* row = GameConfigManager::ConfigFastReward->GetConfigById(today.CurrentIndex);
    txt_remainingUses->SetText(Translate("UI_FAST_REWARD_USE_REMAINING", left));
    txtForwardMinutes->SetText(Translate("UI_MINUTES", row ? row->consumeMinutes : kUsualMinutes));
    Cooldown->Init(
        {}, UtcTime::Now().Date().AddDays(1), [this] { Refresh(); }, "UI_FAST_REWARD_REFRESH_IN");
    ButtonClaim->SetInteractable(row && left > 0);
    PriceTag::Show(*ButtonClaim, "GE", row && left > 0 ? row->gemPrice : 0);
}

void PopupFastRewards::OnClaimButtonClick() {
    if (preventer_.IsLocked()) return;
    const FastReward today = Today();
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const auto* row = GameConfigManager::ConfigFastReward->GetConfigById(today.CurrentIndex);
    const auto refuse = [](const char* why) { UIManager::Instance().AddFloatingText(Translate(why)); };
    if (!me || !row || RemainingUses(today) < 1) return refuse("UI_ON_COOLDOWN");
    if (!me->Currency.RequireGem(row->gemPrice)) return refuse("UI_NOT_ENOUGH_GEM");
    preventer_.Lock();
    ServerAPINetwork::Instance().SendRequest(
        ClaimFastRewardRequest{.DailyIndex = today.CurrentIndex, .SpendGem = row->gemPrice},
        {.success =
             [self = Ref(this)](ClaimFastRewardResponse& answer, ClientDataPlayer&) {
                 UIManager::Instance().ShowDialog(UIDialogName::PopupReward,
                                                  PopupReward::Param{.rewards = answer.reward});
                 Messages::Send(MessageType::OnClaimFastReward);
                 if (!self) return;
                 self->preventer_.Unlock();
                 self->Refresh();
             },
         .error =
             [self = Ref(this)](ClaimFastRewardResponse&, int) {
                 if (self && self->state == DialogState::Shown) self->CloseDialog();
             }});
}

}  // namespace talvenor
