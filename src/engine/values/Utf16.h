#pragma once

#include <string_view>

namespace talvenor {

/// Limits on names and chat lines count as servers do: a character outside the basic plane counts twice.
int Utf16Length(std::string_view text);
/// The beginning of a text, at most so long. A character is never cut.
std::string_view Utf16Prefix(std::string_view text, int length);

}  // namespace talvenor
