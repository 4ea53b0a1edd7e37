#pragma once

#include <any>
#include <memory>
#include <ranges>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/describe/Copy.h"
#include "engine/describe/TypeOf.h"
#include "engine/values/Grid.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "foundation/EnumExtension.h"
#include "foundation/ExtensionMethods.h"

namespace talvenor {

/// Helpers for lists, maps and texts. Insert and RemoveAt leave the list as it is, and return a changed copy.
namespace ExtensionMethods {

/// Returns true if the collection has any elements. A null collection has none.
template <std::ranges::range C>
bool Available(const C& collection) {
    return std::ranges::begin(collection) != std::ranges::end(collection);
}
template <class P>
requires(std::is_pointer_v<P> || requires(const P& p) { p.get(); }) bool Available(const P& collection) {
    return collection && Available(*collection);
}

/// Returns the index of an element, or -1. A search for the default value, such as 0 or cell (0, 0), always
/// gives -1.
template <class T>
int IndexOf(const List<T>& list, const std::type_identity_t<T>& element) {
    return element == T{} ? -1 : list.IndexOf(element);
}
template <class T>
List<T> Insert(List<T> list, const std::type_identity_t<T>& element) {
    list.push_back(element);
    return list;
}
template <class T>
List<T> RemoveAt(List<T> list, int index) {
    (void)list.at(index);  // throws for an index that isn't there
    list.RemoveAt(index);
    return list;
}
template <class T>
void Swap(List<T>& list, int source, int target) {
    std::swap(list.at(source), list.at(target));
}
template <std::ranges::range C, class Check>
bool Exist(const C& collection, Check&& check) {
    return std::ranges::any_of(collection, check);
}
/// Calls loopDo(element, row, column) for each element, row by row.
template <class T, class F>
void Loop(Grid<T>& grid, F&& loopDo) {
    for (int i = 0; i < grid.Rows(); ++i)
        for (int j = 0; j < grid.Columns(); ++j) loopDo(grid(i, j), i, j);
}

/// Stores a value, in place of the old one if there is one.
template <class K, class V>
void TryAdd(Map<K, V>& map, const std::type_identity_t<K>& key, std::type_identity_t<V> value) {
    map[key] = std::move(value);
}
/// Adds a value to the list of a key.
template <class K, class V>
void TryAdd(Map<K, List<V>>& map, const std::type_identity_t<K>& key, std::type_identity_t<V> value) {
    map[key].push_back(std::move(value));
}
/// Returns the first key with that value, or K() if there is none.
template <class K, class V>
K GetKeyBasedOnValue(const Map<K, V>& map, const std::type_identity_t<V>& value) {
    for (const auto& entry : map)
        if (entry.second == value) return entry.first;
    return K{};
}
/// Returns the elements of `listCheck` that `list` lacks.
template <class T>
List<T> DontExsist(const List<T>& list, const List<T>& listCheck) {
    List<T> missing = kEmpty;
    for (const auto& element : listCheck)
        if (!list.Contains(element)) missing.push_back(element);
    return missing;
}

/// Returns a copy that shares no record with the original. T has to be described.
template <class T>
T DeepCopy(const T& other) {
    T copy;
    CopyMembers(DescriptionOf<T>(), &other, &copy);
    return copy;
}
/// Returns such a copy of an object of any class. Throws std::bad_cast if the object is no T.
template <class T>
std::unique_ptr<T> CopyObject(const Object& source) {
    dynamic_cast<const T&>(source);
    return std::unique_ptr<T>(dynamic_cast<T*>(Copy(source).release()));
}

/// These read a number; ToInt and ToFloat also pass it to `actionIfOK`. If the text is no number, they throw
/// an error that contains `valueName`.
int ParseIntOf(std::string_view text, std::string_view valueName);
float ParseFloatOf(std::string_view text, std::string_view valueName);
template <class F>
auto ToInt(std::string_view text, F&& actionIfOK, std::string_view valueName) {
    return actionIfOK(ParseIntOf(text, valueName));
}
template <class F>
auto ToFloat(std::string_view text, F&& actionIfOK, std::string_view valueName) {
    return actionIfOK(ParseFloatOf(text, valueName));
}

/// Does the same as ReadMembers, but returns the zero value if any part is unknown.
template <NamedEnum E>
E ToEnum(std::string_view text) {
    return static_cast<E>(EnumExtension::ReadMembers(NamesOf<E>(), text).value_or(0));
}

/// Maps a value from one range to another, without clamping it.
constexpr float Remap(float value, float from1, float to1, float from2, float to2) {
    return from2 + (value - from1) / (to1 - from1) * (to2 - from2);
}

/// Returns whether the text of a key is "true", in any case.
bool IsTrue(const Map<Text, Text>& map, std::string_view key);
/// Returns the bool of a key, or false if there is none. Throws if the value is no bool.
bool IsTrue(const Map<Text, std::any>& map, std::string_view key);

/// Returns a text such as "[1, 2, 3]", "empty" or "NULL".
std::string ListToString(const List<int>& list);

}  // namespace ExtensionMethods

namespace EnumExtension {

/// Increases a value by a share of it: 0.1 adds a tenth.
float IncreasePercent(float& value, float percent);
int IncreasePercent(int& value, float percent);

}  // namespace EnumExtension

namespace DictionaryExtensions {

/// Returns the same entries in random order.
template <class K, class V>
Map<K, V> Shuffle(const Map<K, V>& source) {
    std::vector<typename Map<K, V>::Entry> entries(source.begin(), source.end());
    GenericExtension::ShuffleList(entries);
    Map<K, V> shuffled = kEmpty;
    for (auto& entry : entries) shuffled.Add(entry.first, std::move(entry.second));
    return shuffled;
}

}  // namespace DictionaryExtensions

namespace Extensions {

/// Calls act(element) or act(element, index). Elements that it adds at the end are not visited.
template <std::ranges::random_access_range C, class F>
void Foreach(C&& collection, F&& act) {
    int count = static_cast<int>(std::ranges::size(collection));
    for (int i = 0; i < count && i < static_cast<int>(std::ranges::size(collection)); ++i) {
        auto& element = std::ranges::begin(collection)[i];
        if constexpr (std::invocable<F, decltype(element), int>)
            act(element, i);
        else
            act(element);
    }
}

/// Logs that an enumeration has no member of this name. Returns 0.
int64_t ReportNoMember(const EnumNames& names, std::string_view text);
/// Does the same as ReadMembers, in any case. If any part is unknown, logs an error and returns the zero
/// value.
template <NamedEnum E>
E ToEnum(std::string_view text) {
    const EnumNames& names = NamesOf<E>();
    auto member = EnumExtension::ReadMembers(names, text, true);
    return static_cast<E>(member ? *member : ReportNoMember(names, text));
}

/// Returns a picture of a grid for the log: x to the right, y upwards, and the highlighted cells in brackets.
std::string ArrayToString(const Grid<int>& cells, const List<Vector2Int>& highlights = {});

}  // namespace Extensions
}  // namespace talvenor
