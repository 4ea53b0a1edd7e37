#include "modes/campaign/PopupCollectIdleReward.h"

#include <algorithm>
#include <string>

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "config/ConfigDailyDeal.h"
#include "config/ConfigFeatureUnlock.h"
#include "config/ConfigIdleReward.h"
#include "config/GameConfigManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "items/ItemGrid.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/CampaignMessages.h"
#include "rules/GameUtils.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupCollectIdleReward, Extends<UIDialog>(), Member<&Self::lblEmptyGift>(), Member<&Self::txtGold>(),
         Member<&Self::txtHeroExp>(), Member<&Self::txtAccountExp>(), Member<&Self::txtNextReward>(),
         Member<&Self::TimerComp>(), Member<&Self::itemGrid>(), Operation<&Self::OnClickCollect>().Button());

/// Until when a tap belongs to the request before it. A lost connection answers nothing, so it ends by
/// itself.
static double waitsUntil = 0;

void PopupCollectIdleReward::SendCollectRequest() {
    constexpr float kTimeOut = 5;
    if (Clock::ExactUnscaledTime() < waitsUntil) return;
    waitsUntil = Clock::ExactUnscaledTime() + kTimeOut;
    const auto done = [] { waitsUntil = 0; };
    ServerAPINetwork::Instance().SendRequest(
        CollectIdleRewardRequest{},
        {.success =
             [](CollectIdleRewardResponse& answer, ClientDataPlayer&) {
                 UIManager::Instance().ShowDialog(UIDialogName::PopupCollectIdleReward,
                                                  Param{.rewards = answer.reward,
                                                        .lastCollectAt = UtcTime::Now(),
                                                        .elapseSecond = answer.elapseSeconds,
                                                        .canAccumulate = answer.canAccumulate});
             },
         .finally = [done](CollectIdleRewardResponse&, ClientDataPlayer&) { done(); },
         .onTimeOut = done});
}

void PopupCollectIdleReward::Shown() {
    SfxManager::Play2D("SFX_Menu_AFKChest_Open");
    Param param;
    if (useMockupData) {
        param = {
            .rewards = std::make_shared<GiftPack>(), .lastCollectAt = UtcTime::Now(), .elapseSecond = 7200};
        param.rewards->IncGold(1440);
        param.rewards->IncHeroExp(1080);
    } else {
        param = std::any_cast<const Param&>(Parameter);
    }
    const GiftPack rewards = param.rewards ? *param.rewards : GiftPack();
    itemGrid->SetGiftPack(rewards);
    itemGrid->Owner().SetActive(!rewards.IsEmpty());
    lblEmptyGift->Owner().SetActive(rewards.IsEmpty());
    TimerComp->Direction = CountDirection::UP;
    TimerComp->FormatTimeFunc = Utils::FormatTimeHHMMSS;
    const DateTime start = param.lastCollectAt.AddSeconds(-static_cast<double>(param.elapseSecond));
    TimerComp->Init(start, param.canAccumulate ? std::nullopt : std::optional(param.lastCollectAt));
    ShowRates();
}

void PopupCollectIdleReward::ShowRates() const {
    const int stage = GameManager::GetCurrentStageId();
    const auto* rates = GameConfigManager::ConfigIdleReward->GetConfigByStage(stage);
    if (!rates) return;
    const auto show = [](const Ref<Label>& label, int perMinute) {
        label->SetText("+" + std::to_string(perMinute) + "/m");
    };
    show(txtGold, rates->GoldPerMinute);
    show(txtHeroExp, rates->HeroExpPerMinute);
    show(txtAccountExp, rates->AccountExpPerMinute);
    ShowNextMilestone(stage);
}

/// The nearest stage that opens something or brings better finds. Nothing near the end of the tables.
void PopupCollectIdleReward::ShowNextMilestone(int stage) const {
    const auto* deal = GameConfigManager::configDailyDeal->GetNextConfigWithNewgearRarity(stage);
    const auto* feature = GameConfigManager::configFeatureUnlock->GetNextConfigFromCurrentStage(stage);
    const auto* finds = GameConfigManager::ConfigIdleReward->GetNextConfigWithNewGear(stage);
    txtNextReward->Owner().SetActive(deal && feature && finds);
    if (!deal || !feature || !finds) return;
    const int next = std::min({deal->stage, feature->stage, finds->Stage()});
    std::string what = Translate("UI_CHANCE_TO_GET_ITEMS_WHILE_IDLING");
    if (next == feature->stage)
        what = Translate("UI_UNLOCK_THIS_FEATURE") + ": " + Translate("UI_" + ToUpper(feature->feature));
    if (next == deal->stage) what = Translate("UI_CHANCE_TO_GET_ITEMS_IN_SHOP");
    txtNextReward->SetText(Translate("UI_STAGE") + " " + GameUtils::GetStageName(next) + "\n" + what);
}

void PopupCollectIdleReward::OnClickCollect() {
    if (state != DialogState::Shown) return;
    itemGrid->PlayGetItemsEffect();
    SfxManager::Play2D("SFX_Menu_Reward_Collected");
    CloseDialog();
    Messages::Send(MessageType::OnClosePopupCollectIdle);
}

}  // namespace talvenor
