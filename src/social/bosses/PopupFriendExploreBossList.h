#pragma once

#include "net/api/Asking.h"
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

    Asking ask_{this};
};

}  // namespace talvenor
