#include <algorithm>
#include <cmath>

#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/TextLayout.h"

namespace talvenor {

// Returns the width at which lines break. Adds a little to it, so that a text fits into its own measured
// width in spite of rounding errors.
static float LineWidthLimit(float width, float size) { return width > 0 ? width / size + 0.001f : 0; }

/// Returns true for titles, buttons and important numbers, which have a font of their own.
static bool IsTitle(const TextStyle& style) { return style.bold && style.size >= 44; }

Vector2 MeasureText(std::string_view text, const TextStyle& style, float width) {
    if (text.empty() || !(style.size > 0)) return {0, 0};
    const TextLayout& layout =
        TextLayout::Of(text, style.bold, LineWidthLimit(width, style.size), IsTitle(style));
    return Vector2{layout.width, layout.Height()} * style.size;
}

static const TextLayout& LayoutIn(Rect area, std::string_view text, const TextStyle& style, float size) {
    return TextLayout::Of(text, style.bold, style.wrap ? LineWidthLimit(area.width, size) : 0,
                          IsTitle(style));
}

/// Returns the size of the style. If the text doesn't fit, returns a smaller size that the style allows.
static float FittingSize(std::string_view text, Rect area, const TextStyle& style) {
    float size = style.size;
    const auto fits = [&] {
        const TextLayout& layout = LayoutIn(area, text, style, size);
        return !layout.cutsWords && layout.width * size <= area.width * 1.001f &&
               layout.Height() * size <= area.height * 1.001f;
    };
    while (style.smallest > 0 && size > style.smallest && !fits())
        size = std::max(style.smallest, size * 0.93f);
    // Text without spaces can break at any letter in some scripts, so a name that is a little too long would
    // leave one letter alone on the next line. Such a text is made smaller, to fit on one line.
    constexpr float kLittle = 0.8f, kFewLetters = 2;
    if (!style.wrap || style.smallest <= 0 || text.find_first_of(" \n") != text.npos) return size;
    const Vector2 whole = MeasureText(text, style);
    if (whole.x / style.size > area.width / size + kFewLetters) return size;
    const float line = style.size * std::min({1.f, area.width / whole.x, area.height / whole.y});
    return line >= std::max(style.smallest, kLittle * size) ? line : size;
}

/// Copies letters pixel by pixel; `at` is where the pen stands on the screen.
static void Copy(DrawList& list, const Rect& clip, const Fonts::Letters& letters, Vector2 at,
                 uint32_t color) {
    DrawList::Piece copy{};
    copy.color = color;
    const int left = static_cast<int>(std::lround(at.x)) + letters.left,
              upper = static_cast<int>(std::lround(at.y)) - letters.above;
    const PixelBox whole{left, upper, left + letters.picture->Width(), upper + letters.picture->Height()};
    copy.box = whole.Common({static_cast<int>(clip.x), static_cast<int>(clip.y),
                             static_cast<int>(clip.Right()), static_cast<int>(clip.Top())});
    if (copy.box.IsEmpty() || copy.color == 0) return;
    copy.picture = letters.picture.get();
    copy.u = static_cast<float>(copy.box.left - left);
    copy.v = static_cast<float>(copy.box.top - upper);
    copy.uStep = copy.vStep = 1;
    list.Keep(letters.picture);
    list.Add(copy);
}

void Painter::Text(std::string_view text, Rect area, const TextStyle& style) {
    if (text.empty() || !(style.size > 0) || state_.alpha <= 0) return;
    const float size = FittingSize(text, area, style);
    const TextLayout& layout = LayoutIn(area, text, style, size);

    float height = layout.Height() * size, top = area.Top();
    if (style.verticalAlign == TextStyle::VerticalAlign::Middle) top -= (area.height - height) / 2;
    if (style.verticalAlign == TextStyle::VerticalAlign::Bottom) top = area.y + height;
    if (!IsVisible(
            {area.x - layout.width * size, top - height, area.width + 2 * layout.width * size, height}))
        return;

    // Letters are rendered in the size in which they appear. Unless they are rotated or stretched, they are
    // copied pixel by pixel.
    const Matrix& matrix = state_.matrix;
    float scale = std::sqrt(std::abs(matrix.right.x * matrix.up.y - matrix.right.y * matrix.up.x));
    if (!(scale * size >= 1)) return;
    bool isStraight = matrix.right.y == 0 && matrix.up.x == 0 && matrix.right.x > 0 &&
                      std::abs(matrix.right.x + matrix.up.y) < 0.001f * scale;
    auto draw = [&](int outline, std::optional<Color> only, float below = 0) {
        for (const TextLayout::Piece& piece : layout.pieces) {
            Fonts::Letters letters = Fonts::Draw(piece.run, size * scale, outline);
            if (!letters.picture) continue;
            const float line = layout.lineWidths[piece.line];
            float room = area.width - line * size;
            float share = style.horizontalAlign == TextStyle::HorizontalAlign::Left    ? 0
                          : style.horizontalAlign == TextStyle::HorizontalAlign::Right ? 1
                                                                                       : 0.5f;
            const bool hangsRight =
                layout.fromRight && style.horizontalAlign == TextStyle::HorizontalAlign::Left;
            Vector2 pen{
                area.x + room * share + (piece.x + (hangsRight ? layout.width - line : 0)) * size,
                top - below -
                    (static_cast<float>(piece.line) * TextLayout::kLineHeight + TextLayout::kBaseline) *
                        size};
            Color color = only ? *only : piece.color.value_or(style.color);
            if (!only && piece.color) color.a *= style.color.a;
            if (isStraight) {
                Copy(list_, state_.clip, letters, matrix * pen, Pixel(color));
                continue;
            }
            const auto width = static_cast<float>(letters.picture->Width()),
                       high = static_cast<float>(letters.picture->Height());
            Fill({pen.x + letters.left / scale, pen.y + (letters.above - high) / scale, width / scale,
                  high / scale},
                 letters.picture, {0, 0, width, high}, color);
        }
    };
    if (style.outline.a > 0) {
        const int outline = std::max(1, static_cast<int>(std::lround(size * scale * 0.07f)));
        if (style.drop > 0) draw(outline, style.outline, style.drop);
        draw(outline, style.outline);
    }
    draw(0, std::nullopt);
}

}  // namespace talvenor
