#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class ClientDataPlayer;
class Label;
class Slider;

/// The player's VIP level, what the next one needs, and the way to its gifts.
class VipBar : public Component {
public:
    Ref<SceneObject> AcquireContainer, NotifyVip;
    Ref<Slider> VipProgress;
    Ref<Label> TextVipProgress, TextVipLevel, TextRequireToNextLv;

    void RenderVIPInfo(const ClientDataPlayer& me);
    void OnVipClick();
};

}  // namespace talvenor
