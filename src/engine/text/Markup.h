#pragma once

#include "engine/text/Strings.h"

namespace talvenor {

/// What players have written stands in labels as they wrote it: an invisible space keeps "<b>" from being a
/// tag.
inline std::string EscapeMarkup(std::string_view text) { return ReplaceAll(text, "<", "<\u200B"); }

}  // namespace talvenor
