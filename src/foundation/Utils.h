#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/math/Random.h"
#include "engine/values/DateTime.h"
#include "foundation/ExtensionMethods.h"

namespace talvenor::Utils {

// --- Dates and durations

/// A date, or a text that holds one: as servers write it or as "MM/dd/yyyy HH:mm:ss". Any other text is the
/// first day of year 1.
struct Date : DateTime {
    Date(DateTime date) : DateTime(date) {}
    Date(std::string_view text);
    Date(const std::string& text) : Date(std::string_view(text)) {}
    Date(const char* text) : Date(std::string_view(text)) {}
};

/// Whole seconds from one date to another; negative when the second one is earlier.
int GetTimeSpanByTotalSeconds(const Date& from, const Date& to);

/// The time between two dates as "01:01:01" or, with `showDay`, as "1d 1h 1m ", where parts that are 0 are
/// left out. Empty if there is no time between them.
std::string GetStringTimeByTimeSpan(const Date& from, const Date& to, bool showDay);
/// "100:00:05"
std::string FormatTimeHHMMSS(int totalSeconds);

// --- Random values

/// Random letters and digits.
std::string RandomString(int length);
/// An id of 13 digits. Two games with the same seed still get different ones.
int64_t RandomLong();

/// Shuffles in place with the battle's random source, because skills choose their targets with it.
template <class C>
C& Shuffle(C& list) {
    GenericExtension::ShuffleList(list, Random::Battle());
    return list;
}

}  // namespace talvenor::Utils
