#pragma once

#include "model/social/PFFriend.h"
#include "net/api/Asking.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;
class TextInput;
class Toggle;

/// Who asks for the player's friendship, the search for others, and those whom he has blocked.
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

    /// The player's friends are too many for another one; tells him so.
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
    int searches_ = 0;      // so far: a late answer is for nobody
};

}  // namespace talvenor
