#pragma once

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class Toggle;

/// Opens the next tab within a main tab when the player taps the main tab that is already open.
class SwitchSubTabComponent : public Component {
public:
    List<Ref<Toggle>> subTab = kEmpty;
    int tabIdx = 0;  // the main tab that they belong to

    void OnClick();
};

}  // namespace talvenor
