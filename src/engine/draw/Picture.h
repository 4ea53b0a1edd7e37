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

/// A convex shape, in pixels from the upper left corner of a picture: the outermost place in each of 16
/// directions, clockwise from the top.
using Hull = std::array<Vector2, 16>;

/// Pixels with a name. A picture never changes, so any code can share it.
class Picture {
public:
    using Pixel =
        uint32_t;  // alpha in the highest byte, then red, green and blue, which are multiplied by it

    /// Creates a picture. `pixels` has its rows from top to bottom.
    Picture(std::string name, int width, int height, std::vector<Pixel> pixels, PictureBorder border = {},
            std::string path = "");
    ~Picture();
    Picture(const Picture&) = delete;

    const std::string& Name() const { return name_; }
    /// Returns the path of the game's file, such as "Pictures/Icons/gem", or an empty text if it has none.
    const std::string& Path() const { return path_; }
    /// Returns an id that no other picture has ever had.
    uint64_t Id() const { return id_; }
    int Width() const { return width_; }
    int Height() const { return height_; }
    const std::vector<Pixel>& Pixels() const { return pixels_; }
    const PictureBorder& Border() const { return border_; }
    /// Returns true if the picture only replaces one that can't be loaded. It is drawn as a tile with its
    /// name.
    bool IsMissing() const { return pixels_.empty(); }
    bool IsOpaque() const { return opaque_; }
    /// Returns the area without the transparent rows and columns at its sides, in pixels from the upper left
    /// corner.
    const Rect& Seen() const { return seen_; }
    /// The part of one row between the transparent pixels at its ends.
    struct Run {
        int from, to;  // from > to if the whole row is transparent
        bool IsEmpty() const { return from >= to; }
        Run Around(Run other) const { return {std::min(from, other.from), std::max(to, other.to)}; }
    };
    const Run& VisibleRun(int row) const { return runs_[row]; }

    /// Return the picture with less colour or none, and the picture at half the size. Each caches its last
    /// result.
    const std::shared_ptr<const Picture>& Greyed(float amount) const;
    const std::shared_ptr<const Picture>& Halved() const;
    /// Returns convex shapes that together have about the outline of the visible part. They are cached.
    const std::vector<Hull>& Hulls() const;

private:
    std::string name_, path_;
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
    /// Returns Pictures/<name>.png, .svg or .jpg, or a file with this name in any folder below. Never returns
    /// null: a missing picture is logged, and drawn as a tile with its name.
    static PictureRef Find(std::string_view name);
    /// Returns a version with twice as many pixels in each direction, for places where the picture is shown
    /// large. Only SVG files have one. Reading it takes long, so this may return the plain picture at first.
    /// Unlike Find, it needs the whole path below Pictures/, such as "Drawn/thing_shuriken_red".
    static PictureRef FindLarge(std::string_view name);
    /// Returns the large version of a small picture that would look blurred at this width.
    static PictureRef SharpFor(const PictureRef& picture, float width);
    /// Finds a picture by its file's name alone, in upper or lower case and in any folder. Returns null if
    /// there is none.
    static PictureRef Named(std::string_view name);
    static bool Exists(std::string_view name);
    /// Makes a picture from the bytes of a PNG or JPEG file, such as one from the web. Returns null if the
    /// file is damaged or the picture is huge.
    static PictureRef Decode(std::string_view name, std::span<const std::byte> file);
    static std::vector<std::byte> ToPng(const Picture& picture);
};

/// Lets code call Resources::Load<Picture>("Pictures/logo"). Returns null if there is no such picture.
template <>
struct ResourceOf<Picture> {
    using Handle = PictureRef;
    static Handle Load(std::string_view path);
};

}  // namespace talvenor
