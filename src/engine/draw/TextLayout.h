#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/draw/Fonts.h"
#include "engine/math/Vector.h"

namespace talvenor {

/// A text cut into lines and these into runs, for letters of size 1. The first line starts at y = 0 and each
/// is kLineHeight high.
struct TextLayout {
    static constexpr float kLineHeight = 1.25f;
    static constexpr float kBaseline = 0.93f;  // from the top of a line

    struct Piece {
        Fonts::Run run;
        int line;
        float x;  // from the left end of its line
        std::optional<Color> color;
    };
    std::vector<Piece> pieces;
    std::vector<float> lineWidths;
    float width = 0;
    bool cutsWords = false;  // a word was longer than a line
    bool fromRight = false;  // a paragraph runs from right to left, as in Arabic

    float Height() const { return static_cast<float>(lineWidths.size()) * kLineHeight; }

    /// Lays out a text. Breaks lines longer than `width`, if it is not 0. The result is valid until the next
    /// call.
    static const TextLayout& Of(std::string_view text, bool bold, float width, bool isTitle = false);
};

}  // namespace talvenor
