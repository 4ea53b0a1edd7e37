#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
struct ConfigHeroRecord;

/// A hero on a card of the picture that players share.
class UICardShare : public Component {
public:
    Ref<Image> img_avatar, img_frame;
    Ref<SceneObject> pnl_name, outline_epic, outline_legendary;
    Ref<Label> txt_name;

    void LoadUI(const ConfigHeroRecord& hero);
};

}  // namespace talvenor
