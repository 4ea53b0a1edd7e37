#pragma once

#include <string>
#include <string_view>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

class ChatUtils {
public:
    /// Replaces each letter of the listed words by `replaceChar`. If it finds one, it returns the whole text
    /// in lower case. Listed words with capital letters are never found.
    static std::string FilterWord(const List<Text>& blacklist, std::string_view text,
                                  std::string_view replaceChar);
};

}  // namespace talvenor
