#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;

/// Fades a picture: its object's own, unless the designer names another.
class UITweenAlpha : public Component {
public:
    float from = 0, to = 0;
    float duration = 0;
    int loops = 0;  // -1 never ends
    bool isPingPong = false;
    bool playOnAwake = false, playOnEnable = false;
    Ref<Image> img;

    void Play();
    void Stop();

    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override { Stop(); }
};

}  // namespace talvenor
