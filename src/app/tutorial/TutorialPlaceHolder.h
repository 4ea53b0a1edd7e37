#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Marks an object that steps of the tutorial find by its name.
class TutorialPlaceHolder : public Component {};

}  // namespace talvenor
