#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class ClientDataPlayer;
class Label;
class Slider;

/// Shows the player's VIP level and the progress to the next one. It leads to the gifts.
class VipBar : public Component {
public:
    Ref<SceneObject> AcquireContainer, NotifyVip;
    Ref<Slider> VipProgress;
    Ref<Label> TextVipProgress, TextVipLevel, TextRequireToNextLv;

    void RenderVIPInfo(const ClientDataPlayer& me);
    void OnVipClick();
};

}  // namespace talvenor
