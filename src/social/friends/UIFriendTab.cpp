#include "social/friends/UIFriendTab.h"

#include <algorithm>
#include <limits>

#include "data/DataSignals.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/HeroSignals.h"
#include "model/data/PlayerSignals.h"
#include "model/rules/GameUtils.h"
#include "net/NetSignals.h"
#include "social/SocialSignals.h"
#include "social/friends/FriendGifts.h"
#include "social/friends/PFFriendManager.h"
#include "social/friends/UIFriendComp.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

DESCRIBE(UIFriendTab, Member<&Self::contents>().Rows<UIFriendComp>(),
         MEMBERS(txtFriendListCount, txtFriendPoint, txtDailySendStatus),
         Member<&Self::BtnAddFriend, &Self::OnAddFriendClick>(),
         Member<&Self::BtnReferFriend, &Self::OnReferFriendClick>(),
         Member<&Self::BtnAddSendAndReceiveAll, &Self::OnSendAndReceiveAllClick>(),
         Member<&Self::BtnActivity, &Self::OnActivityButtonClick>(),
         MEMBERS(notifyRequest, notifySendAndReceive, notifyMercenary));

void UIFriendTab::OnAddFriendClick() { OpenDialog(UIDialogName::PopupApproveFriend); }
void UIFriendTab::OnReferFriendClick() { OpenDialog(UIDialogName::PopupReferFriend); }
void UIFriendTab::OnActivityButtonClick() { OpenDialog(UIDialogName::PopupMercenary); }

void UIFriendTab::OnEnabled() {
    using Me = UIFriendTab;
    FollowFriendPoints();
    Messages::ListenWhileShown<&Me::OnDownloadFriendCompleted>(MessageType::OnDownloadFriendCompleted, this);
    // Also updates the list at midnight, when the day's gifts begin anew.
    Messages::ListenWhileShown<&Me::Refresh>(MessageType::OnKeyFriendChanged,
                                             MessageType::OnReceiveSyncDataMessage, this);
    Messages::ListenWhileShown<&Me::CheckMercenaryNotice>(MessageType::OnMercenaryChanged, this);
    Messages::ListenWhileShown<&Me::CheckMercenaryNotice>(MessageType::OnUpdateFriendExploreQuest, this);
    Refresh();
    if (!PFFriendManager::FriendInfos.IsLoad) PFFriendManager::PullFriendInfos(false, true);
    PFFriendManager::CheckIntervalPullFriendList();
}

void UIFriendTab::FollowFriendPoints() {
    Me().Currency.OnFriendPointChanged.AddWhileShown<&UIFriendTab::ShowFriendPoints>(this);
    ShowFriendPoints(Me().Currency.FriendPoint);
}
void UIFriendTab::ShowFriendPoints(int points) { txtFriendPoint->SetText(GameUtils::MinimizeValue(points)); }

void UIFriendTab::OnDownloadFriendCompleted() {
    Refresh();
    PFFriendManager::UpdateFriendNumToServer();
}

PFFriend::List UIFriendTab::InOrder(PFFriend::List friends) {
    const auto status = [](const FriendInfo& one) {
        const int* value = one.Statistics.Find("status");
        return value ? *value : std::numeric_limits<int>::max();
    };
    std::ranges::stable_sort(friends, std::ranges::greater(), status);
    const auto online =
        std::ranges::stable_partition(friends, [&](const auto& one) { return status(one) <= 0; });
    std::reverse(friends.begin(), online.begin());
    return friends;
}

void UIFriendTab::Refresh() {
    const PFFriend::List friends = InOrder(PFFriendManager::GetFriendList());
    RenderRows(friends);
    List<Text> ids = kEmpty;
    for (const FriendInfo& one : friends) ids.push_back(one.FriendPlayFabId);
    notifyRequest->SetActive(!PFFriendManager::GetFriendResponseList().empty() &&
                             ids.Count() < PFFriendManager::kMaxFriends);
    const bool hasGifts = Me().Data.CanSendOrCanReceiveFriendGift(ids);
    notifySendAndReceive->SetActive(hasGifts);
    ButtonExtension::SetImageMaterial(*BtnAddSendAndReceiveAll, hasGifts);
    CheckMercenaryNotice();
}

void UIFriendTab::RenderRows(const PFFriend::List& friends) {
    const FriendGifts gifts = FriendGifts::Now();
    Rows(contents, friends.size(), [&](int i, UIFriendComp& row) { row.Render(friends[i]); });
    txtFriendListCount->SetText(
        Translate("UI_FRIEND_LIST_COUNT", friends.size(), PFFriendManager::kMaxFriends));
    txtDailySendStatus->SetText(
        Translate("UI_DAILY_MAXIMUM", gifts.CountCollected(), FriendGifts::kMaxCollected));
    EmptyNote::SetKnown(contents, PFFriendManager::FriendInfos.IsLoad);
}

void UIFriendTab::CheckMercenaryNotice() {
    notifyMercenary->SetActive(Me().Data.HasNotifyInMercenaryTab() ||
                               UINotificationManager::CheckFriendExplore());
}

void UIFriendTab::OnSendAndReceiveAllClick() {
    const auto all = FriendGifts::Now().PlanExchange(PFFriendManager::GetFriendList());
    if (all.send.empty() && all.receive.empty()) return ShowFloatingText("UI_NOTHING_COLLECT_OR_SEND");
    PFFriendManager::RequestSendAndReceiveGift(ask_, all.send, all.receive);
}

}  // namespace talvenor
