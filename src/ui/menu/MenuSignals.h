#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

namespace MessageType {

/// Screens that stand before the battlefield take the menu's place, and give it back.
constexpr Signal<bool> ShowMenu{"ShowMenu"};

}  // namespace MessageType

}  // namespace talvenor
