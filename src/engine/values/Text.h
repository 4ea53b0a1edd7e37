#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// Marks a text, list or map that is there but empty: `List<int> items = kEmpty;`
struct Empty {};
inline constexpr Empty kEmpty;

/// UTF-8 text that can be null. Null differs from empty only in the codecs, in comparisons with other texts
/// and in IsNull().
class Text : public std::string {
public:
    Text() : null_(true) {}
    Text(std::nullptr_t) : null_(true) {}
    Text(Empty) {}
    Text(const char* text) : std::string(text) {}
    Text(std::string text) : std::string(std::move(text)) {}
    Text(std::string_view text) : std::string(text) {}

    bool IsNull() const { return null_ && empty(); }

    friend bool operator==(const Text& a, const Text& b) {
        return static_cast<const std::string&>(a) == b && a.IsNull() == b.IsNull();
    }
    friend bool operator==(const Text& a, const char* b) { return std::string_view(a) == b; }
    friend bool operator==(const Text& a, std::string_view b) { return std::string_view(a) == b; }
    friend bool operator==(const Text& a, const std::string& b) { return std::string_view(a) == b; }

private:
    bool null_ = false;
};

}  // namespace talvenor

template <>
struct std::hash<talvenor::Text> : std::hash<std::string_view> {};
