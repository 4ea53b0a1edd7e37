#include "engine/draw/Rasterizer.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstring>
#include <thread>
#include <vector>

#include "engine/draw/DrawList.h"

namespace talvenor {
namespace {

using Pixel = Picture::Pixel;

// The eight channels of two pixels, with room to multiply. The compiler turns this into vector instructions.
using Bytes = uint8_t __attribute__((vector_size(16)));
using Channels = uint16_t __attribute__((vector_size(16)));

inline Channels Load(const Pixel* two) {
    using Halves = uint64_t __attribute__((vector_size(16)));
    uint64_t both;
    std::memcpy(&both, two, sizeof(both));
    const auto bytes = reinterpret_cast<Bytes>(Halves{both});
    // Each with a zero behind it: one instruction, which the compiler doesn't find for a conversion.
    return reinterpret_cast<Channels>(
        __builtin_shufflevector(bytes, Bytes{}, 0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6, 22, 7, 23));
}
inline Channels Load(Pixel one) {
    const Pixel two[] = {one, one};
    return Load(two);
}
inline void Store(Pixel* two, Channels channels) {
    const auto bytes = __builtin_convertvector(channels, uint8_t __attribute__((vector_size(8))));
    std::memcpy(two, &bytes, sizeof(bytes));
}
inline Pixel First(Channels channels) {
    Pixel two[2];
    Store(two, channels);
    return two[0];
}

// 0 to 255 as a factor of 0 to 256, so that a shift divides.
inline Channels ToFactor(Channels bytes) { return bytes + (bytes >> 7); }
inline Channels Scaled(Channels channels, Channels factor) { return (channels * factor + 128) >> 8; }

// What lies below shows as far as the upper pixel lets it. Light has no alpha, and may exceed the limit.
inline Channels Over(Channels upper, Channels lower) {
    Channels alpha = __builtin_shufflevector(upper, upper, 3, 3, 3, 3, 7, 7, 7, 7);
    Channels sum = upper + Scaled(lower, ToFactor(255 - alpha));
    return sum | -(sum >> 8);  // all bits of what is more than 255
}

inline Channels Tinted(Pixel pixel, Pixel tint) { return Scaled(Load(pixel), ToFactor(Load(tint))); }

void BlendColor(Pixel* row, int count, Pixel color) {
    if (color >> 24 == 255) {
        std::fill_n(row, count, color);
        return;
    }
    const Channels upper = Load(color);
    int i = 0;
    for (; i + 2 <= count; i += 2) Store(row + i, Over(upper, Load(row + i)));
    if (i < count) row[i] = First(Over(upper, Load(row[i])));
}

void BlendPixels(Pixel* row, const Pixel* upper, int count, Pixel tint) {
    Channels factor = ToFactor(Load(tint));
    int i = 0;
    for (; i + 2 <= count; i += 2) {
        uint64_t two;
        std::memcpy(&two, upper + i, sizeof(two));
        if (two) Store(row + i, Over(Scaled(Load(upper + i), factor), Load(row + i)));
    }
    if (i < count && upper[i]) row[i] = First(Over(Scaled(Load(upper[i]), factor), Load(row[i])));
}

// A place between the pixels of a picture: the nearer pixel before it, and how far it is to the next.
struct Between {
    int index;
    uint16_t rest;  // of 256
    explicit Between(float at) {
        auto fixed = static_cast<int>(std::floor((at - 0.5f) * 256));
        index = fixed >> 8;
        rest = static_cast<uint16_t>(fixed & 255);
    }
};

// Between the two, `rest` of 256 on the way to the second. What overflows on the way comes back.
inline Channels Mix(Channels a, Channels b, uint16_t rest) { return ((a << 8) + (b - a) * rest) >> 8; }

// Draws the part of a list that lies in some rows. These stay in the cache while piece after piece is drawn.
class Band {
public:
    static constexpr int kHeight = 32;

