#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Image;
class Label;

/// A perk of a VIP level, compared with another level.
struct VipPerk {
    enum class State { NEW, CHANGED, SAME };
    std::string text;  // a format for the value
    int value = 0, sortValue = 0;
    State state{};

    static State IsNew(int before, int now);
    /// Returns the perks of `afterLevel`. New perks come first, and then `sortValue` decides.
    static std::vector<VipPerk> MakeRowData(int beforeLevel, int afterLevel);
};

class PopupVipInfoRow : public Component {
public:
    Ref<Image> ImageBullet;
    Ref<Label> Text;
    void Render(const VipPerk& perk);
};

}  // namespace talvenor
