#include "social/friends/PopupApproveFriend.h"

#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TouchHandlers.h"
#include "model/net/accounts/PlayFabRecords.h"
#include "social/SocialSignals.h"
#include "social/friends/PFFriendManager.h"
#include "social/friends/PopupApproveFriendComp.h"
#include "ui/UIManager.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

DESCRIBE(PopupApproveFriend, Extends<UIDialog>(), Child<ToggleGroup>("Tabs"),
         Member<&Self::TabRequests, &Self::OnChangedTab>().In("Tabs").Caption("UI_REQUESTS"),
         Member<&Self::TabSearch, &Self::OnChangedTab>().In("Tabs").Caption("UI_SEARCH"),
         Member<&Self::TabBlocked, &Self::OnChangedTab>().In("Tabs").Caption("UI_BLOCKED"),
         MEMBERS(txtFriendStatus, txtRequestStatus, txtBlockedStatus, pnlSearch),
         Member<&Self::inputSearch, &Self::OnSearchChanged>().In("pnlSearch"),
         Member<&Self::btnClearSearch, &Self::OnClearSearchClick>().In("pnlSearch"),
         Member<&Self::btnSearch, &Self::OnSearchClick>().In("pnlSearch").Caption("UI_SEARCH"),
         Member<&Self::contents>().Rows<PopupApproveFriendComp>(), MEMBERS(pnlAnswers),
         Operation<&Self::OnButtonIgnoreAllClick>().Button().In("pnlAnswers").Caption("UI_REFUSE_ALL"),
         Operation<&Self::OnButtonAcceptAllClick>().Button().In("pnlAnswers").Caption("UI_ACCEPT_ALL"));

void PopupApproveFriend::Init() {
    inputSearch->onSubmit.Add([this](const Text&) { OnSearchClick(); });
}

void PopupApproveFriend::Shown() {
    Messages::ListenWhileShown<&PopupApproveFriend::OnDownloadFriendCompleted>(
        MessageType::OnDownloadFriendCompleted, this);
    currentSubTab_ = SubTab::REQUESTS;
    TabRequests->ShowOn(true);
    Refresh();
}

void PopupApproveFriend::OnDownloadFriendCompleted() {
    currentSubTab_ == SubTab::SEARCH ? ShowFound(found_) : Refresh();
    PFFriendManager::UpdateFriendNumToServer();
}

void PopupApproveFriend::OnChangedTab() {
    currentSubTab_ = TabSearch->IsOn()    ? SubTab::SEARCH
                     : TabBlocked->IsOn() ? SubTab::BLOCKED
                                          : SubTab::REQUESTS;
    Refresh();
    ScrollView::ShowTop(contents);
}

void PopupApproveFriend::Refresh() {
    ++searchCount_;
    IgnoreSecondTap();  // it was meant for the player whose request has just been answered
    const PFFriend::List asking = PFFriendManager::GetFriendResponseList(),
                         blocked = PFFriendManager::GetBlockedList();
    constexpr int kMax = PFFriendManager::kMaxFriends;
    txtRequestStatus->SetText(Translate("UI_FRIEND_REQUEST_LIST_COUNT", asking.size(), kMax));
    txtBlockedStatus->SetText(Translate("UI_BLOCK_LIST_COUNT", blocked.size()));
    txtFriendStatus->Owner().SetActive(currentSubTab_ != SubTab::BLOCKED);
    txtRequestStatus->Owner().SetActive(currentSubTab_ == SubTab::REQUESTS);
    txtBlockedStatus->Owner().SetActive(currentSubTab_ == SubTab::BLOCKED);
    pnlSearch->SetActive(currentSubTab_ == SubTab::SEARCH);
    pnlAnswers->SetActive(currentSubTab_ == SubTab::REQUESTS && !asking.empty());
    switch (currentSubTab_) {
        case SubTab::REQUESTS:
            return RenderFriendViews(asking, "UI_NO_FRIEND_REQUEST");
        case SubTab::BLOCKED:
            return RenderFriendViews(blocked, "UI_NOBODY_IS_BLOCKED");
        case SubTab::SEARCH:
            return OnClearSearchClick();
    }
}

void PopupApproveFriend::RenderFriendViews(const PFFriend::List& players, const char* emptyTerm) {
    txtFriendStatus->SetText(Translate("UI_FRIEND_LIST_COUNT", PFFriendManager::GetFriendList().size(),
                                       PFFriendManager::kMaxFriends));
    Rows(contents, players.size(),
         [&](int i, PopupApproveFriendComp& row) { row.Render(players[i], currentSubTab_); });
    EmptyNote::Say(contents, emptyTerm);
}

// --- Search

void PopupApproveFriend::ShowFound(const PFFriend::List& found) {
    found_ = found;
    RenderFriendViews(found_, "UI_SEARCH_FRIEND_HINT");
}

void PopupApproveFriend::OnSearchChanged(const Text& text) {
    btnClearSearch->Owner().SetActive(!text.empty());
    btnSearch->SetInteractable(!text.empty());
}

void PopupApproveFriend::OnClearSearchClick() {
    inputSearch->SetText("");
    OnSearchChanged("");
    ShowFound({});
}

void PopupApproveFriend::OnSearchClick() {
    const std::string wanted(Trim(ReplaceAll(ToUpper(inputSearch->GetText()), "\u200B", "")));
    if (wanted.empty()) return;
    ShowFound({});
    UIManager::Instance().ShowLoading();
    PFFriendManager::SearchFriend(
        wanted, [this, visit = Visit(), search = ++searchCount_](const auto* found, const auto& error) {
            UIManager::Instance().HideLoading();
            if (!visit || search != searchCount_) return;
            if (found) return ShowFound({*found});
            if (error.Error != PlayFabError::AccountNotFound) return ShowFloatingText("UI_NETWORK_ERROR");
            LogInfo("Search: NOT FOUND");
            ShowFloatingText("UI_SEARCH_NOT_FOUND");
        });
}

// --- Answers

bool PopupApproveFriend::IsFull() {
    const bool isFull = PFFriendManager::GetFriendList().size() >= PFFriendManager::kMaxFriends;
    if (isFull) ShowFloatingText("UI_YOUR_FRIEND_LIST_IS_FULL");
    return isFull;
}

void PopupApproveFriend::OnButtonAcceptAllClick() { AnswerAll(true); }
void PopupApproveFriend::OnButtonIgnoreAllClick() { AnswerAll(false); }

/// Answers all requests, but accepts only as many as there is room for; the others stay open.
void PopupApproveFriend::AnswerAll(bool isApprove) {
    PFFriend::List asking = PFFriendManager::GetFriendResponseList();
    if (asking.empty()) return ShowFloatingText("UI_NO_FRIEND_REQUEST");
    if (isApprove) {
        if (IsFull()) return;
        const size_t room = PFFriendManager::kMaxFriends - PFFriendManager::GetFriendList().size();
        if (asking.size() > room) asking.resize(room);
    }
    List<Text> ids = kEmpty;
    for (const FriendInfo& one : asking) ids.push_back(one.FriendPlayFabId);
    PFFriendManager::RequestApproveFriends(ask_, ids, isApprove);
}

}  // namespace talvenor