    Band(const DrawList& list, Pixel* pixels, int stride, int top)
        : list_(list),
          pixels_(pixels),
          stride_(stride),
          area_{0, top, list.Width(), std::min(top + kHeight, list.Height())} {}

    void Draw() {
        // Nothing below the last piece that hides all else needs to be drawn.
        auto pieces = list_.Pieces();
        size_t first = pieces.size();
        while (first > 0 && !Hides(pieces[first - 1])) --first;
        if (first > 0)
            --first;
        else
            for (int y = area_.top; y < area_.bottom; ++y) std::fill_n(Row(y), area_.right, 0xFF000000);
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

    bool Hides(const DrawList::Piece& piece) const {
        if (piece.color >> 24 != 255 || !piece.box.Covers(area_)) return false;
        if (piece.picture && !piece.picture->IsOpaque()) return false;
        // The band's corners have to lie on the same side of all lines around a shape.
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
        for (int y = box.top; y < box.bottom; ++y) {
            Between v(piece.v + (static_cast<float>(y - piece.box.top) + 0.5f) * piece.vStep);
            const Pixel* upper = &picture.Pixels()[static_cast<size_t>(std::clamp(v.index, 0, last)) * width];
            const Pixel* lower =
                &picture.Pixels()[static_cast<size_t>(std::clamp(v.index + 1, 0, last)) * width];
            Pixel* row = Row(y) + box.left;
            if (isUnscaled && v.rest == 0) {
                BlendPixels(row, upper + static_cast<int>(u), box.Width(), piece.color);
            } else if (width == 1) {
                const Pixel mixed = First(Mix(Load(*upper), Load(*lower), v.rest));
                BlendColor(row, box.Width(), First(Tinted(mixed, piece.color)));
            } else {
                StretchRow(upper, lower, v.rest, width, u, piece.uStep, box.Width());
                BlendPixels(row, stretched_.data(), box.Width(), piece.color);
            }
        }
    }

    // Mixes the two rows first, as far as they are needed, and then stretches the result.
    void StretchRow(const Pixel* upper, const Pixel* lower, uint16_t rest, int width, float u, float step,
                    int count) {
        float end = u + step * static_cast<float>(count);
        int from = std::clamp(Between(std::min(u, end)).index, 0, width - 1);
        int to = std::clamp(Between(std::max(u, end)).index + 1, from, width - 1);
        size_t needed = to - from + 1;
        if (mixed_.size() < needed + 1) mixed_.resize(needed + 1);
        if (stretched_.size() < static_cast<size_t>(count)) stretched_.resize(count);
        size_t i = 0;
        for (; i + 2 <= needed; i += 2)
            Store(&mixed_[i], Mix(Load(upper + from + i), Load(lower + from + i), rest));
        if (i < needed) mixed_[i] = First(Mix(Load(upper[from + i]), Load(lower[from + i]), rest));
        mixed_[needed] = mixed_[needed - 1];

        auto lastFixed = static_cast<int64_t>(needed - 1) << 16;
        auto at = static_cast<int64_t>((u + step / 2 - 0.5f - static_cast<float>(from)) * 65536);
        auto stepFixed = static_cast<int64_t>(step * 65536);
        for (int x = 0; x < count; ++x, at += stepFixed) {
            int64_t place = std::clamp<int64_t>(at, 0, lastFixed);
            const Pixel* two = &mixed_[place >> 16];
            stretched_[x] = First(Mix(Load(two[0]), Load(two[1]), static_cast<uint16_t>(place >> 8 & 255)));
        }
    }

    // Each row is cut by four lines. Between the innermost of their ends the shape is solid; outside, the
    // lines tell how much of a pixel it covers.
    void DrawShape(const DrawList::Piece& piece, PixelBox box) {
        constexpr int kLines = 4;
        using Four = float __attribute__((vector_size(16)));
        std::array<float, kHeight * kLines> lefts, rights;
        int lines = box.Height() * kLines;
        std::fill_n(lefts.begin(), lines, 1e9f);
        std::fill_n(rights.begin(), lines, -1e9f);
        auto corners = list_.CornersOf(piece);
        for (size_t i = 0; i < corners.size(); ++i) {
            auto from = corners[i], to = corners[(i + 1) % corners.size()];
            if (from.y > to.y) std::swap(from, to);
            auto line = [&](float y) {
                return std::clamp(static_cast<int>(std::ceil((y - box.top) * kLines - 0.5f)), 0, lines);
            };
            float slope = (to.x - from.x) / (to.y - from.y);
            for (int at = line(from.y), end = line(to.y); at < end; ++at) {
                float x = from.x + (box.top + (at + 0.5f) / kLines - from.y) * slope;
                lefts[at] = std::min(lefts[at], x);
                rights[at] = std::max(rights[at], x);
            }
        }
        Texture texture(piece, corners);
        for (int y = box.top; y < box.bottom; ++y) {
            const float* left = &lefts[(y - box.top) * kLines];
            const float* right = &rights[(y - box.top) * kLines];
            auto [leftmost, innerLeft] = std::minmax({left[0], left[1], left[2], left[3]});
            auto [innerRight, rightmost] = std::minmax({right[0], right[1], right[2], right[3]});
            auto clamped = [&](float x) {
                return static_cast<int>(
                    std::clamp(x, static_cast<float>(box.left), static_cast<float>(box.right)));
            };
            int start = clamped(std::floor(leftmost)), end = clamped(std::ceil(rightmost));
            if (start >= end) continue;
            int solidStart = clamped(std::ceil(innerLeft)), solidEnd = clamped(std::floor(innerRight));
            if (solidStart >= solidEnd) solidStart = solidEnd = end;

            Pixel* row = Row(y);
            // A gradient is the same all along a row; other pictures are sampled pixel by pixel.
            bool isPlain =
                !piece.picture || (piece.picture->Width() == 1 && std::abs(texture.vAcross) < 1e-5f);
            Pixel color = piece.color;
            if (piece.picture) SampleRow(texture, *piece.picture, start, y, isPlain ? 1 : end - start);
            if (piece.picture && isPlain) color = First(Tinted(stretched_[0], piece.color));
            Four lefts4, rights4;
            std::memcpy(&lefts4, left, sizeof(lefts4));
            std::memcpy(&rights4, right, sizeof(rights4));
            auto border = [&](int from, int to) {
                for (int x = from; x < to; ++x) {
                    Four low = Four{} + static_cast<float>(x), high = low + 1.f;
                    Four inside = (rights4 < high ? rights4 : high) - (lefts4 > low ? lefts4 : low);
                    inside = inside > 0.f ? inside : Four{};
                    float covered = inside[0] + inside[1] + inside[2] + inside[3];
                    const Channels upper = isPlain ? Load(color) : Tinted(stretched_[x - start], color);
                    const Channels share = Channels{} + static_cast<uint16_t>(covered * (256.f / kLines));
                    row[x] = First(Over(Scaled(upper, share), Load(row[x])));
                }
            };
            border(start, solidStart);
            if (isPlain)
                BlendColor(row + solidStart, solidEnd - solidStart, color);
            else
                BlendPixels(row + solidStart, &stretched_[solidStart - start], solidEnd - solidStart, color);
            border(solidEnd, end);
        }
    }

    // How the picture lies on a shape: found from three corners well apart.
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
        if (stretched_.size() < static_cast<size_t>(count)) stretched_.resize(count);
        const Pixel* pixels = picture.Pixels().data();
        // Each pixel is mixed with the next and those below, if there are any.
        const int width = picture.Width(), right = width - 1, bottom = picture.Height() - 1;
        const int next = right > 0 ? 1 : 0, below = bottom > 0 ? width : 0;
        const int64_t lastU = std::max<int64_t>(0, (int64_t{right} << 16) - 1),
                      lastV = std::max<int64_t>(0, (int64_t{bottom} << 16) - 1);
        constexpr float kOne = 65536;
        const float x = static_cast<float>(start) + 0.5f, line = static_cast<float>(y) + 0.5f;
        auto u = static_cast<int64_t>((texture.u + x * texture.uAcross + line * texture.uDown - 0.5f) * kOne);
        auto v = static_cast<int64_t>((texture.v + x * texture.vAcross + line * texture.vDown - 0.5f) * kOne);
        const auto uStep = static_cast<int64_t>(texture.uAcross * kOne),
                   vStep = static_cast<int64_t>(texture.vAcross * kOne);
        const auto sample = [&](int i) {
            const int64_t across = std::clamp<int64_t>(u + i * uStep, 0, lastU),
                          down = std::clamp<int64_t>(v + i * vStep, 0, lastV);
            const Pixel* at = pixels + (down >> 16) * width + (across >> 16);
            const Pixel lefts[] = {at[0], at[below]}, nexts[] = {at[next], at[below + next]};
            const Channels both = Mix(Load(lefts), Load(nexts), static_cast<uint16_t>(across >> 8 & 255));
            stretched_[i] = First(Mix(both, Swapped(both), static_cast<uint16_t>(down >> 8 & 255)));
        };
        // Between the sides of the picture all neighbours are there, and much of it is clear.
        int from = 0, to = next > 0 && below > 0 ? count : 0;
        Within(u, uStep, lastU, from, to);
        Within(v, vStep, lastV, from, to);
        if (from >= to) from = to = count;
        for (int i = 0; i < from; ++i) sample(i);
        u += from * uStep, v += from * vStep;
        for (int i = from; i < to; ++i, u += uStep, v += vStep) {
            const Pixel* at = pixels + (v >> 16) * width + (u >> 16);
            uint64_t upper, lower;
            std::memcpy(&upper, at, sizeof(upper));
            std::memcpy(&lower, at + width, sizeof(lower));
            if ((upper | lower) == 0) {
                stretched_[i] = 0;
            } else if (upper == lower && static_cast<Pixel>(upper) == upper >> 32) {
                stretched_[i] = at[0];
            } else {
                const Channels both = Mix(Load(at), Load(at + width), static_cast<uint16_t>(v >> 8 & 255));
                stretched_[i] = First(Mix(both, Swapped(both), static_cast<uint16_t>(u >> 8 & 255)));
            }
        }
        u -= to * uStep, v -= to * vStep;
        for (int i = to; i < count; ++i) sample(i);
    }

