/*
 * Turns the text of a table into the value of an enumeration. ReadMembers does the work; the
 * ParseMembers overloads add exceptions and another separator.
 */
#include "foundation/EnumExtension.h"

#include <stdexcept>
#include <string>

#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace talvenor {
namespace {

std::optional<int64_t> ReadMember(const EnumNames& names, std::string_view text, bool anyCase) {
    text = Trim(text);
    return anyCase ? names.ValueOfIgnoreCase(text) : names.ValueOf(text);
}

std::string Describe(const EnumNames& names, std::string_view text) {
    return '"' + std::string(text) + "\" is no " + std::string(names.enumeration);
}

}  // namespace

std::optional<int64_t> EnumExtension::ReadMembers(const EnumNames& names, std::string_view text,
                                                  bool anyCase) {
    // A number is taken as it is, whether or not a member has it. The qualified name avoids
    // EnumExtension's own Parse.
    if (auto number = talvenor::Parse<int32_t>(text)) return number;
    int64_t members = 0;
    for (bool more = true; more;) {
        size_t comma = text.find(',');
        // Without a comma, npos makes substr take the whole rest.
        auto member = ReadMember(names, text.substr(0, comma), anyCase);
        if (!member) return std::nullopt;
        // Members are combined as flags: names with the values 1 and 4 give 5.
        members |= *member;
        more = comma != text.npos;
        if (more) text.remove_prefix(comma + 1);
    }
    return members;
}

int64_t EnumExtension::ParseMembers(const EnumNames& names, std::string_view text) {
    if (auto members = ReadMembers(names, text)) return *members;
    throw std::invalid_argument(Describe(names, text));
}

int64_t EnumExtension::ParseMembers(const EnumNames& names, std::string_view text, char separator) {
    if (text.empty()) throw std::invalid_argument("Argumnent  is null or empty");
    std::string joined(text);
    // With '&', "Mage & Warrior" becomes "Mage , Warrior"; ReadMember trims the spaces.
    std::ranges::replace(joined, separator, ',');
    return ParseMembers(names, joined);
}

}  // namespace talvenor
