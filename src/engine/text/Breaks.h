#pragma once

#include <unicode/ubrk.h>

#include <memory>

namespace talvenor {

struct BreaksDeleter {
    void operator()(UBreakIterator* breaks) const { ubrk_close(breaks); }
};
/// Finds where a text may be broken into lines, or where each letter ends, including its accents.
using Breaks = std::unique_ptr<UBreakIterator, BreaksDeleter>;

inline Breaks OpenBreaks(UBreakIteratorType type, const char* locale = "") {
    UErrorCode error = U_ZERO_ERROR;
    return Breaks(ubrk_open(type, locale, nullptr, 0, &error));
}

}  // namespace talvenor
