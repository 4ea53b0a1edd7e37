#include "social/explore/UIFriendExploreQuestComp.h"

#include <algorithm>
#include <cmath>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/FriendExploreMessages.h"
#include "model/social/FriendExplore.h"
#include "social/bosses/PopupFriendExploreBossApproach.h"
#include "social/explore/UIChestRewardInfo.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/UnlockText.h"

namespace talvenor {

DESCRIBE(UIFriendExploreQuestComp, MEMBERS(Text_Name, Text_TimeInfo, Text_Stage_Required),
         Member<&Self::Btn_Collect, &Self::OnClickedCollect>(),
         Member<&Self::Btn_Assign, &Self::OnClickedAssign>(),
         MEMBERS(Btn_Progress, fxReward, imgLand, itemGrid, ChestReward, ProgressBar));

void UIFriendExploreQuestComp::LoadUI(std::shared_ptr<FriendExploreQuest> quest) {
    quest_ = std::move(quest);
    conf_ = GameConfigManager::ConfigFriendExploreQuest->GetConfigById(quest_->questId);
    if (!conf_) return;
    const bool isLocked = Me().Statistic.Stage < conf_->stageRequired;
    Text_Name->SetText(Translate(conf_->questName));
    imgLand->SetPicture(conf_->questName);
    Text_Name->SetColor(GameUtils::GetItemColorByRarity(quest_->rarity));
    Text_Stage_Required->Owner().SetActive(isLocked);
    Text_Stage_Required->SetText(UnlockText(conf_->stageRequired));
    Text_TimeInfo->Owner().SetActive(!isLocked);
    Text_TimeInfo->SetText(Translate("UI_DURATION", conf_->duration));
    Btn_Assign->Owner().SetActive(!isLocked && !quest_->dispatched);
    Btn_Collect->Owner().SetActive(false);
    fxReward->SetActive(false);
    Btn_Progress->SetActive(false);
    ProgressBar->Owner().SetActive(quest_->dispatched);
    ShowTime();
    LoadReward();
}

void UIFriendExploreQuestComp::ShowTime() {
    if (!conf_ || !quest_ || !quest_->dispatched) return;
    const auto left = static_cast<int>(std::ceil((quest_->claimAt - UtcTime::Now()).TotalSeconds()));
    const float whole = static_cast<float>(conf_->duration) * 3600;
    Text_TimeInfo->SetText(left > 0 ? GameUtils::GetStringTimeByTotalSeconds(left)
                                    : Translate("UI_COMPLETED"));
    ProgressBar->SetValue(std::clamp(1 - static_cast<float>(left) / whole, 0.0f, 1.0f));
    Btn_Collect->Owner().SetActive(left <= 0);
    fxReward->SetActive(left <= 0);
    Btn_Progress->SetActive(left > 0);
}

void UIFriendExploreQuestComp::LoadReward() {
    GiftPack pack;
    pack.AddItems({{conf_->DefaultItemReward(), conf_->Quantity()}});
    itemGrid->SetGiftPack(pack);
    ChestReward->LoadUI(conf_->chestId);
}

void UIFriendExploreQuestComp::OnClickedAssign() {
    if (conf_ && OnAssign) OnAssign(*conf_);
}

/// Shows the reward first, then the boss that the friends may have woken up.
void UIFriendExploreQuestComp::OnClickedCollect() {
    if (!conf_) return;
    claim_.showsReward = false;
    claim_.Send(FriendExploreClaimRewardRequest{.questId = conf_->id},
                [](FriendExploreClaimRewardResponse& answer) {
                    PopupReward::Param shown{.rewards = answer.reward};
                    if (answer.isActiveBoss)
                        for (const auto& boss : OrEmpty(Me().Data.KeyFriend.friendExplore).bossChallengeInfo)
                            if (boss && boss->playerId == Me().PlayerId)
                                shown.callbacks = [=] { OpenDialog<PopupFriendExploreBossApproach>(boss); };
                    Claim::ShowReward(shown);
                });
}

}  // namespace talvenor
