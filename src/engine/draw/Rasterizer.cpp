#include "engine/draw/Rasterizer.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstring>
#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/draw/DrawingThreads.h"

namespace talvenor {
namespace {

using Pixel = Picture::Pixel;

// The compiler turns work on four pixels into vector instructions.
using Four = Pixel __attribute__((vector_size(16)));
using Halves = uint64_t __attribute__((vector_size(16)));
// Every other channel of the four pixels, or a factor for each, with 16 bits to hold products.
using Channels = uint16_t __attribute__((vector_size(16)));

inline Channels Low(Four pixels) { return reinterpret_cast<Channels>(pixels) & 255; }  // blue and red
inline Channels High(Four pixels) { return reinterpret_cast<Channels>(pixels) >> 8; }  // green and alpha
// Combines the channels of both, after they were multiplied by factors of up to 256.
inline Four Joined(Channels low, Channels high) {
    return reinterpret_cast<Four>((low >> 8) | (high & 0xFF00));
}

// Loads four pixels, or `count` if fewer are left in the row.
inline Four Load(const Pixel* pixels, int count) {
    Four four{};
    if (count >= 4) {
        std::memcpy(&four, pixels, sizeof(four));
    } else {
        four = Four{pixels[0], count > 1 ? pixels[1] : 0, count > 2 ? pixels[2] : 0, 0};
    }
    return four;
}
inline void Store(Pixel* pixels, Four four, int count) {
    if (count >= 4) {
        std::memcpy(pixels, &four, sizeof(four));
    } else {
        for (int i = 0; i < count; ++i) pixels[i] = four[i];
    }
}
inline bool IsClear(Four pixels) {
    const auto halves = reinterpret_cast<Halves>(pixels);
    return (halves[0] | halves[1]) == 0;
}

// Turns 0 to 255 into a factor of 0 to 256, so that a shift can replace the division.
inline Channels ToFactor(Channels bytes) { return bytes + (bytes >> 7); }
inline Four Scaled(Four pixels, Channels low, Channels high) {
    return Joined(Low(pixels) * low + 128, High(pixels) * high + 128);
}
inline Four Tinted(Four pixels, Pixel tint) {
    return Scaled(pixels, ToFactor(Low(Four{} + tint)), ToFactor(High(Four{} + tint)));
}

// Draws the upper pixels over the lower ones, which show as far as the upper alpha lets them. Glowing colours
// have no alpha, so the sum is limited.
inline Four Over(Four upper, Four lower) {
    using Bytes = uint8_t __attribute__((vector_size(16)));
    const Channels high = High(upper);
    const Channels through = ToFactor(255 - __builtin_shufflevector(high, high, 1, 1, 3, 3, 5, 5, 7, 7));
    const auto below = reinterpret_cast<Bytes>(Scaled(lower, through, through));
    const auto room = reinterpret_cast<Bytes>(~upper);
    return upper + reinterpret_cast<Four>(below < room ? below : room);
}

void BlendColor(Pixel* row, int count, Pixel color) {
    if (color >> 24 == 255) {
        std::fill_n(row, count, color);
        return;
    }
    for (int i = 0; i < count; i += 4)
        Store(row + i, Over(Four{} + color, Load(row + i, count - i)), count - i);
}

void BlendPixels(Pixel* row, const Pixel* upper, int count, Pixel tint) {
    for (int i = 0; i < count; i += 4) {
        Four four = Load(upper + i, count - i);
        if (IsClear(four)) continue;
        if (tint != 0xFFFFFFFF) four = Tinted(four, tint);
        Store(row + i, Over(four, Load(row + i, count - i)), count - i);
    }
}

// Round a number that fits into an int. The standard functions take longer, because they are never inlined.
inline int Ceil(float x) {
    const int whole = static_cast<int>(x);
    return whole + (static_cast<float>(whole) < x);
}
inline int Floor(float x) { return -Ceil(-x); }

// A place between the pixels of a picture: the pixel before it, and how far it is to the next.
struct PixelPlace {
    int index;
    uint16_t rest;  // in 256ths
    explicit PixelPlace(float at) {
        const int fixed = Floor((at - 0.5f) * 256);
        index = fixed >> 8;
        rest = static_cast<uint16_t>(fixed & 255);
    }
};

// Mixes two pixels. `rest` is the share of the second one, in 256ths.
inline Four Mix(Four a, Four b, Channels rest) {
    const Channels share = 256 - rest;
    return Joined(Low(a) * share + Low(b) * rest, High(a) * share + High(b) * rest);
}

// Four places, in 65536ths of a pixel.
using Places = int32_t __attribute__((vector_size(16)));

// Walks through a picture in a straight line, four places at once.
struct Walk {
    Places at, step;
    Walk(float start, float length) {
        // Absurd lengths may overflow; `Within` brings the places back into the picture.
        const auto fixed = [](float pixels) {
            return static_cast<int32_t>(static_cast<int64_t>(pixels * 65536));
        };
        at = Places{0, 1, 2, 3} * fixed(length) + fixed(start);
        step = Places{4, 4, 4, 4} * fixed(length);
    }
    Places Within(int32_t last) const {
        const Places most = at > last ? Places{} + last : at;
        return most < 0 ? Places{} : most;
    }
};

inline Channels RestOf(Places places) {
    const Places rest = places >> 8 & 255;
    return reinterpret_cast<Channels>(rest | rest << 16);
}

// The pixels at four places, and the next one after each.
struct Neighbours {
    Four first, next;
    Neighbours(const Pixel* a, const Pixel* b, const Pixel* c, const Pixel* d) {
        const auto two = [](const Pixel* at) {
            uint64_t both;
            std::memcpy(&both, at, sizeof(both));
            return both;
        };
        const auto ab = reinterpret_cast<Four>(Halves{two(a), two(b)});
        const auto cd = reinterpret_cast<Four>(Halves{two(c), two(d)});
        first = __builtin_shufflevector(ab, cd, 0, 2, 4, 6);
        next = __builtin_shufflevector(ab, cd, 1, 3, 5, 7);
    }
};

// Draws the part of a list that lies in a few rows. These rows stay in the processor's cache while all pieces
// are drawn.
class Band {
public:
    static constexpr int kHeight = 32;

