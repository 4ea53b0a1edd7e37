#include "engine/draw/Painter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <memory>

#include "engine/draw/DrawList.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Rasterizer.h"
#include "engine/draw/RecentCache.h"
#include "engine/math/Numbers.h"

namespace talvenor {
namespace {

PixelBox ToBox(const Rect& pixels) {
    return {static_cast<int>(pixels.x), static_cast<int>(pixels.y), static_cast<int>(pixels.Right()),
            static_cast<int>(pixels.Top())};
}

bool IsUpright(const Matrix& matrix) { return matrix.right.y == 0 && matrix.up.x == 0; }

// Returns how many pixels long a unit is with this matrix, on average.
float ScaleOf(const Matrix& matrix) {
    return std::sqrt(std::abs(matrix.right.x * matrix.up.y - matrix.right.y * matrix.up.x));
}

// Returns a picture of two pixels, one above the other. Stretched, it shows all shades between them.
PictureRef GradientPicture(uint32_t bottom, uint32_t top) {
    static RecentCache<uint64_t, PictureRef> pictures(200);
    return pictures.Get(uint64_t{bottom} << 32 | top, [&] {
        return std::make_shared<Picture>("gradient", 1, 2, std::vector<Picture::Pixel>{top, bottom});
    });
}

// Returns a white shadow that fades out over `width` around a rectangle with round corners. The picture is as
// small as possible, because its middle gets stretched.
PictureRef ShadowPicture(int radius, int width) {
    static RecentCache<uint64_t, PictureRef> pictures(50);
    return pictures.Get(static_cast<uint64_t>(radius) << 32 | static_cast<uint32_t>(width), [&] {
        const int corner = radius + 2 * width, side = 2 * corner + 1;
        std::vector<Picture::Pixel> pixels(static_cast<size_t>(side) * side);
        for (int y = 0; y < side; ++y) {
            for (int x = 0; x < side; ++x) {
                // Distances from the centre of the circle that rounds the panel's corner.
                const float across = std::max(0.f, std::abs(x - corner) - static_cast<float>(width));
                const float upright = std::max(0.f, std::abs(y - corner) - static_cast<float>(width));
                const float outside = std::hypot(across, upright) - static_cast<float>(radius);
                const float light = std::clamp(1 - outside / static_cast<float>(width), 0.f, 1.f);
                pixels[static_cast<size_t>(y) * side + x] =
                    0x01010101u * static_cast<uint32_t>(light * light * 255);
            }
        }
        return std::make_shared<Picture>("shadow", side, side, std::move(pixels));
    });
}

std::vector<Vector2> RoundCorners(Rect area, float radius, float scale) {
    radius = std::min({radius, area.width / 2, area.height / 2});
    if (radius <= 0)
        return {{area.x, area.y}, {area.Right(), area.y}, {area.Right(), area.Top()}, {area.x, area.Top()}};
    int steps = std::clamp(static_cast<int>(std::sqrt(radius * scale) * 1.5f), 2, 16);
    std::vector<Vector2> corners;
    corners.reserve(4 * (steps + 1));
    const Vector2 centers[] = {{area.Right() - radius, area.Top() - radius},
                               {area.x + radius, area.Top() - radius},
                               {area.x + radius, area.y + radius},
                               {area.Right() - radius, area.y + radius}};
    for (int corner = 0; corner < 4; ++corner) {
        for (int i = 0; i <= steps; ++i) {
            float angle = (corner + static_cast<float>(i) / steps) * kPi / 2;
            corners.push_back(centers[corner] + radius * Vector2{std::cos(angle), std::sin(angle)});
        }
    }
    return corners;
}

}  // namespace

struct Painter::Corner {
    Vector2 place;
    float u = 0, v = 0;
};

Painter::Painter(DrawList& list) : list_(list) {
    float scale = list.Scale();
    state_.matrix = {{0, static_cast<float>(list.Height())}, {scale, 0}, {0, -scale}};
    state_.clip = {0, 0, static_cast<float>(list.Width()), static_cast<float>(list.Height())};
}

Vector2 Painter::Size() const { return Vector2{list_.Width(), list_.Height()} / list_.Scale(); }

void Painter::Save() { saved_.push_back(state_); }

void Painter::Restore() {
    if (saved_.empty()) return;
    state_ = saved_.back();
    saved_.pop_back();
}

void Painter::Place(const Matrix& matrix) { state_.matrix = state_.matrix * matrix; }

// Returns the pixels that a rectangle touches.
static Rect Around(const Matrix& matrix, Rect area) {
    Vector2 low = matrix * Vector2{area.x, area.y}, high = low;
    for (Vector2 corner : {Vector2{area.Right(), area.y}, {area.x, area.Top()}, {area.Right(), area.Top()}}) {
        Vector2 at = matrix * corner;
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Painter::Clip(Rect area) {
    Rect pixels = Around(state_.matrix, area);
    float left = std::round(pixels.x), top = std::round(pixels.y);
    state_.clip =
        state_.clip.Common({left, top, std::round(pixels.Right()) - left, std::round(pixels.Top()) - top});
}

void Painter::Fade(float alpha) { state_.alpha *= std::clamp(alpha, 0.f, 1.f); }
void Painter::Grey(float amount) { state_.grey = std::clamp(std::max(state_.grey, amount), 0.f, 1.f); }
void Painter::Glow(bool on) { state_.glow = on; }

bool Painter::IsVisible(Rect area) const {
    return state_.alpha > 0 && !state_.clip.Common(Around(state_.matrix, area)).IsEmpty();
}

uint32_t Painter::Pixel(Color color) const {
    if (state_.grey > 0) {
        float grey = color.r * 0.3f + color.g * 0.59f + color.b * 0.11f;
        color.r += (grey - color.r) * state_.grey;
        color.g += (grey - color.g) * state_.grey;
        color.b += (grey - color.b) * state_.grey;
    }
    float alpha = std::clamp(color.a, 0.f, 1.f) * state_.alpha;
    auto byte = [&](float value) {
        return static_cast<uint32_t>(std::clamp(value, 0.f, 1.f) * alpha * 255 + 0.5f);
    };
    return (state_.glow ? 0 : byte(1) << 24) | byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
}

/// Leaves out the transparent sides of a picture.
static void CropTransparentSides(DrawList::Piece& piece, const Picture& picture) {
    const Rect seen = picture.Seen().Grown(1);  // a pixel is mixed with the next
    PixelBox& box = piece.box;
    const auto [left, right] = Showing(box.left, box.right, piece.u, piece.uStep, seen.x, seen.Right());
    const auto [top, bottom] = Showing(box.top, box.bottom, piece.v, piece.vStep, seen.y, seen.Top());
    piece.u += static_cast<float>(left - box.left) * piece.uStep;
    piece.v += static_cast<float>(top - box.top) * piece.vStep;
    box = {left, top, right, bottom};
}

// Draws a part of a picture. `part` is in pixels, counted from the picture's upper left corner.
void Painter::Fill(Rect area, const PictureRef& picture, Rect part, Color color) {
    if (!IsUpright(state_.matrix)) {
        if (picture) {  // only the visible part, and one pixel around it
            const float pixel = part.width / (area.width * ScaleOf(state_.matrix));
            const Rect seen = part.Common(picture->Seen().Grown(1 + 2 * pixel));
            const float across = area.width / part.width, upright = area.height / part.height;
            area = {area.x + (seen.x - part.x) * across, area.Top() - (seen.Top() - part.y) * upright,
                    seen.width * across, seen.height * upright};
            part = seen;
        }
        Corner corners[] = {{{area.x, area.Top()}, part.x, part.y},
                            {{area.Right(), area.Top()}, part.Right(), part.y},
                            {{area.Right(), area.y}, part.Right(), part.Top()},
                            {{area.x, area.y}, part.x, part.Top()}};
        return Fill(corners, picture, color);
    }
    DrawList::Piece piece{};
    piece.color = Pixel(color);
    if (piece.color == 0) return;
    Vector2 from = state_.matrix * Vector2{area.x, area.Top()};
    Vector2 to = state_.matrix * Vector2{area.Right(), area.y};
    // Rounds to whole pixels, so that neighbours don't overlap. Even the thinnest piece is one pixel wide.
    from = {std::round(std::clamp(from.x, -1e6f, 1e6f)), std::round(std::clamp(from.y, -1e6f, 1e6f))};
    to = {std::round(std::clamp(to.x, -1e6f, 1e6f)), std::round(std::clamp(to.y, -1e6f, 1e6f))};
    if (from.x == to.x && area.width > 0) to.x += 1;
    if (from.y == to.y && area.height > 0) to.y += 1;
    PixelBox whole = {static_cast<int>(std::min(from.x, to.x)), static_cast<int>(std::min(from.y, to.y)),
                      static_cast<int>(std::max(from.x, to.x)), static_cast<int>(std::max(from.y, to.y))};
    piece.box = whole.Common(ToBox(state_.clip));
    if (piece.box.IsEmpty()) return;
    if (picture) {
        PictureRef source = state_.grey > 0 ? picture->Greyed(state_.grey) : picture;
        piece.uStep = part.width / (to.x - from.x);
        piece.vStep = part.height / (to.y - from.y);
        piece.u = part.x + (piece.box.left - from.x) * piece.uStep;
        piece.v = part.y + (piece.box.top - from.y) * piece.vStep;
        while (std::abs(piece.uStep) >= 2 && std::abs(piece.vStep) >= 2 && source->Width() > 1 &&
               source->Height() > 1) {
            const PictureRef& half = source->Halved();
            float across = static_cast<float>(half->Width()) / source->Width();
            float down = static_cast<float>(half->Height()) / source->Height();
            piece.u *= across, piece.uStep *= across;
            piece.v *= down, piece.vStep *= down;
            source = half;
        }
        CropTransparentSides(piece, *source);
        if (piece.box.IsEmpty()) return;
        piece.picture = source.get();
        list_.Keep(source);
    }
    list_.Add(piece);
}

void Painter::Fill(std::span<const Corner> corners, const PictureRef& picture, Color color) {
    DrawList::Piece piece{};
    piece.color = Pixel(color);
    if (piece.color == 0 || corners.size() < 3 || corners.size() > 128) return;
    std::array<DrawList::Corner, 128> pixels;
    Vector2 low{1e6f}, high{-1e6f};
    for (size_t i = 0; i < corners.size(); ++i) {
        Vector2 at = state_.matrix * corners[i].place;
        if (!(std::abs(at.x) < 1e6f && std::abs(at.y) < 1e6f)) return;
        pixels[i] = {at.x, at.y, corners[i].u, corners[i].v};
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    PixelBox around = {static_cast<int>(std::floor(low.x)), static_cast<int>(std::floor(low.y)),
                       static_cast<int>(std::ceil(high.x)), static_cast<int>(std::ceil(high.y))};
    piece.box = around.Common(ToBox(state_.clip));
    if (piece.box.IsEmpty()) return;
    if (picture) {
        PictureRef source = state_.grey > 0 ? picture->Greyed(state_.grey) : picture;
        piece.picture = source.get();
        list_.Keep(source);
    }
    list_.Add(piece, {pixels.data(), corners.size()});
}

void Painter::Rectangle(Rect area, Color color) { Fill(area, nullptr, {}, color); }

void Painter::RoundRectangle(Rect area, float radius, Color color) {
    Polygon(RoundCorners(area, radius, ScaleOf(state_.matrix)), color);
}

void Painter::Gradient(Rect area, Color bottom, Color top, float radius) {
    if (area.IsEmpty()) return;
    State state = state_;  // the colours are in the picture, alpha and grey included
    PictureRef picture = GradientPicture(Pixel(bottom), Pixel(top));
    state_.alpha = 1, state_.grey = 0;
    if (radius <= 0) {
        Fill(area, picture, {0, 0.5f, 1, 1}, {});
    } else {
        std::vector<Corner> corners;
        for (Vector2 corner : RoundCorners(area, radius, ScaleOf(state_.matrix)))
            corners.push_back({corner, 0.5f, 0.5f + (area.Top() - corner.y) / area.height});
        Fill(corners, picture, {});
    }
    state_ = state;
}

void Painter::Shadow(Rect area, float radius, float width, Color color) {
    const int rounded = static_cast<int>(std::min({radius, area.width / 2, area.height / 2}));
    const int wide = static_cast<int>(width);
    if (wide <= 0 || area.IsEmpty()) return;
    const auto corner = static_cast<float>(rounded + 2 * wide);
    NinePatch(ShadowPicture(rounded, wide), {corner, corner, corner, corner}, area.Grown(width), color, true);
}

void Painter::Polygon(std::span<const Vector2> corners, Color color) {
    std::array<Corner, 128> places;
    if (corners.size() > places.size()) return;
    for (size_t i = 0; i < corners.size(); ++i) places[i].place = corners[i];
    Fill({places.data(), corners.size()}, nullptr, color);
}

void Painter::Circle(Vector2 center, float radius, Color color) {
    RoundRectangle({center.x - radius, center.y - radius, 2 * radius, 2 * radius}, radius, color);
}

void Painter::Line(Vector2 from, Vector2 to, float width, Color color) {
    Vector2 along = to - from;
    float length = std::hypot(along.x, along.y);
    if (length <= 0) return;
    Vector2 aside = Vector2{-along.y, along.x} * (width / 2 / length);
    Polygon(std::array{from + aside, to + aside, to - aside, from - aside}, color);
}

void Painter::Outline(std::span<const Vector2> corners, float width, Color color, bool closed) {
    size_t count = corners.size();
    if (count < 2) return;
    if (count == 2) return Line(corners[0], corners[1], width, color);
    auto direction = [&](size_t from, size_t to) {
        Vector2 along = corners[to % count] - corners[from % count];
        float length = std::hypot(along.x, along.y);
        return length > 0 ? along / length : Vector2{0, 0};
    };
    // For each corner, the way from the middle of the line to its edge. It halves the corner's angle.
    std::vector<Vector2> asides(count);
    for (size_t i = 0; i < count; ++i) {
        Vector2 before = direction(i + count - 1, i), after = direction(i, i + 1);
        if (!closed && i == 0) before = after;
        if (!closed && i == count - 1) after = before;
        Vector2 middle = before + after;
        float length = std::hypot(middle.x, middle.y);
        if (length < 0.2f) middle = after, length = 1;  // turns back on itself
        middle = middle / length;
        float narrowing = std::max(0.3f, middle.x * after.x + middle.y * after.y);
        asides[i] = Vector2{-middle.y, middle.x} * (width / 2 / narrowing);
    }
    // Each piece reaches half a pixel into the next one, or else there would be fine gaps between them.
    const float overlap = 0.5f / ScaleOf(state_.matrix);
    for (size_t i = 0; i + (closed ? 0 : 1) < count; ++i) {
        size_t next = (i + 1) % count;
        Vector2 end = corners[next] + direction(i, next) * overlap;
        Polygon(std::array{corners[i] + asides[i], end + asides[next], end - asides[next],
                           corners[i] - asides[i]},
                color);
    }
}

void Painter::Image(const PictureRef& picture, Rect area, Color color, float radius) {
    if (!picture) return radius > 0 ? RoundRectangle(area, radius, color) : Rectangle(area, color);
    if (picture->IsMissing()) {
        Save();
        Fade(color.a);
        Tile(*picture, area);
        return Restore();
    }
    auto width = static_cast<float>(picture->Width()), height = static_cast<float>(picture->Height());
    const PictureBorder& border = picture->Border();
    if (border != PictureBorder{})
        return NinePatch(picture, {border.left, border.bottom, border.right, border.top}, area, color, false);
    if (radius <= 0) return Fill(area, picture, {0, 0, width, height}, color);
    if (area.IsEmpty()) return;
    std::vector<Corner> corners;
    for (Vector2 corner : RoundCorners(area, radius, ScaleOf(state_.matrix)))
        corners.push_back({corner, (corner.x - area.x) / area.width * width,
                           (area.Top() - corner.y) / area.height * height});
    Fill(corners, picture, color);
}

// Draws a picture whose corners keep their size, while its sides are stretched in one direction. `border` has
// the left, bottom, right and top side.
void Painter::NinePatch(const PictureRef& picture, const float (&border)[4], Rect area, Color color,
                        bool hollow) {
    const auto [left, bottom, right, top] = border;
    auto width = static_cast<float>(picture->Width()), height = static_cast<float>(picture->Height());
    // If a side is too short for both of its corners, the corners shrink.
    float across = std::min(1.f, area.width / std::max(1.f, left + right));
    float upright = std::min(1.f, area.height / std::max(1.f, top + bottom));
    float shrink = std::min(across, upright);
    const float x[] = {area.x, area.x + left * shrink, area.Right() - right * shrink, area.Right()};
    const float y[] = {area.Top(), area.Top() - top * shrink, area.y + bottom * shrink, area.y};
    const float u[] = {0, left, width - right, width};
    const float v[] = {0, top, height - bottom, height};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            if (hollow && row == 1 && column == 1) continue;
            Rect place{x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]};
            Rect part{u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]};
            if (!place.IsEmpty() && !part.IsEmpty()) Fill(place, picture, part, color);
        }
    }
}

