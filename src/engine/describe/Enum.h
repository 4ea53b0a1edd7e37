#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

namespace talvenor {

/// The members of an enumeration at run time, in the order they are declared.
struct EnumNames {
    struct Entry {
        std::string_view name;
        int64_t value;
    };
    std::string_view enumeration;
    std::vector<Entry> entries;

    /// Returns the first name of a value, or an empty text if it has none.
    std::string_view NameOf(int64_t value) const;
    std::optional<int64_t> ValueOf(std::string_view name) const;
    std::optional<int64_t> ValueOfIgnoreCase(std::string_view name) const;

    /// Reads the source text of an enumeration: `A = 1, B, C = A | B, D = 1 << 4`.
    static EnumNames Read(std::string_view enumeration, std::string_view source);
};

/// Declares a scoped enumeration whose names are known at run time:
///   ENUM(GameMode, int, NONE = -1, CAMPAIGN = 0, TOWER = 1)
/// Values are whole numbers, earlier members, and these joined by | + - or <<.
#define ENUM(Name, Underlying, ...)                                        \
    enum class Name : Underlying { __VA_ARGS__ };                          \
    constexpr ::std::string_view EnumSource(Name) { return #__VA_ARGS__; } \
    constexpr ::std::string_view EnumTitle(Name) { return #Name; }

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e) {
    EnumSource(e);
};

template <NamedEnum E>
const EnumNames& NamesOf() {
    static const EnumNames names = EnumNames::Read(EnumTitle(E{}), EnumSource(E{}));
    return names;
}

/// Returns the name of a value, such as "CAMPAIGN", or an empty text if it has none.
template <NamedEnum E>
std::string_view ToString(E value) {
    return NamesOf<E>().NameOf(static_cast<int64_t>(value));
}
template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view name) {
    auto value = NamesOf<E>().ValueOf(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

/// Defines the operators that combine and test flags: FLAGS(ERace)
#define FLAGS(E)                                                                    \
    constexpr E operator|(E a, E b) {                                               \
        return static_cast<E>(static_cast<int64_t>(a) | static_cast<int64_t>(b));   \
    }                                                                               \
    constexpr E operator&(E a, E b) {                                               \
        return static_cast<E>(static_cast<int64_t>(a) & static_cast<int64_t>(b));   \
    }                                                                               \
    constexpr E operator~(E a) { return static_cast<E>(~static_cast<int64_t>(a)); } \
    constexpr E& operator|=(E& a, E b) { return a = a | b; }                        \
    constexpr E& operator&=(E& a, E b) { return a = a & b; }

}  // namespace talvenor