    Band(const DrawList& list, Pixel* pixels, int stride, PixelBox area)
        : list_(list), pixels_(pixels), stride_(stride), area_(area) {}

    void Draw() {
        // Finds the last piece that covers the whole band. Pieces below it needn't be drawn.
        auto pieces = list_.Pieces();
        size_t first = pieces.size();
        while (first > 0 && !CoversBand(pieces[first - 1])) --first;
        if (first > 0)
            --first;
        else
            for (int y = area_.top; y < area_.bottom; ++y)
                std::fill_n(Row(y) + area_.left, area_.Width(), 0xFF000000);
        for (; first < pieces.size(); ++first) {
            const DrawList::Piece& piece = pieces[first];
            PixelBox box = piece.box.Common(area_);
            if (box.IsEmpty()) continue;
            if (piece.cornerCount > 0) {
                DrawShape(piece, box);
            } else if (!piece.picture) {
                for (int y = box.top; y < box.bottom; ++y)
                    BlendColor(Row(y) + box.left, box.Width(), piece.color);
            } else {
                DrawPicture(piece, box);
            }
        }
    }

private:
    Pixel* Row(int y) const { return pixels_ + static_cast<ptrdiff_t>(y) * stride_; }

    bool CoversBand(const DrawList::Piece& piece) const {
        if (piece.color >> 24 != 255 || !piece.box.Covers(area_)) return false;
        if (piece.picture && !piece.picture->IsOpaque()) return false;
        // The shape covers the band if all corners of the band lie on the same side of all its edges.
        const auto corners = list_.CornersOf(piece);
        float least = 0, most = 0;
        for (size_t i = 0; i < corners.size(); ++i) {
            const auto from = corners[i], to = corners[(i + 1) % corners.size()];
            for (const int x : {area_.left, area_.right}) {
                for (const int y : {area_.top, area_.bottom}) {
                    const float side = (to.x - from.x) * (y - from.y) - (to.y - from.y) * (x - from.x);
                    least = std::min(least, side), most = std::max(most, side);
                }
            }
        }
        return least >= 0 || most <= 0;
    }

