#pragma once

#include "engine/text/Strings.h"
#include "engine/values/Text.h"
#include "engine/values/Utf16.h"

namespace talvenor {

/// The rules for a clan's name and notice.
struct ClanName {
    static constexpr int kShortest = 3, kLongest = 12, kLongestNotice = 100;

    /// Returns the text key of the error, or null if the name has a valid length.
    static const char* FindError(const Text& name) {
        if (name.empty()) return "UI_CLAN_NAME_EMPTY";
        const int length = Utf16Length(name);
        return length < kShortest || length > kLongest ? "UI_CLAN_NAME_INVALID" : nullptr;
    }
    static bool IsValidNotice(const Text& notice) {
        return Utf16Length(notice) <= kLongestNotice || RemoveWhitespace(notice).empty();
    }
};

}  // namespace talvenor
