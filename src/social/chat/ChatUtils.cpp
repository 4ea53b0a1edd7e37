#include "social/chat/ChatUtils.h"

#include "engine/text/Strings.h"
#include "engine/values/Utf16.h"

namespace talvenor {

std::string ChatUtils::FilterWord(const List<Text>& blacklist, std::string_view text,
                                  std::string_view replaceChar) {
    std::string filtered(text);
    std::string lower = ToLower(text);
    for (const Text& word : blacklist) {
        if (word.empty() || lower.find(word) == std::string::npos) continue;
        std::string signs;
        for (int i = Utf16Length(word); i > 0; --i) signs += replaceChar;
        filtered = ReplaceAll(lower, word, signs);
        lower = ToLower(filtered);
    }
    return filtered;
}

}  // namespace talvenor
