#pragma once

#include <any>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "foundation/EnumExtension.h"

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
/// Days of the calendar: from 23:59 to 00:01 is one.
int FindDiffDays(DateTime oldTime, DateTime newTime);
double ConvertToUnixTimestamp(DateTime date);
DateTime ConvertFromUnixTimestamp(double timestamp);
int HoursFromBegin2019();

/// "01:01:01", or with days "1d 1h 1m " in which only what is not 0 shows. Nothing for no time.
std::string GetStringTimeByTotalSeconds(int totalSeconds, bool showDay);
std::string GetStringTimeByTimeSpan(const Date& from, const Date& to, bool showDay);
/// The two largest that matter: "5m 3s", "2h 5m 3s", "1d 2h".
std::string GetStringTimeByTotalSeconds(int totalSeconds);
/// "02:05:03", and from a day on "01:02" for days and hours.
std::string GetStringTimeByTotalSeconds_1(int totalSeconds);
/// How long ago: "1h 30m ago", but never more than so many days.
std::string GetStringTimeAgo(int64_t totalSeconds, int mostDays = INT32_MAX);
/// "100:00:05"
std::string FormatTimeHHMMSS(int totalSeconds);

// --- Random values

/// Letters and digits.
std::string RandomString(int length);
/// An id of 13 digits. Two games with the same seed still get different ones.
int64_t RandomLong();
/// The place of a weight, drawn by the weights; `defaultOutIndex` when they don't add up to 1 and none is
/// hit.
int GetRandomValueIndex(std::span<const double> selections, int defaultOutIndex);
/// "1%3": a float of one decimal from 1 to 3, or an int of 1 or 2. "0" is 0, and so is, with an error in the
/// log, anything else.
template <class T>
T RandomMinMaxFromString(std::string_view text, char delimiter);
template <>
int RandomMinMaxFromString<int>(std::string_view text, char delimiter);
template <>
float RandomMinMaxFromString<float>(std::string_view text, char delimiter);

/// In place, by the battle's draws: skills choose their targets with it.
template <class C>
C& Shuffle(C& list) {
    for (int n = static_cast<int>(list.size()); n > 1;) {
        int k = Random::Battle().Int(0, n--);
        std::swap(list[k], list[n]);
    }
    return list;
}

// --- Lists, maps and texts

/// Takes out the scene objects that are gone.
std::vector<Ref<SceneObject>>& CleanupList(std::vector<Ref<SceneObject>>& list);
template <class T>
void CopyTo(const List<T>& src, List<T>& dest) {
    dest = List<T>(src.begin(), src.end());
}
template <class T>
void Swap(List<T>& list, int indexA, int indexB) {
    std::swap(list.at(indexA), list.at(indexB));
}

/// The number that a value of unknown type holds; throws when it holds none.
double NumberIn(const std::any& value);
/// The value of a key, or 0.
template <class T>
requires std::is_arithmetic_v<T> T TryGetOrDefault(const Map<Text, std::any>& map, std::string_view key) {
    const std::any* value = map.Find(key);
    return value ? static_cast<T>(NumberIn(*value)) : T{0};
}

/// Searches rising values; the place, counted from 1, where the key is or the search ended.
int BinarySearchIndex(const Map<Text, int>& map, int key);

/// Throws for a text that is no member.
template <NamedEnum E>
E EnumParse(std::string_view value) {
    return EnumExtension::Parse<E>(value);
}

struct IPEndPoint {
    std::string address;
    uint16_t port = 0;
};
/// "10.0.0.1:8080"; throws for anything else.
IPEndPoint CreateIPEndPoint(std::string_view endPoint);

/// A tab-separated file as a JSON array of its lines, without the columns whose name is part of an ignored
/// one.
std::string CreateJsonFromCSV(const std::string& path, const List<Text>& ignoreFields);

/// The highest level from `beginLevel` on that the experience reaches; expTree[k] is what level k takes.
int FindLevel(int curLevel, int exp, std::span<const int> expTree, int beginLevel);

}  // namespace talvenor::Utils
