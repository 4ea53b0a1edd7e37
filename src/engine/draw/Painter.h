#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/math/Rect.h"

namespace talvenor {

class DrawList;
class Picture;
using PictureRef = std::shared_ptr<const Picture>;

/// The dark colour of all outlines; "ink" in the theme.
inline constexpr Color kInk{0.106f, 0.082f, 0.204f, 1};

struct TextStyle {
    enum class HorizontalAlign : uint8_t { Left, Center, Right };
    enum class VerticalAlign : uint8_t { Top, Middle, Bottom };

    float size = 36;
    Color color{};
    HorizontalAlign horizontalAlign = HorizontalAlign::Center;
    VerticalAlign verticalAlign = VerticalAlign::Middle;
    bool bold = false;
    bool wrap = true;           // break lines at the width of the area
    float smallest = 0;         // if given, the text shrinks down to this size rather than leave its area
    Color outline{0, 0, 0, 0};  // drawn around the letters unless it is clear
    float drop = 0;             // how far below the letters a second outline is drawn, as their thick side
    bool operator==(const TextStyle&) const = default;
};

/// Returns how much room a text takes: its widest line, and the height of all lines. Lines longer than
/// `width` are broken. With 0, they only end at line breaks in the text.
Vector2 MeasureText(std::string_view text, const TextStyle& style, float width = 0);

/// Draws one frame or picture, back to front. (0, 0) is the lower left corner, and y goes up. The screen has
/// 1080 x 1920 units, or more in one direction on a device of another shape.
///
/// Texts may contain line breaks, <b>, </b>, <color=red> or <color=#ff0000>, and </color>. Other tags stand
/// as they are written.
class Painter {
public:
    explicit Painter(DrawList& list);
    Painter(const Painter&) = delete;

    Vector2 Size() const;

    /// Save stores the placement, clipping, alpha, grey and glow. Restore brings them back.
    void Save();
    void Restore();
    /// Applies a matrix to all that follows, within the placement so far.
    void Place(const Matrix& matrix);
    /// Clips what follows to this rectangle, in addition to earlier ones. A rotated rectangle clips to the
    /// upright one around it.
    void Clip(Rect area);
    void Fade(float alpha);
    /// Removes colour from what follows; an amount of 1 removes all. Only Restore brings colour back.
    void Grey(float amount);
    /// Makes what follows brighten what lies below it, as light does.
    void Glow(bool on);
    /// Returns false if nothing in this rectangle would be seen, so that callers can skip drawing it.
    bool IsVisible(Rect area) const;

    void Rectangle(Rect area, Color color);
    void RoundRectangle(Rect area, float radius, Color color);
    /// Draws a gradient from one colour at the bottom to another at the top.
    void Gradient(Rect area, Color bottom, Color top, float radius = 0);
    /// Draws a soft shadow around a panel with round corners, `width` units wide. It also darkens the panel's
    /// area near the edge, so draw an opaque panel over it.
    void Shadow(Rect area, float radius, float width, Color color);
    /// Draws a convex polygon; its corners may go round in either direction.
    void Polygon(std::span<const Vector2> corners, Color color);
    void Circle(Vector2 center, float radius, Color color);
    void Line(Vector2 from, Vector2 to, float width, Color color);
    /// Draws a line around all the points. If it isn't `closed`, draws it from the first point to the last.
    void Outline(std::span<const Vector2> corners, float width, Color color, bool closed = true);

    /// Draws the whole picture, stretched; one with a border keeps its corners. Without a picture, draws a
    /// plain rectangle of the colour. A radius rounds the corners, unless the picture has a border.
    void Image(const PictureRef& picture, Rect area, Color color = {}, float radius = 0);
    enum class FillFrom : uint8_t { Left, Right, Bottom, Top, Clockwise };
    /// Returns the part of a bar's area that is full if its value is `fill`, 0 to 1. Doesn't work for clocks.
    static Rect PartOf(Rect area, float fill, FillFrom from);
    /// Draws the part of the picture that a bar or a clock shows if its value is `fill`, 0 to 1.
    void FilledImage(const PictureRef& picture, Rect area, float fill, FillFrom from = FillFrom::Left,
                     Color color = {});

    void Text(std::string_view text, Rect area, const TextStyle& style);

    /// Draws an earlier list again, scaled by `size` around the middle. Placement, clipping, grey and glow
    /// don't apply to it.
    void Redraw(const DrawList& earlier, float size);

private:
    struct State {
        Matrix matrix;  // to pixels of the target, y down
        Rect clip;      // in pixels of the target
        float alpha = 1, grey = 0;
        bool glow = false;
    };
    struct Corner;
    void Fill(Rect area, const PictureRef& picture, Rect part, Color color);
    void Fill(std::span<const Corner> corners, const PictureRef& picture, Color color);
    void NinePatch(const PictureRef& picture, const float (&border)[4], Rect area, Color color, bool hollow);
    void Tile(const Picture& missing, Rect area);
    uint32_t Pixel(Color color) const;

    DrawList& list_;
    State state_;
    std::vector<State> saved_;
};

/// Returns what `draw` paints as a picture of `width` x `height` pixels.
PictureRef DrawPicture(int width, int height, const std::function<void(Painter&)>& draw,
                       float pixelsPerUnit = 1);

}  // namespace talvenor