    void DrawPicture(const DrawList::Piece& piece, PixelBox box) {
        const Picture& picture = *piece.picture;
        int width = picture.Width(), last = picture.Height() - 1;
        float u = piece.u + (box.left - piece.box.left) * piece.uStep;
        bool isUnscaled =
            piece.uStep == 1 && piece.vStep == 1 && u == std::floor(u) && u >= 0 && u + box.Width() <= width;
        const bool hidesAll = piece.color >> 24 == 255 && picture.IsOpaque();
        for (int y = box.top; y < box.bottom; ++y) {
            const PixelPlace v(piece.v + (static_cast<float>(y - piece.box.top) + 0.5f) * piece.vStep);
            const int above = std::clamp(v.index, 0, last), below = std::clamp(v.index + 1, 0, last);
            const Pixel* upper = &picture.Pixels()[static_cast<size_t>(above) * width];
            const Pixel* lower = &picture.Pixels()[static_cast<size_t>(below) * width];
            if (width == 1) {
                const Four mixed = Mix(Four{} + *upper, Four{} + *lower, Channels{} + v.rest);
                BlendColor(Row(y) + box.left, box.Width(), Tinted(mixed, piece.color)[0]);
                continue;
            }
            const Picture::Run seen = picture.VisibleRun(above).Around(picture.VisibleRun(below));
            if (seen.IsEmpty()) continue;
            const auto [left, right] =
                Showing(box.left, box.right, u, piece.uStep, static_cast<float>(seen.from - 1),
                        static_cast<float>(seen.to + 1));
            if (left >= right) continue;
            const float start = u + static_cast<float>(left - box.left) * piece.uStep;
            const int count = right - left;
            Pixel* row = Row(y) + left;
            if (isUnscaled && v.rest == 0) {
                BlendPixels(row, upper + static_cast<int>(start), count, piece.color);
                continue;
            }
            if (!hidesAll) Reserve(count);
            Pixel* stretched = hidesAll ? row : stretched_.data();
            StretchRow(stretched, upper, lower, v.rest, width, start, piece.uStep, count, piece.color);
            if (!hidesAll) BlendPixels(row, stretched, count, 0xFFFFFFFF);
        }
    }

    // Mixes and tints the two rows first, as far as they are needed, and then stretches the result.
    void StretchRow(Pixel* row, const Pixel* upper, const Pixel* lower, uint16_t rest, int width, float u,
                    float step, int count, Pixel tint) {
        const float end = u + step * static_cast<float>(count);
        const int from = std::clamp(PixelPlace(std::min(u, end)).index, 0, width - 1);
        const int to = std::clamp(PixelPlace(std::max(u, end)).index + 1, from, width - 1);
        const int needed = to - from + 1;
        if (mixed_.size() < static_cast<size_t>(needed) + 1) mixed_.resize(needed + 1);
        upper += from, lower += from;
        for (int i = 0; i < needed; i += 4) {
            const int left = needed - i;
            __builtin_prefetch(lower + i + kPrefetchRowsAhead * width);
            const Four pixels = Mix(Load(upper + i, left), Load(lower + i, left), Channels{} + rest);
            Store(&mixed_[i], tint == 0xFFFFFFFF ? pixels : Tinted(pixels, tint), left);
        }

        const Pixel* mixed = mixed_.data();
        Walk walk(u + step / 2 - 0.5f - static_cast<float>(from), step);
        for (int x = 0; x < count; x += 4, walk.at += walk.step) {
            const Places at = walk.Within((needed - 1) << 16), whole = at >> 16;
            const Neighbours pixels(mixed + whole[0], mixed + whole[1], mixed + whole[2], mixed + whole[3]);
            Store(row + x, Mix(pixels.first, pixels.next, RestOf(at)), count - x);
        }
    }

    // Makes room for three more, because rows are sampled four pixels at once.
    void Reserve(int count) {
        if (stretched_.size() < static_cast<size_t>(count) + 3) stretched_.resize(count + 3);
    }

