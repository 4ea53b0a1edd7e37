#pragma once

#include <string>
#include <string_view>

namespace talvenor {

// Text in any script, handled the same on every device whatever its language.

std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

/// Without the white space around it: tabs, line breaks and every kind of space.
std::string_view Trim(std::string_view text);
std::string RemoveWhiteSpace(std::string_view text);

}  // namespace talvenor
