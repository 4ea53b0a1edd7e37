#pragma once

#include "engine/text/Strings.h"

namespace talvenor {

/// Keeps tags in a player's text from working, so that labels show it as it was written: an invisible space
/// after "<" makes "<b>" plain text.
inline std::string EscapeMarkup(std::string_view text) { return ReplaceAll(text, "<", "<\u200B"); }

}  // namespace talvenor