    // Smooths edges by measuring each row of pixels along four lines. Pixels that all four lines cover are
    // solid. For the others, the lines determine how much of the pixel is covered.
    void DrawShape(const DrawList::Piece& piece, PixelBox box) {
        constexpr int kLines = 4;
        using Lines = float __attribute__((vector_size(16)));
        std::array<float, kHeight * kLines> lefts, rights;
        int lines = box.Height() * kLines;
        std::fill_n(lefts.begin(), lines, 1e9f);
        std::fill_n(rights.begin(), lines, -1e9f);
        auto corners = list_.CornersOf(piece);
        for (size_t i = 0; i < corners.size(); ++i) {
            auto from = corners[i], to = corners[i + 1 < corners.size() ? i + 1 : 0];
            if (from.y > to.y) std::swap(from, to);
            auto line = [&](float y) { return std::clamp(Ceil((y - box.top) * kLines - 0.5f), 0, lines); };
            const int begin = line(from.y), end = line(to.y);
            if (begin == end) continue;
            float slope = (to.x - from.x) / (to.y - from.y);
            for (int at = begin; at < end; ++at) {
                float x = from.x + (box.top + (at + 0.5f) / kLines - from.y) * slope;
                lefts[at] = std::min(lefts[at], x);
                rights[at] = std::max(rights[at], x);
            }
        }
        Texture texture(piece, corners);
        for (int y = box.top; y < box.bottom; ++y) {
            const float* left = &lefts[(y - box.top) * kLines];
            const float* right = &rights[(y - box.top) * kLines];
            const auto within = [&](float x) {
                return std::clamp(x, static_cast<float>(box.left), static_cast<float>(box.right));
            };
            const auto floor = [&](float x) { return static_cast<int>(within(x)); };
            const auto ceil = [&](float x) { return Ceil(within(x)); };
            const int start = floor(MinOfFour(left)), end = ceil(MaxOfFour(right));
            if (start >= end) continue;
            int solidStart = ceil(MaxOfFour(left)), solidEnd = floor(MinOfFour(right));
            if (solidStart >= solidEnd) solidStart = solidEnd = end;

            Pixel* row = Row(y);
            // A gradient is the same all along a row; other pictures are sampled pixel by pixel.
            bool isPlain =
                !piece.picture || (piece.picture->Width() == 1 && std::abs(texture.vAcross) < 1e-5f);
            Pixel color = piece.color;
            if (piece.picture) SampleRow(texture, *piece.picture, start, y, isPlain ? 1 : end - start);
            if (piece.picture && isPlain) color = Tinted(Four{} + stretched_[0], piece.color)[0];
            int x = start;
            auto border = [&](int to) {
                for (; x < to; x += 4) {
                    const Lines low = Lines{0, 1, 2, 3} + static_cast<float>(x), high = low + 1.f;
                    Lines covered{};
                    for (int line = 0; line < kLines; ++line) {
                        const Lines from = Lines{} + left[line], to = Lines{} + right[line];
                        const Lines inside = (to < high ? to : high) - (from > low ? from : low);
                        covered += inside > 0.f ? inside : Lines{};
                    }
                    const auto share = __builtin_convertvector(covered * (256.f / kLines), Places);
                    const auto factor = reinterpret_cast<Channels>(share | share << 16);
                    const Four upper =
                        isPlain ? Four{} + color : Tinted(Load(&stretched_[x - start], 4), color);
                    const int count = box.right - x;
                    Store(row + x, Over(Scaled(upper, factor, factor), Load(row + x, count)), count);
                }
            };
            border(solidStart);
            if (x < solidEnd) {
                if (isPlain)
                    BlendColor(row + x, solidEnd - x, color);
                else
                    BlendPixels(row + x, &stretched_[x - start], solidEnd - x, color);
                x = solidEnd;
            }
            border(end);
        }
    }

    // Return the least and the greatest of four numbers. The standard functions for lists would need slow
    // branches.
    static float MinOfFour(const float* x) { return std::min(std::min(x[0], x[1]), std::min(x[2], x[3])); }
    static float MaxOfFour(const float* x) { return std::max(std::max(x[0], x[1]), std::max(x[2], x[3])); }

    // Maps pixels of the target to points of the picture. Calculated from three corners that lie well apart.
    struct Texture {
        float u = 0, v = 0, uAcross = 0, vAcross = 0, uDown = 0, vDown = 0;

