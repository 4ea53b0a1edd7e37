#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Label;

/// What a VIP level gives, compared with another one.
struct VipPerk {
    enum class State { NEW, CHANGED, SAME };
    std::string text;  // a format for the value
    int value = 0, sortValue = 0;
    State state{};

    static State IsNew(int before, int now);
    /// New ones first; then by their weight.
    static std::vector<VipPerk> MakeRowData(int beforeLevel, int afterLevel);
};

class PopupVipInfoRow : public Component {
public:
    Ref<Label> Text;
    void Render(const VipPerk& perk);
};

}  // namespace talvenor
