/*
 * Names the channels that a ChatMessage can belong to.
 */
#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(ChatChanel, int, GLOBAL, LANGUAGE, CLAN, WHISPER)

}  // namespace talvenor
