#include "engine/describe/Enum.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <string>

#include "engine/text/Strings.h"

namespace talvenor {
namespace {

/// Reads `1`, `-1`, `0x10`, `A`, and these joined by | + - or <<, from left to right.
int64_t ReadValue(const EnumNames& names, std::string_view text) {
    int64_t total = 0;
    char joined = '+';
    while (!(text = Trim(text)).empty()) {
        size_t length = text.find_first_of("|+-<", text[0] == '-' ? 1 : 0);
        std::string_view term = Trim(text.substr(0, length));
        int64_t value = 0;
        if (auto known = names.ValueOf(term)) {
            value = *known;
        } else {
            bool hex = term.starts_with("0x");
            auto digits = hex ? term.substr(2) : term;
            auto [end, error] =
                std::from_chars(digits.data(), digits.data() + digits.size(), value, hex ? 16 : 10);
            if (error != std::errc() || end != digits.data() + digits.size())
                throw std::logic_error("enumeration " + std::string(names.enumeration) + ": can't read " +
                                       std::string(term));
        }
        switch (joined) {
            case '|':
                total |= value;
                break;
            case '-':
                total -= value;
                break;
            case '<':
                total <<= value;
                break;
            default:
                total += value;
        }
        if (length == text.npos) break;
        joined = text[length];
        text.remove_prefix(length + (joined == '<' ? 2 : 1));
    }
    return total;
}

}  // namespace

EnumNames EnumNames::Read(std::string_view enumeration, std::string_view source) {
    EnumNames names{enumeration, {}};
    int64_t next = 0;
    while (!(source = Trim(source)).empty()) {
        auto line = source.substr(0, source.find(','));
        source.remove_prefix(std::min(line.size() + 1, source.size()));
        auto equals = line.find('=');
        if (equals != line.npos) next = ReadValue(names, line.substr(equals + 1));
        names.entries.push_back({Trim(line.substr(0, equals)), next++});
    }
    return names;
}

std::string_view EnumNames::NameOf(int64_t value) const {
    auto at = std::ranges::find(entries, value, &Entry::value);
    return at == entries.end() ? std::string_view{} : at->name;
}

std::optional<int64_t> EnumNames::ValueOf(std::string_view name) const {
    auto at = std::ranges::find(entries, name, &Entry::name);
    return at == entries.end() ? std::nullopt : std::optional(at->value);
}

std::optional<int64_t> EnumNames::ValueOfIgnoreCase(std::string_view name) const {
    auto at = std::ranges::find_if(entries, [&](const Entry& e) { return EqualsIgnoreCase(e.name, name); });
    return at == entries.end() ? std::nullopt : std::optional(at->value);
}

}  // namespace talvenor
