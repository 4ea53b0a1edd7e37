#pragma once

#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class AvatarItemComp;
class AvatarSlotComp;
class FrameItemComp;
class Label;
class Toggle;

/// Lets the player choose the picture and the frame that others see of him.
class PopupChangeAvatar : public UIDialog {
public:
    Ref<AvatarSlotComp> Preview;
    Ref<Label> txtAvatarName;
    Ref<Toggle> ToggleAvatar, ToggleFrame;
    Ref<SceneObject> gridOfAvatars, gridOfFrames;

    void OnChangedTab();
    void OnItemSelect(AvatarItemComp& item);
    void OnFrameSelect(FrameItemComp& frame);
    void OnButtonChangClick();

    void Shown() override;

private:
    void RenderListAvatar();
    void RenderListFrame();
    void RenderUserAvatar(int avatarId);
    void RequestChangeAvatar(int avatarId);
    void RequestChangeFrame(int frameId);

    RequestSender picture_{this}, frame_{this};
    int currentAvatar_ = 0, currentFrame_ = 0;  // what the player has now
    int chosenAvatar_ = 0, chosenFrame_ = 0;
};

}  // namespace talvenor
