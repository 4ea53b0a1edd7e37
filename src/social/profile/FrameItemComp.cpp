#include "social/profile/FrameItemComp.h"

#include "assets/SpriteResource.h"
#include "assets/ZKGameObjectUtils.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "model/config/ConfigAvatar.h"
#include "social/profile/PopupChangeAvatar.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(FrameItemComp, MEMBERS(imgFrame, imgCheck, imgLock, imgDivison), Operation<&Self::OnClick>());

void FrameItemComp::Setup(PopupChangeAvatar& parent, const ConfigAvatarFrameRecord& frame, bool equipped,
                          bool isLocked) {
    parent_ = &parent;
    configFrame_ = &frame;
    isLocked_ = isLocked;
    imgFrame->SetPicture(SpriteResource::GetAvatarFrame(frame.icon));
    ZKGameObjectUtils::SetUserFrameDivison(*imgDivison, frame.id);
    imgLock->Owner().SetActive(isLocked);
    SetEquipped(equipped);
}

void FrameItemComp::SetEquipped(bool equipped) { imgCheck->Owner().SetActive(equipped); }
int FrameItemComp::FrameId() const { return configFrame_->id; }

/// Chooses the frame. A locked one only tells the player how to get it.
void FrameItemComp::OnClick() {
    if (!isLocked_) return parent_->OnFrameSelect(*this);
    UIManager::Instance().AddFloatingText(Translate(configFrame_->unlockDesc, configFrame_->unlockValue));
}

}  // namespace talvenor
