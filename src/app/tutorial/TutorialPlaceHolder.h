#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Marks what steps of the tutorial look for by its name.
class TutorialPlaceHolder : public Component {};

}  // namespace talvenor
