#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

namespace MessageType {

/// Hides the menu (false), or shows it again (true).
constexpr Signal<bool> ShowMenu{"ShowMenu"};

}  // namespace MessageType

}  // namespace talvenor