    static Channels Swapped(Channels two) {
        return __builtin_shufflevector(two, two, 4, 5, 6, 7, 0, 1, 2, 3);
    }

    /// Narrows a range of steps to those that lead to 0 to `last`.
    static void Within(int64_t start, int64_t step, int64_t last, int& from, int& to) {
        if (step == 0) {
            if (start < 0 || start > last) to = from;
            return;
        }
        if (step < 0) start = last - start, step = -step;
        if (start < 0)
            from =
                static_cast<int>(std::max<int64_t>(from, std::min<int64_t>(to, (step - 1 - start) / step)));
        to = static_cast<int>(std::min<int64_t>(to, start > last ? 0 : (last - start) / step + 1));
    }

    const DrawList& list_;
    Pixel* pixels_;
    int stride_;
    PixelBox area_;
    std::vector<Pixel> mixed_, stretched_;
};

}  // namespace

void Rasterize(const DrawList& list, uint32_t* pixels, int stride) {
    std::atomic<int> next = 0;
    auto draw = [&] {
        for (int top; (top = next.fetch_add(Band::kHeight)) < list.Height();)
            Band(list, pixels, stride, top).Draw();
    };
    // Starting a thread costs about as much as drawing a band.
    int bands = list.Height() / Band::kHeight, cores = static_cast<int>(std::thread::hardware_concurrency());
    std::vector<std::jthread> helpers(std::clamp(std::min(cores, bands / 8) - 1, 0, 3));
    for (std::jthread& helper : helpers) helper = std::jthread(draw);
    draw();
}

}  // namespace talvenor
