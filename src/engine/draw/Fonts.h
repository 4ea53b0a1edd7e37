#pragma once

#include <string>
#include <string_view>

#include "engine/draw/Picture.h"

namespace talvenor {

/// The fonts for texts: a selection of those on this machine, and those that were added.
class Fonts {
public:
    /// Sets the language, because Chinese, Japanese and Korean write some shared characters differently:
    /// "zh-CN", "ja" ...
    static void SetLanguage(std::string_view code);

    /// Adds a font file that was downloaded, for characters that no font of this machine has. Returns false
    /// if this fails.
    static bool Add(const std::string& file);

    /// Returns the number of a font that has a character, preferably `preferred`. If no font has the
    /// character, returns the first font, which draws a box instead. Returns -1 if there are no fonts at all.
    static int Find(char32_t character, bool bold, int preferred = -1);

    /// Returns the number of a font for titles and large numbers that has all characters of the text, because
    /// its letters must not be mixed with those of other fonts. Returns -1 if there is none.
    static int FindForTitle(std::u16string_view text);

    /// Returns true if any font has the character, or if there are no fonts at all.
    static bool HasCharacter(char32_t character);

    struct Run {
        int font = 0;
        bool rightToLeft = false;
        std::string text;  // all of it in this font and direction
        bool operator==(const Run&) const = default;
    };
    /// Returns how far a run moves the pen, for letters of size 1.
    static float WidthOf(const Run& run);

    struct Letters {
        PictureRef picture;       // white; null when there is nothing to see
        int left = 0, above = 0;  // pixels from the pen to the picture's left and upper sides
    };
    /// Draws letters. If `outline` isn't 0, draws only an outline of that many pixels, to put below them.
    static Letters Draw(const Run& run, float size, int outline);
};

}  // namespace talvenor
