#pragma once

#include <algorithm>
#include <concepts>
#include <optional>
#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/values/List.h"

namespace talvenor {

/// Functions for sets of flags, and for enumerations in the texts of tables.
namespace EnumExtension {

/// Returns true if the two values have a flag in common. The value 0 has no flags.
template <class E, class F>
requires(std::is_enum_v<E>&& std::is_enum_v<F>) constexpr bool IsSet(E input, F matchTo) {
    return (static_cast<uint32_t>(input) & static_cast<uint32_t>(matchTo)) != 0;
}

/// Reads a name, several names joined by ",", or a number. Returns nullopt if a name is unknown.
std::optional<int64_t> ReadMembers(const EnumNames& names, std::string_view text, bool anyCase = false);
/// Does the same as ReadMembers, but throws std::invalid_argument if a name is unknown.
int64_t ParseMembers(const EnumNames& names, std::string_view text);
int64_t ParseMembers(const EnumNames& names, std::string_view text, char separator);

template <NamedEnum E>
E Parse(std::string_view values) {
    return static_cast<E>(ParseMembers(NamesOf<E>(), values));
}
/// Reads names that are joined by `separator`, such as "Mage & Warrior".
template <NamedEnum E>
E Parse(std::string_view values, char separator) {
    return static_cast<E>(ParseMembers(NamesOf<E>(), values, separator));
}

/// Returns the members that have a flag in common with the value, smallest first, or null if there are none.
/// This includes members for several flags: for Beast it returns Beast and All.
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
