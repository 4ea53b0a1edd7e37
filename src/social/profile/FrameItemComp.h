#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class PopupChangeAvatar;
struct ConfigAvatarFrameRecord;

/// A frame for the player's picture.
class FrameItemComp : public Component {
public:
    Ref<Image> imgFrame, imgCheck, imgLock, imgDivison;

    void Setup(PopupChangeAvatar& parent, const ConfigAvatarFrameRecord& frame, bool equipped, bool isLocked);
    void SetEquipped(bool equipped);
    int FrameId() const;
    void OnClick();

private:
    Ref<PopupChangeAvatar> parent_;
    const ConfigAvatarFrameRecord* configFrame_ = nullptr;
    bool isLocked_ = false;
};

}  // namespace talvenor
