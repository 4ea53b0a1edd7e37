#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Rect.h"

namespace talvenor {

template <class T>
struct ResourceOf;

/// The parts of a picture, counted in its pixels, that keep their size when it is stretched.
struct PictureBorder {
    float left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const PictureBorder&) const = default;
};

/// A convex shape, in pixels from the upper left corner of a picture: the outermost places in so many
/// directions, clockwise from the top.
using Hull = std::array<Vector2, 16>;

/// Pixels with a name. Pictures never change once made, so everybody can share them.
class Picture {
public:
    using Pixel =
        uint32_t;  // alpha in the highest byte, then red, green and blue, which are multiplied by it

    /// Rows from the top.
    Picture(std::string name, int width, int height, std::vector<Pixel> pixels, PictureBorder border = {});
    ~Picture();
    Picture(const Picture&) = delete;

    const std::string& Name() const { return name_; }
    /// No two pictures ever have the same.
    uint64_t Id() const { return id_; }
    int Width() const { return width_; }
    int Height() const { return height_; }
    const std::vector<Pixel>& Pixels() const { return pixels_; }
    const PictureBorder& Border() const { return border_; }
    /// A stand-in for a picture that does not exist: drawn as a coloured tile with its name.
    bool IsMissing() const { return pixels_.empty(); }
    /// Nothing shines through it.
    bool IsOpaque() const { return opaque_; }
    /// All but the clear rows and columns at its sides, in pixels from the upper left corner.
    const Rect& Seen() const { return seen_; }
    /// The same for a row.
    struct Run {
        int from, to;  // the other way round when the whole row is clear
        bool IsEmpty() const { return from >= to; }
        Run Around(Run other) const { return {std::min(from, other.from), std::max(to, other.to)}; }
    };
    const Run& SeenOf(int row) const { return runs_[row]; }

    /// The same without some or all of its colour, and the same at half the size; both made once.
    const std::shared_ptr<const Picture>& Greyed(float amount) const;
    const std::shared_ptr<const Picture>& Halved() const;
    /// Shapes that cover what is seen of it, and hardly more; found once.
    const std::vector<Hull>& Hulls() const;

private:
    std::string name_;
    uint64_t id_;
    int width_, height_;
    std::vector<Pixel> pixels_;
    PictureBorder border_;
    bool opaque_;
    std::vector<Run> runs_;
    Rect seen_;
    mutable std::shared_ptr<const Picture> greyed_, halved_;
    mutable float greyedBy_ = 0;
    mutable std::vector<Hull> hulls_;
};
using PictureRef = std::shared_ptr<const Picture>;

class Pictures {
public:
    /// content/Pictures/<name>.png, .svg or .jpg, or a file of that name in any folder below. Never null:
    /// what does not exist is logged once and drawn as a tile with its name.
    static PictureRef Find(std::string_view name);
    /// An SVG file with twice as many pixels in each direction, for where it is seen large. They take long to
    /// read, so there is one of them a frame, and none in the first. Until its turn comes each is the plain
    /// one.
    static PictureRef FindLarge(std::string_view name);
    /// By the name of its file alone, in any case, whatever folder it lies in; null when there is none.
    static PictureRef Named(std::string_view name);
    static bool Exists(std::string_view name);
    /// From the bytes of a PNG or JPEG file, for pictures from the web. Null when they are damaged or huge.
    static PictureRef Decode(std::string_view name, std::span<const std::byte> file);
    static std::vector<std::byte> ToPng(const Picture& picture);
};

/// Resources::Load<Picture>("Pictures/logo"): null when there is none.
template <>
struct ResourceOf<Picture> {
    using Handle = PictureRef;
    static Handle Load(std::string_view path);
};

}  // namespace talvenor
