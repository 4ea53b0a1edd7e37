#pragma once

#include "model/social/PFFriend.h"
#include "net/api/RequestSender.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Button;
class Label;
class UIFriendExploreRow;
struct ConfigFriendExploreQuestRecord;

/// Lets the player choose who goes on a quest.
class UIFriendExploreSelect : public OverPanel {
public:
    Ref<SceneObject> Content;
    Ref<Label> Txt_Title, Txt_Power_Required, Txt_Max_Explorers;
    Ref<Button> BtnDepart, BtnQuickAssign;

    /// Opens the panel for this quest.
    void LoadUI(const ConfigFriendExploreQuestRecord& quest);
    void OnButtonClicked(UIFriendExploreRow& row);
    void OnDepartClicked();
    void OnQuickAssignClicked();

private:
    void ShowChosen();

    const ConfigFriendExploreQuestRecord* conf_ = nullptr;
    PFFriend::List chosen_;
    RequestSender ask_{this};
};

}  // namespace talvenor
