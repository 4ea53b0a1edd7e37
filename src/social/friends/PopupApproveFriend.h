#pragma once

#include "model/social/PFFriend.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;
class TextInput;
class Toggle;

/// Requests for friendship, the search for players, and the blocked ones.
class PopupApproveFriend : public UIDialog {
public:
    enum class SubTab { REQUESTS, SEARCH, BLOCKED };

    Ref<Toggle> TabRequests, TabSearch, TabBlocked;
    Ref<Label> txtFriendStatus, txtRequestStatus, txtBlockedStatus;
    Ref<SceneObject> pnlSearch, pnlAnswers;  // each belongs to one tab
    Ref<TextInput> inputSearch;
    Ref<Button> btnClearSearch, btnSearch;
    Ref<SceneObject> contents;

    void OnChangedTab();
    void OnSearchChanged(const Text& text);
    void OnClearSearchClick();
    void OnSearchClick();
    void OnButtonAcceptAllClick();
    void OnButtonIgnoreAllClick();

    /// Returns true if the player can't have more friends, and tells him so.
    static bool IsFull();

    void Init() override;
    void Shown() override;

private:
    void Refresh();
    void RenderFriendViews(const PFFriend::List& players, const char* emptyTerm);
    void ShowFound(const PFFriend::List& found);
    void AnswerAll(bool isApprove);
    void OnDownloadFriendCompleted();

    RequestSender ask_{this};
    SubTab currentSubTab_ = SubTab::REQUESTS;
    PFFriend::List found_;  // players whom the last search has found
    int searchCount_ = 0;   // only the answer with this number counts
};

}  // namespace talvenor
