#include "engine/text/Strings.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>

namespace talvenor {
namespace {

/// Calls visit(character, its bytes) for each character of a text. Bytes that are no valid UTF-8 are passed
/// one by one, with -1 as the character.
template <class Visit>
void EachCharacter(std::string_view text, const Visit& visit) {
    for (size_t at = 0; at < text.size();) {
        size_t begin = at;
        UChar32 character;
        U8_NEXT(text.data(), at, text.size(), character);
        visit(character, text.substr(begin, at - begin));
    }
}

/// Replaces each character by exactly one other. So "ß" stays as it is, although some languages write it as
/// "SS".
template <class Map>
std::string MapCharacters(std::string_view text, const Map& map) {
    std::string mapped;
    mapped.reserve(text.size());
    EachCharacter(text, [&](UChar32 character, std::string_view bytes) {
        UChar32 other = character < 0 ? character : map(character);
        if (other == character) {
            mapped += bytes;
            return;
        }
        char written[U8_MAX_LENGTH];
        size_t length = 0;
        U8_APPEND_UNSAFE(written, length, other);
        mapped.append(written, length);
    });
    return mapped;
}

}  // namespace

std::string ToUpper(std::string_view text) { return MapCharacters(text, u_toupper); }
std::string ToLower(std::string_view text) { return MapCharacters(text, u_tolower); }

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

std::string_view Trim(std::string_view text) {
    size_t first = text.size(), last = text.size();
    EachCharacter(text, [&](UChar32 character, std::string_view bytes) {
        if (character >= 0 && u_isUWhiteSpace(character)) return;
        size_t begin = bytes.data() - text.data();
        first = std::min(first, begin);
        last = begin + bytes.size();
    });
    return text.substr(first, last - first);
}

std::string RemoveWhitespace(std::string_view text) {
    std::string rest;
    EachCharacter(text, [&](UChar32 character, std::string_view bytes) {
        if (character < 0 || !u_isUWhiteSpace(character)) rest += bytes;
    });
    return rest;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    while (true) {
        pieces.push_back(text.substr(0, text.find(separator)));
        if (pieces.back().size() == text.size()) return pieces;
        text.remove_prefix(pieces.back().size() + 1);
    }
}

std::string ReplaceAll(std::string_view text, std::string_view old, std::string_view fresh) {
    std::string replaced;
    for (size_t at; !old.empty() && (at = text.find(old)) != text.npos;) {
        replaced.append(text.substr(0, at)).append(fresh);
        text.remove_prefix(at + old.size());
    }
    return replaced.append(text);
}

}  // namespace talvenor
