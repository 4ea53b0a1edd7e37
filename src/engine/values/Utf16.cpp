#include "engine/values/Utf16.h"

namespace talvenor {

namespace {

/// Returns the length of a character in UTF-16 for its first byte of UTF-8, and 0 for its other bytes.
int UnitsOf(unsigned char byte) { return byte >= 0xF0 ? 2 : (byte & 0xC0) != 0x80; }

}  // namespace

int Utf16Length(std::string_view text) {
    int length = 0;
    for (unsigned char byte : text) length += UnitsOf(byte);
    return length;
}

std::string_view Utf16Prefix(std::string_view text, int length) {
    for (size_t i = 0; i < text.size(); ++i) {
        length -= UnitsOf(text[i]);
        if (length < 0) return text.substr(0, i);
    }
    return text;
}

}  // namespace talvenor
