#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace talvenor {

class AvatarSlotComp;
class Image;
class Label;

/// A game server, with the player's name and picture there.
class ServerItemComp : public Component {
public:
    Ref<Label> TextServerName, TextPlayerName;
    Ref<AvatarSlotComp> ImagePlayerAvatar;
    Ref<SceneObject> ImageNew;  // new players begin here at the moment

    std::function<void()> OnClickEvent;
    void OnClick() {
        if (OnClickEvent) OnClickEvent();
    }
};

}  // namespace talvenor
