#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Marks a dialog that the player looks through, to the units on the board: no shade lies below it once
/// another dialog has closed.
class ShowsBattlefield : public Component {};

}  // namespace talvenor
