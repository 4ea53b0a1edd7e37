#pragma once

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class Toggle;

/// A tap on the main tab that is open already leads to the next of the tabs within it.
class SwitchSubTabComponent : public Component {
public:
    List<Ref<Toggle>> subTab = kEmpty;
    int tabIdx = 0;  // the main tab that they belong to

    void OnClick();
};

}  // namespace talvenor
