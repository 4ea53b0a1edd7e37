#pragma once

#include <algorithm>
#include <concepts>
#include <optional>
#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/values/List.h"

namespace talvenor {

/// Sets of flags, and enumerations in the texts of tables.
namespace EnumExtension {

/// True if the two have a flag in common, which is never so for 0.
template <class E, class F>
requires(std::is_enum_v<E>&& std::is_enum_v<F>) constexpr bool IsSet(E input, F matchTo) {
    return (static_cast<uint32_t>(input) & static_cast<uint32_t>(matchTo)) != 0;
}

/// Reads a name, several names joined by ",", or a number. Returns nullopt if any part of it is unknown.
std::optional<int64_t> ReadMembers(const EnumNames& names, std::string_view text, bool anyCase = false);
/// The same, but throws std::invalid_argument instead.
int64_t ParseMembers(const EnumNames& names, std::string_view text);
int64_t ParseMembers(const EnumNames& names, std::string_view text, char separator);

template <NamedEnum E>
E Parse(std::string_view values) {
    return static_cast<E>(ParseMembers(NamesOf<E>(), values));
}
/// Names joined by another character, such as "Mage & Warrior".
template <NamedEnum E>
E Parse(std::string_view values, char separator) {
    return static_cast<E>(ParseMembers(NamesOf<E>(), values, separator));
}

/// The members that have a flag in common with the value, smallest first; null when there is none. A member
/// for several flags is among them: Beast gives Beast and All.
template <NamedEnum E>
List<E> SplitFlagEnumToList(E values) {
    List<E> members;
    for (const EnumNames::Entry& entry : NamesOf<E>().entries)
        if (E member = static_cast<E>(entry.value); IsSet(values, member)) members.push_back(member);
    std::ranges::stable_sort(members, {}, [](E member) { return static_cast<uint64_t>(member); });
    return members;
}

}  // namespace EnumExtension
}  // namespace talvenor
