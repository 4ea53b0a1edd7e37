#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class PopupChangeAvatar;

/// A picture that the player may show others.
class AvatarItemComp : public Component {
public:
    Ref<Image> imgAvatar, imgCheck;

    /// Shows a picture. For its id, see SpriteResource::GetSpriteAvatar.
    void Setup(PopupChangeAvatar& parent, int avatarId, bool equipped);
    void SetEquipped(bool equipped);
    int AvatarId() const { return avatarId_; }
    void OnClick();

private:
    Ref<PopupChangeAvatar> parent_;
    int avatarId_ = 0;
};

}  // namespace talvenor
