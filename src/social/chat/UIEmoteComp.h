#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Picture;

/// One of the emotes to choose from.
class UIEmoteComp : public Component {
public:
    Ref<Image> emoteImage;
    int emote = 0;

    void InitEmote(int id, const std::shared_ptr<const Picture>& emoteSprite,
                   std::function<void(int emote)> onEmoteClick);
    void OnEmoteItemClick();

private:
    std::function<void(int)> onEmoteClick_;
};

}  // namespace talvenor
