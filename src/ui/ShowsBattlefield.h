#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Marks a dialog through which the player sees the units on the board. When a dialog over it closes, what
/// lies below it isn't darkened.
class ShowsBattlefield : public Component {};

}  // namespace talvenor
