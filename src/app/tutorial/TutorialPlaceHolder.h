#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Marks what steps of the tutorial look for by its name.
class TutorialPlaceHolder : public Component {
public:
    bool raycastThroughUI = false;  // a thing in the world feels taps also where a widget lies over it
};

}  // namespace talvenor
