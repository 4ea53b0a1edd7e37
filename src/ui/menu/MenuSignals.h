#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

namespace MessageType {

/// Hides the menu (false) for screens that stand before the battlefield, and shows it again (true).
constexpr Signal<bool> ShowMenu{"ShowMenu"};

}  // namespace MessageType

}  // namespace talvenor
