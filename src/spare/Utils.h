#pragma once

#include <any>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"

/// More functions like those of foundation/Utils.h.
namespace talvenor::Utils {

int HoursFromBegin2019();
/// Returns a time as "02:05:03", or from a day on as "01:02" for days and hours.
std::string GetStringTimeByTotalSeconds_1(int totalSeconds);

/// Returns a random index, with `selections` as the chances. Returns `defaultOutIndex` if they don't add up
/// to 1 and none is hit.
int GetRandomValueIndex(std::span<const double> selections, int defaultOutIndex);
/// Returns a random number between the limits in a text: "1%3" gives a float with one decimal from 1 to 3, or
/// an int of 1 or 2. A text without the delimiter gives 0.
template <class T>
T RandomMinMaxFromString(std::string_view text, char delimiter);
template <>
int RandomMinMaxFromString<int>(std::string_view text, char delimiter);
template <>
float RandomMinMaxFromString<float>(std::string_view text, char delimiter);

/// Removes scene objects that no longer exist.
std::vector<Ref<SceneObject>>& CleanupList(std::vector<Ref<SceneObject>>& list);

/// Returns a value as a number. Throws if its type isn't int, int64_t, float, double or bool.
double NumberIn(const std::any& value);
/// Returns the number of a key, or 0 if the map doesn't have the key.
template <class T>
requires std::is_arithmetic_v<T> T TryGetOrDefault(const Map<Text, std::any>& map, std::string_view key) {
    const std::any* value = map.Find(key);
    return value ? static_cast<T>(NumberIn(*value)) : T{0};
}

/// Searches rising values. Returns the place, counted from 1, where the key is or the search ended.
int BinarySearchIndex(const Map<Text, int>& map, int key);
/// Returns the highest level that the experience reaches, but at least `beginLevel`. Level k begins at
/// expTree[k]. Returns `curLevel` if it is beyond that list.
int FindLevel(int curLevel, int exp, std::span<const int> expTree, int beginLevel);

struct IPEndPoint {
    std::string address;
    uint16_t port = 0;
};
/// Reads an address such as "10.0.0.1:8080". Throws for anything else.
IPEndPoint CreateIPEndPoint(std::string_view endPoint);

/// Returns a tab-separated file as a JSON array with an object for each row. Leaves out the columns whose
/// name is part of an ignored name.
std::string CreateJsonFromCSV(const std::string& path, const List<Text>& ignoreFields);

}  // namespace talvenor::Utils
