#pragma once

#include "model/social/PFFriend.h"
#include "net/api/Asking.h"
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
    Ref<SceneObject> pnlSearch, pnlAnswers;  // of one tab each
    Ref<TextInput> inputSearch;
    Ref<Button> btnClearSearch, btnSearch;
    Ref<SceneObject> contents;
    Ref<Label> nothingHere;

    void OnChangedTab();
    void OnSearchChanged(const Text& text);
    void OnClearSearchClick();
    void OnSearchClick();
    void OnButtonAcceptAllClick();
    void OnButtonIgnoreAllClick();

    /// True if the player can't have more friends; tells him so.
    static bool IsFull();

    void Init() override;
    void Shown() override;

private:
    void Refresh();
    void RenderFriendViews(const PFFriend::List& players, const char* emptyTerm);
    void ShowFound(const PFFriend::List& found);
    void AnswerAll(bool isApprove);
    void OnDownloadFriendCompleted();

    Asking ask_{this};
    SubTab currentSubTab_ = SubTab::REQUESTS;
    PFFriend::List found_;  // by the last search
    int searches_ = 0;      // so far; the answer to an older one is ignored
};

}  // namespace talvenor