void Painter::Redraw(const DrawList& earlier, float size) {
    list_.Add(earlier, size * list_.Scale() / earlier.Scale(), state_.alpha);
}

Rect Painter::PartOf(Rect area, float fill, FillFrom from) {
    Rect part = area;
    if (from == FillFrom::Left || from == FillFrom::Right) part.width *= fill;
    if (from == FillFrom::Bottom || from == FillFrom::Top) part.height *= fill;
    if (from == FillFrom::Right) part.x = area.Right() - part.width;
    if (from == FillFrom::Top) part.y = area.Top() - part.height;
    return part;
}

void Painter::FilledImage(const PictureRef& picture, Rect area, float fill, FillFrom from, Color color) {
    if (!(fill > 0)) return;
    if (fill >= 1) return Image(picture, area, color);
    if (from != FillFrom::Clockwise) {
        Save();
        Clip(PartOf(area, fill, from));
        Image(picture, area, color);
        return Restore();
    }
    // Draws a sector that begins at twelve o'clock, in two halves, because each piece has to be convex.
    bool plain = !picture || picture->IsMissing();
    auto corner = [&](float x, float y) {  // -1 to 1 from the middle
        Corner at{area.Center() + Vector2{x * area.width, y * area.height} / 2.f};
        if (!plain) at.u = (x + 1) / 2 * picture->Width(), at.v = (1 - y) / 2 * picture->Height();
        return at;
    };
    auto onBorder = [&](float turn) {
        float x = std::sin(turn * 2 * kPi), y = std::cos(turn * 2 * kPi);
        float longer = std::max(std::abs(x), std::abs(y));
        return corner(x / longer, y / longer);
    };
    for (float start : {0.f, 0.5f}) {
        float end = std::min(fill, start + 0.5f);
        if (end <= start) continue;
        std::vector<Corner> corners{corner(0, 0), onBorder(start)};
        for (float turn : {start + 0.125f, start + 0.375f})
            if (turn < end) corners.push_back(onBorder(turn));
        corners.push_back(onBorder(end));
        Fill(corners, plain ? nullptr : picture, color);
    }
}

void Painter::Tile(const Picture& missing, Rect area) {
    float hue = static_cast<float>(std::hash<std::string_view>()(missing.Name()) % 360) / 60;
    auto shade = [&](float peak) {
        float away = std::abs(std::remainder(hue - peak, 6.f));
        return 0.3f + 0.35f * std::clamp(2 - away, 0.f, 1.f);
    };
    Color color{shade(0), shade(2), shade(4)};
    float side = std::min(area.width, area.height);
    RoundRectangle(area, side * 0.12f, color);
    TextStyle style;
    style.size = std::min(30.f, side * 0.3f);
    style.smallest = 9;
    if (side > 24) Text(missing.Name(), area.Grown(-side * 0.06f), style);
}

PictureRef DrawPicture(int width, int height, const std::function<void(Painter&)>& draw,
                       float pixelsPerUnit) {
    DrawList list(width, height, pixelsPerUnit);
    Painter painter(list);
    draw(painter);
    std::vector<Picture::Pixel> pixels(static_cast<size_t>(width) * height);
    Rasterize(list, pixels.data(), width);
    return std::make_shared<Picture>("drawn", width, height, std::move(pixels));
}

}  // namespace talvenor
