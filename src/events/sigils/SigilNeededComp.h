#pragma once

#include <optional>
#include <string_view>

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
enum class ERace : int16_t;

/// A number of sigils of one race, with their picture.
class SigilNeededComp : public Component {
public:
    Ref<Image> imgRace;
    Ref<Label> txtResource;

    /// Shows a number. A tap explains the sigils in a few words; with `amount`, it opens the item's dialog.
    void LoadUI(ERace race, std::string_view number, std::optional<int> amount = {});
};

}  // namespace talvenor
