#pragma once

#include <algorithm>
#include <string>
#include <string_view>

namespace talvenor {

/// Returns a player's text as a single line: blanks replace line breaks and other ASCII control
/// characters.
inline std::string OneLine(std::string_view written) {
    std::string line(written);
    std::ranges::replace_if(
        line, [](unsigned char sign) { return sign < ' ' || sign == 0x7f; }, ' ');
    return line;
}

}  // namespace talvenor
