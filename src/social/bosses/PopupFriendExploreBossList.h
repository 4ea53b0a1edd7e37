#pragma once

#include "foundation/PreventSendMultiRequests.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// The bosses that the player's friends have woken up, here and elsewhere.
class PopupFriendExploreBossList : public UIDialog {
public:
    Ref<Label> Txt_Challenge_Remain, Txt_No_Boss;
    Ref<SceneObject> ViewContent;

    void OnBtnScountClicked();

    void Shown() override;

private:
    void Setup();
    void UpdateBossInfo();

    PreventSendMultiRequests lock_{12};  // seconds: longer than any answer
};

}  // namespace talvenor
