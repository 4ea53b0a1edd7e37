#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;

/// The chests that a quest brings; a tap tells what may be in them.
class UIChestRewardInfo : public Component {
public:
    Ref<Image> ChestIcon;
    Ref<Label> ChestQuantity;

    void LoadUI(const std::string& chestId);
    void OnClickedShowChest();

private:
    std::string chestId_;
};

}  // namespace talvenor
