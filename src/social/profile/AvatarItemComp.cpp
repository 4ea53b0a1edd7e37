#include "social/profile/AvatarItemComp.h"

#include "assets/ZKGameObjectUtils.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "social/profile/PopupChangeAvatar.h"

namespace talvenor {

DESCRIBE(AvatarItemComp, MEMBERS(imgAvatar, imgCheck), Operation<&Self::OnClick>());

void AvatarItemComp::Setup(PopupChangeAvatar& parent, int avatarId, bool equipped) {
    parent_ = &parent;
    avatarId_ = avatarId;
    ZKGameObjectUtils::SetHeroAvatarSprite(*imgAvatar, avatarId);
    SetEquipped(equipped);
}

void AvatarItemComp::SetEquipped(bool equipped) { imgCheck->Owner().SetActive(equipped); }
void AvatarItemComp::OnClick() { parent_->OnItemSelect(*this); }

}  // namespace talvenor
