#include "social/explore/UITabFriendExplore.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rows.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "model/data/PlayerSignals.h"
#include "model/net/messages/FriendExploreMessages.h"
#include "social/SocialSignals.h"
#include "social/explore/ExploreQuests.h"
#include "social/explore/UIFriendExploreAreaView.h"
#include "social/explore/UIFriendExploreQuestComp.h"
#include "social/explore/UIFriendExploreSelect.h"
#include "ui/AddPanel.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(UITabFriendExplore, Member<&Self::QuestContent>().Rows<UIFriendExploreQuestComp>(),
         MEMBERS(Txt_RefreshAt), Member<&Self::BtnCollectAll, &Self::OnBtnCollectAllClicked>(),
         Member<&Self::BtnQuickAssign, &Self::OnBtnQuickAssignClicked>(), MEMBERS(NoticeBossApproach),
         Operation<&Self::OnBtnBossInfoClicked>());

/// Plans which friends the player can send now. `failed` counts the quests for which nobody is left.
static ExploreQuests::Plan PlanDepartures(int& failed) {
    return ExploreQuests::Distribute(OrEmpty(Me().Data.KeyFriend.friendExplore), Me().Statistic.Stage,
                                     ExploreQuests::Friends(), failed);
}

void UITabFriendExplore::OnCreated() {
    select_ = AddPanel<UIFriendExploreSelect>(*this);
    areas_ = AddPanel<UIFriendExploreAreaView>(*this);
}

void UITabFriendExplore::OnEnabled() {
    for (const auto& changed :
         {MessageType::OnUpdateFriendExploreQuest, MessageType::OnDownloadFriendCompleted})
        Messages::ListenWhileShown<&UITabFriendExplore::Setup>(changed, this);
    EveryUnscaled(1, Visit(), [this] { InvokePerSecond(); });
    Setup();
}

void UITabFriendExplore::OnDisabled() {
    if (select_) select_->Hide();
    if (areas_) areas_->Hide();
}

void UITabFriendExplore::Setup() {
    const FriendExplore explore = OrEmpty(Me().Data.KeyFriend.friendExplore);
    auto quests = explore.friendExploreQuest;
    std::erase_if(quests, [](const auto& quest) { return quest->isClaimedReward; });
    Rows(QuestContent, quests.size(), [&](int i, UIFriendExploreQuestComp& row) {
        row.OnAssign = [this](const ConfigFriendExploreQuestRecord& quest) { select_->LoadUI(quest); };
        row.LoadUI(quests[i]);
    });
    int failed = 0;
    ButtonExtension::SetImageMaterial(*BtnQuickAssign, !PlanDepartures(failed).empty());
    const bool isVip = ExploreQuests::CanAutoAssign();
    BtnQuickAssign->Owner().SetActive(isVip);
    BtnCollectAll->Owner().SetActive(isVip);
    Txt_RefreshAt->InitRenewal(
        explore.refreshAt, [this] { Setup(); }, "UI_REFRESH_IN");
    NoticeBossApproach->SetActive(explore.isNewBossApproach);
    InvokePerSecond();
}

void UITabFriendExplore::InvokePerSecond() {
    for (const Ref<UIFriendExploreQuestComp>& row :
         QuestContent->GetAllInChildren<UIFriendExploreQuestComp>())
        row->ShowTime();
    ButtonExtension::SetImageMaterial(*BtnCollectAll, Me().Data.CanClaimAnyFriendQuest());
}

void UITabFriendExplore::OnBtnBossInfoClicked() { OpenDialog(UIDialogName::PopupFriendExploreBossList); }

void UITabFriendExplore::OnBtnQuickAssignClicked() {
    int failed = 0;
    const auto plan = PlanDepartures(failed);
    if (!plan.empty()) return areas_->Show(plan);
    ShowFloatingText(failed ? "UI_CANNOT_ASSIGN" : "UI_NO_QUEST_TO_DEPART");
}

void UITabFriendExplore::OnBtnCollectAllClicked() {
    if (!Me().Data.CanClaimAnyFriendQuest()) return ShowFloatingText("UI_NOTHING_COLLECT");
    claim_.Send(FriendExploreClaimRewardRequest{.collectAll = true}, [] {});
}

}  // namespace talvenor