        Texture(const DrawList::Piece& piece, std::span<const DrawList::Corner> corners) {
            if (!piece.picture) return;
            auto a = corners[0], b = corners[corners.size() / 3], c = corners[corners.size() * 2 / 3];
            float bx = b.x - a.x, by = b.y - a.y, cx = c.x - a.x, cy = c.y - a.y;
            float area = bx * cy - cx * by;
            if (std::abs(area) < 1e-6f) return;
            uAcross = ((b.u - a.u) * cy - (c.u - a.u) * by) / area;
            vAcross = ((b.v - a.v) * cy - (c.v - a.v) * by) / area;
            uDown = ((c.u - a.u) * bx - (b.u - a.u) * cx) / area;
            vDown = ((c.v - a.v) * bx - (b.v - a.v) * cx) / area;
            u = a.u - a.x * uAcross - a.y * uDown;
            v = a.v - a.x * vAcross - a.y * vDown;
        }
    };

    void SampleRow(const Texture& texture, const Picture& picture, int start, int y, int count) {
        const Pixel* pixels = picture.Pixels().data();
        int width = picture.Width();
        if (width == 1) {  // doubled, since each pixel is mixed with the next
            mixed_.clear();
            for (const Pixel pixel : picture.Pixels()) mixed_.insert(mixed_.end(), 2, pixel);
            pixels = mixed_.data(), width = 2;
        }
        const int lastRow = picture.Height() - 1, below = lastRow > 0 ? width : 0;
        const int32_t lastU = ((width - 1) << 16) - 1, lastV = std::max(0, (lastRow << 16) - 1);
        const float x = static_cast<float>(start) + 0.5f, line = static_cast<float>(y) + 0.5f;
        Walk u(texture.u + x * texture.uAcross + line * texture.uDown - 0.5f, texture.uAcross);
        Walk v(texture.v + x * texture.vAcross + line * texture.vDown - 0.5f, texture.vAcross);
        const int ahead = static_cast<int>(kPrefetchRowsAhead * texture.vDown) * width +
                          static_cast<int>(kPrefetchRowsAhead * texture.uDown);
        Reserve(count);
        for (int i = 0; i < count; i += 4, u.at += u.step, v.at += v.step) {
            const Places across = u.Within(lastU), down = v.Within(lastV);
            const Places columns = across >> 16, rows = down >> 16;
            const auto at = [&](int place) { return pixels + rows[place] * width + columns[place]; };
            const Pixel *a = at(0), *b = at(1), *c = at(2), *d = at(3);
            __builtin_prefetch(a + ahead);
            const Neighbours upper(a, b, c, d), lower(a + below, b + below, c + below, d + below);
            Four mixed{};
            if (!IsClear(upper.first | upper.next | lower.first | lower.next)) {
                const Channels rest = RestOf(down);
                mixed = Mix(Mix(upper.first, lower.first, rest), Mix(upper.next, lower.next, rest),
                            RestOf(across));
            }
            Store(&stretched_[i], mixed, 4);
        }
    }

    // How many rows ahead pixels are prefetched, because pictures don't fit into the processor's cache.
    static constexpr int kPrefetchRowsAhead = 4;

    const DrawList& list_;
    Pixel* pixels_;
    int stride_;
    PixelBox area_;
    std::vector<Pixel> mixed_, stretched_;
};

}  // namespace

void Rasterize(const DrawList& list, uint32_t* pixels, int stride) {
    const PixelBox whole{0, 0, list.Width(), list.Height()};
    Rasterize(list, pixels, stride, {&whole, 1});
}

void Rasterize(const DrawList& list, uint32_t* pixels, int stride, std::span<const PixelBox> places) {
    PixelBox changed;
    for (const PixelBox& place : places)
        changed = changed.Around(place.Common({0, 0, list.Width(), list.Height()}));
    std::atomic<int> next = changed.top;
    auto draw = [&] {
        for (int top; (top = next.fetch_add(Band::kHeight)) < changed.bottom;) {
            PixelBox area;
            const PixelBox band{0, top, list.Width(), std::min(top + Band::kHeight, changed.bottom)};
            for (const PixelBox& place : places) area = area.Around(place.Common(band));
            if (!area.IsEmpty()) Band(list, pixels, stride, area).Draw();
        }
    };
    // Waking other threads takes as long as drawing a few bands.
    constexpr int kFewBands = 16;
    if (changed.Height() < kFewBands * Band::kHeight)
        draw();
    else
        ShareDrawing(draw);
}

}  // namespace talvenor
