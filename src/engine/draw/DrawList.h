#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/Picture.h"
#include "engine/math/Rect.h"

namespace talvenor {

/// A box of whole pixels, with rows counted from the top.
struct PixelBox {
    int left = 0, top = 0, right = 0, bottom = 0;

    int Width() const { return right - left; }
    int Height() const { return bottom - top; }
    bool IsEmpty() const { return left >= right || top >= bottom; }
    bool operator==(const PixelBox&) const = default;
    PixelBox Common(const PixelBox& other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    /// Returns the smallest box that contains both.
    PixelBox Around(const PixelBox& other) const {
        if (IsEmpty() || other.IsEmpty()) return IsEmpty() ? other : *this;
        return {std::min(left, other.left), std::min(top, other.top), std::max(right, other.right),
                std::max(bottom, other.bottom)};
    }
    bool Covers(const PixelBox& other) const {
        return left <= other.left && top <= other.top && right >= other.right && bottom >= other.bottom;
    }
};

/// Returns the part of a row or column, between the pixels `from` and `to`, that shows the picture from `low`
/// to `high`. The pixel `from` shows the picture at `at`, and each further pixel shows it `step` further on.
std::pair<int, int> Showing(int from, int to, float at, float step, float low, float high);

/// What a painter has painted, as the few simple pieces that both the graphics card and our own rasteriser
/// can draw.
class DrawList {
public:
    struct Corner {
        float x, y;  // pixels
        float u, v;  // pixels of the picture
        bool operator==(const Corner&) const = default;
    };
    struct Piece {
        PixelBox box;            // the area to draw in; a piece without corners fills it
        Picture::Pixel color;    // colours without alpha brighten what lies below
        const Picture* picture;  // null for a plain colour
        float u, v;              // the picture's place at the box's upper left corner...
        float uStep, vStep;      // ...and how far it moves with each pixel
        uint32_t firstCorner, cornerCount;
        bool operator==(const Piece&) const = default;
    };

    /// Creates a list for a target of `width` x `height` pixels. A unit of the screen is `scale` pixels long.
    DrawList(int width, int height, float scale) : width_(width), height_(height), scale_(scale) {}

    int Width() const { return width_; }
    int Height() const { return height_; }
    float Scale() const { return scale_; }
    std::span<const Piece> Pieces() const { return pieces_; }
    std::span<const Corner> CornersOf(const Piece& piece) const {
        return {corners_.data() + piece.firstCorner, piece.cornerCount};
    }

    void Add(const Piece& piece) { pieces_.push_back(piece); }
    void Add(Piece piece, std::span<const Corner> corners);
    /// Adds all of another list, scaled by `size` around the middle, with its alpha multiplied by `alpha`.
    void Add(const DrawList& other, float size, float alpha);
    /// Keeps a picture in memory until the list is cleared or destroyed.
    void Keep(const PictureRef& picture) {
        if (keptPictures_.empty() || keptPictures_.back() != picture) keptPictures_.push_back(picture);
    }
    void Clear();
    /// Returns the areas that may look different from an earlier list.
    std::vector<PixelBox> ChangesSince(const DrawList& earlier) const;

private:
    int width_, height_;
    float scale_;
    std::vector<Piece> pieces_;
    std::vector<Corner> corners_;
    std::vector<PictureRef> keptPictures_;
};

}  // namespace talvenor
