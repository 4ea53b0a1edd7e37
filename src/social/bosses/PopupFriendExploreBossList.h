#pragma once

#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// The bosses that were woken up by the player's friends, or by those of his friends.
class PopupFriendExploreBossList : public UIDialog {
public:
    Ref<Label> Txt_Challenge_Remain;
    Ref<SceneObject> ViewContent;

    void OnBtnScountClicked();

    void Shown() override;

private:
    void Setup();
    void UpdateBossInfo();

    RequestSender ask_{this};
};

}  // namespace talvenor
