#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
class UITooltipComponent;
enum class ERace : int16_t;

/// A number of sigils of one race, with their picture. A tap explains the sigils.
class SigilNeededComp : public Component {
public:
    Ref<Image> imgRace;
    Ref<Label> txtResource;
    Ref<UITooltipComponent> tooltip;

    void LoadUI(ERace race, std::string_view number);
};

}  // namespace talvenor
