#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/math/Random.h"
#include "engine/values/DateTime.h"
#include "foundation/ExtensionMethods.h"

namespace talvenor::Utils {

// --- Dates and durations

/// A date that can also be made from a text, in the format of the servers or as "MM/dd/yyyy HH:mm:ss", which
/// may lack the seconds or the time. Any other text becomes the first day of year 1.
struct Date : DateTime {
    Date(DateTime date) : DateTime(date) {}
    Date(std::string_view text);
    Date(const std::string& text) : Date(std::string_view(text)) {}
    Date(const char* text) : Date(std::string_view(text)) {}
};

/// Returns the whole seconds from one date to another. The result is negative if the second date is earlier.
int GetTimeSpanByTotalSeconds(const Date& from, const Date& to);

/// Returns the time between two dates, such as "01:01:01" or, with `showDay`, "1d 1h 1m ". Returns an empty
/// text if `to` isn't at least a second later than `from`.
std::string GetStringTimeByTimeSpan(const Date& from, const Date& to, bool showDay);
/// Returns hours, minutes and seconds, such as "100:00:05".
std::string FormatTimeHHMMSS(int totalSeconds);

// --- Random values

/// Returns a text of random letters and digits.
std::string RandomString(int length);
/// Returns a random id of 13 digits. Two games with the same battle seed still get different ids.
int64_t RandomLong();

/// Shuffles a list in place. It uses the battle's random source, because skills choose their targets with it.
template <class C>
C& Shuffle(C& list) {
    GenericExtension::ShuffleList(list, Random::Battle());
    return list;
}

}  // namespace talvenor::Utils
