#pragma once

#include <string_view>

namespace talvenor {

/// Returns the length by which servers limit names and chat lines. A character outside the basic plane counts
/// twice.
int Utf16Length(std::string_view text);
/// Returns the beginning of a text, up to this length. Never cuts a character.
std::string_view Utf16Prefix(std::string_view text, int length);

}  // namespace talvenor
