#pragma once

#include <string>
#include <string_view>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

class ChatUtils {
public:
    /// Hides the words of a list behind as many signs. When there was one, the whole text is in small letters
    /// afterwards; words with capital letters are never found.
    static std::string FilterWord(const List<Text>& blacklist, std::string_view text,
                                  std::string_view replaceChar);
};

}  // namespace talvenor
