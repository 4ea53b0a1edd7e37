#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Marks a dialog through which the player sees the scene below it. Once it is the frontmost dialog again,
/// what lies below it isn't darkened.
class ShowsBattlefield : public Component {};

}  // namespace talvenor
