#include "modes/campaign/PopupCollectIdleReward.h"

#include <cstdlib>

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "items/ItemGrid.h"
#include "items/PendingReward.h"
#include "items/artifacts/ArtifactFragment.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/CampaignMessages.h"
#include "modes/ModeSignals.h"
#include "modes/campaign/UIIdleRewardAccountLevel.h"
#include "modes/campaign/UIIdleRewardClearCampaign.h"
#include "platform/GameAnalytic.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupCollectIdleReward, Extends<UIDialog>(),
         MEMBERS(TimerComp, txtLimit, txtGold, txtHeroExp, txtAccountExp, pnlEventX2, pnlTreasure, itemGrid,
                 lblEmptyGift, PanelAccountLevel, PanelClearCampaign), Operation<&Self::OnClickCollect>().Button());

namespace {

constexpr int kPause = 5;  // seconds between two collections

PopupCollectIdleReward::Param Mockup() {
    auto rewards = std::make_shared<GiftPack>();
    rewards->IncGem(100);
    rewards->IncGold(100);
    for (const char* item : {"GOLD_2_HOURS", "Gear_Rare_Armor_K_W_Stack", "HERO_SCROLL_COMMON"})
        rewards->AddItem(item, 1);
    return {.rewards = rewards, .lastCollectAt = UtcTime::Now(), .elapseSecond = 7384, .canAccumulate = true};
}

GiftPack ArtifactsToFragments(GiftPack rewards) {
    for (Text& id : rewards.Items) id = ToFragmentId(id);
    return rewards;
}

const UIRemote::Way way({UIDirection::POPUP_COLLECT_IDLE_REWARD},
                        [](UIDirection) { PopupCollectIdleReward::SendCollectRequest(); });

}  // namespace

void PopupCollectIdleReward::SendCollectRequest(bool isShowPopupIfSuccess) {
    if (lock_.IsLocked()) return;  // the running request will show its reward
    const int64_t now = UtcTime::CurrentSeconds();
    if (std::abs(now - lastCollectAt_) < kPause) {
        if (isShowPopupIfSuccess)
            OpenDialog<PopupCollectIdleReward>(
                {.rewards = std::make_shared<GiftPack>(),
                 .lastCollectAt = UtcTime::ConvertFromUnixTimestamp(static_cast<double>(lastCollectAt_)),
                 .canAccumulate = true});
        return;
    }
    lastCollectAt_ = now;
    lock_.Lock();
    const auto end = PendingReward::Begin();
    ServerAPINetwork::Instance().SendRequest(
        CollectIdleRewardRequest{},
        {.success =
             [isShowPopupIfSuccess, now, end](CollectIdleRewardResponse& answer, ClientDataPlayer&) {
                 lock_.Unlock();
                 end();
                 GameAnalytic::EarnVirtualCurrency(answer.reward, "collect_idle_chest");
                 if (isShowPopupIfSuccess)
                     OpenDialog<PopupCollectIdleReward>(
                         {.rewards = answer.reward,
                          .lastCollectAt = UtcTime::ConvertFromUnixTimestamp(static_cast<double>(now)),
                          .elapseSecond = answer.elapseSeconds,
                          .canAccumulate = answer.canAccumulate});
             },
         .timeOut = kTimeOut,
         .failed =
             [end](int refusal) {
                 lock_.Unlock();
                 if (refusal != 0) end();
                 lastCollectAt_ = 0;  // nothing was collected, so the next tap asks again
             },
         .showLoadingAfter = 0.1f});
}

void PopupCollectIdleReward::Shown() {
    SfxManager::Play2D("SFX_Menu_AFKChest_Open");
    if (useMockupData) param_ = Mockup();
    const int stage = Me().Statistic.Stage;
    pnlEventX2->SetActive(Me().IsWeekOf(CircleEventID::X2_AFK));
    ShowRates(stage);
    ShowTime(param_);
    itemGrid->SetGiftPack(param_.rewards ? ArtifactsToFragments(*param_.rewards) : GiftPack());
    itemGrid->Owner().SetActive(itemGrid->Available());
    pnlTreasure->SetActive(itemGrid->Available());
    lblEmptyGift->Owner().SetActive(!itemGrid->Available());
    if (itemGrid->Available()) itemGrid->PlayEffectItemsAppear();
    PanelAccountLevel->UpdateInfo();
    PanelClearCampaign->UpdateInfo();
}

void PopupCollectIdleReward::ShowRates(int stage) {
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(Me().Statistic.VipLevel);
    txtLimit->SetText(vip ? Translate("UI_VIP_AFK_CUM_TIME", vip->afkCumTime) : "");
    const auto* rates = GameConfigManager::ConfigIdleReward->GetConfigByStage(stage);
    if (!rates) return;
    const auto show = [](Label& text, int perMinute, int bonus) {
        text.SetText(Format("+{0}/m", perMinute) +
                     (bonus > 0 ? " +" + WithUnit(std::to_string(bonus), "%") : ""));
    };
    show(*txtGold, rates->GoldPerMinute, vip ? vip->afkGoldBonus : 0);
    show(*txtHeroExp, rates->HeroExpPerMinute, vip ? vip->afkHeroXP : 0);
    show(*txtAccountExp, rates->AccountExpPerMinute, 0);
}

/// Shows the time since the last collection. It goes on counting, unless the chest was full.
void PopupCollectIdleReward::ShowTime(const Param& param) {
    TimerComp->Direction = CountDirection::UP;
    TimerComp->FormatTimeFunc = [](int seconds) { return Utils::FormatTimeHHMMSS(seconds); };
    const DateTime start = param.lastCollectAt.AddSeconds(static_cast<double>(-param.elapseSecond));
    if (param.canAccumulate) {
        TimerComp->Init(start, {});
    } else {
        TimerComp->Stop(start);
    }
}

void PopupCollectIdleReward::OnClickCollect() {
    constexpr float kFlight = 1;  // seconds in which the gift would cover the coins
    if (state != DialogState::Shown) return;
    SendCollectRequest(false);  // collects what has been earned meanwhile
    AfterUnscaled(kFlight, PanelAccountLevel, [panel = PanelAccountLevel] {
        if (!GameManager::IsInBattle()) panel->CheckClaimQuestReward();  // or else next time
    });
    if (itemGrid->Owner().IsShown()) itemGrid->PlayGetItemsEffect();
    Messages::Send(MessageType::OnClosePopupCollectIdle);
    SfxManager::Play2D("SFX_Menu_Reward_Collected");
    CloseDialog();
}

}  // namespace talvenor
