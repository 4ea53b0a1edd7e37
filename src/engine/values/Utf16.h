#pragma once

#include <string_view>

namespace talvenor {

/// The length that servers count for limits on names and chat lines: a character outside the basic plane
/// counts twice.
int Utf16Length(std::string_view text);
/// The beginning of a text, at most `length` long. A character is never cut.
std::string_view Utf16Prefix(std::string_view text, int length);

}  // namespace talvenor
