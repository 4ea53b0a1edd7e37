#include "engine/draw/Picture.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <numbers>
#include <utility>

namespace talvenor {

static std::atomic<uint64_t> lastId = 0;  // pictures from the web are made on other threads

static Rect WithoutClearSides(int width, int height, const std::vector<Picture::Pixel>& pixels) {
    const auto isSeen = [](Picture::Pixel pixel) { return pixel != 0; };
    std::ptrdiff_t left = width, right = 0, top = height, bottom = 0;
    auto row = pixels.begin();
    for (int y = 0; row != pixels.end(); ++y, row += width) {
        const auto end = row + width, first = std::find_if(row, end, isSeen);
        if (first == end) continue;
        const auto last =
            std::find_if(std::make_reverse_iterator(end), std::make_reverse_iterator(row), isSeen);
        left = std::min(left, first - row), right = std::max(right, last.base() - row);
        top = std::min<std::ptrdiff_t>(top, y), bottom = y + 1;
    }
    if (left >= right) return {};
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
            static_cast<float>(bottom - top)};
}

static std::vector<uint64_t> FindFilled(int width, int height, const std::vector<Picture::Pixel>& pixels) {
    std::vector<uint64_t> filled(height);
    const int part = Picture::PartOf(width);
    auto row = pixels.begin();
    for (uint64_t& parts : filled) {
        for (int x = 0; x < width; x += part) {
            Picture::Pixel all = 0;
            for (int i = x; i < std::min(x + part, width); ++i) all |= row[i];
            if (all) parts |= uint64_t{1} << x / part;
        }
        row += width;
    }
    return filled;
}

Picture::Picture(std::string name, int width, int height, std::vector<Pixel> pixels, PictureBorder border)
    : name_(std::move(name)),
      id_(++lastId),
      width_(width),
      height_(height),
      pixels_(std::move(pixels)),
      border_(border) {
    opaque_ = !pixels_.empty() &&
              std::all_of(pixels_.begin(), pixels_.end(), [](Pixel pixel) { return pixel >> 24 == 255; });
    seen_ = WithoutClearSides(width_, height_, pixels_);
    if (!opaque_ && !pixels_.empty()) filled_ = FindFilled(width_, height_, pixels_);
}

Picture::~Picture() = default;

const PictureRef& Picture::Greyed(float amount) const {
    if (!greyed_ || greyedBy_ != amount) {
        std::vector<Pixel> pixels = pixels_;
        auto factor = static_cast<int>(amount * 256);
        for (Pixel& pixel : pixels) {
            int red = pixel >> 16 & 255, green = pixel >> 8 & 255, blue = pixel & 255;
            int grey = (red * 77 + green * 151 + blue * 28) >> 8;
            auto mix = [&](int value) { return static_cast<Pixel>(value + ((grey - value) * factor >> 8)); };
            pixel = (pixel & 0xFF000000) | mix(red) << 16 | mix(green) << 8 | mix(blue);
        }
        greyed_ = std::make_shared<Picture>(name_, width_, height_, std::move(pixels), border_);
        greyedBy_ = amount;
    }
    return greyed_;
}

const PictureRef& Picture::Halved() const {
    if (!halved_) {
        int width = std::max(1, width_ / 2), height = std::max(1, height_ / 2);
        std::vector<Pixel> pixels(static_cast<size_t>(width) * height);
        for (int y = 0; y < height; ++y) {
            const Pixel* upper = &pixels_[static_cast<size_t>(std::min(y * 2, height_ - 1)) * width_];
            const Pixel* lower = &pixels_[static_cast<size_t>(std::min(y * 2 + 1, height_ - 1)) * width_];
            for (int x = 0; x < width; ++x) {
                int left = std::min(x * 2, width_ - 1), right = std::min(x * 2 + 1, width_ - 1);
                Pixel four[] = {upper[left], upper[right], lower[left], lower[right]}, mean = 0;
                for (int shift = 0; shift < 32; shift += 8) {
                    Pixel sum = 2;
                    for (Pixel pixel : four) sum += pixel >> shift & 255;
                    mean |= sum / 4 << shift;
                }
                pixels[static_cast<size_t>(y) * width + x] = mean;
            }
        }
        halved_ = std::make_shared<Picture>(name_, width, height, std::move(pixels));
    }
    return halved_;
}

/// Each becomes the largest of itself and its neighbours, so many times. Those aslant count every other time,
/// which keeps round what is round.
static void Spread(std::vector<uint8_t>& plane, int width, int times) {
    std::vector<uint8_t> next = plane;
    const int end = static_cast<int>(plane.size()) - width - 1;
    for (int time = 0; time < times; ++time) {
        const uint8_t* from = plane.data();
        uint8_t* to = next.data();
        const auto larger = [&](int step) {
            for (int i = width + 1; i < end; ++i)
                to[i] = std::max(to[i], std::max(from[i - step], from[i + step]));
        };
        larger(1), larger(width);
        if (time % 2) larger(width - 1), larger(width + 1);
        plane = next;
    }
}

const PictureRef& Picture::Rim(int rim) const {
    for (const auto& [wide, picture] : rims_)
        if (wide == rim) return picture;
    constexpr int kBelow = 3;  // so far the line goes on below the picture, or a gap would show
    const int width = width_ + 2 * rim, height = height_ + 2 * rim;
    std::vector<uint8_t> seen(static_cast<size_t>(width) * height), open(seen.size(), 255);
    for (int y = 0; y < height_; ++y) {
        for (int x = 0; x < width_; ++x) {
            const size_t at = static_cast<size_t>(y + rim) * width + x + rim;
            seen[at] = pixels_[static_cast<size_t>(y) * width_ + x] >> 24;
            open[at] = 255 - seen[at];
        }
    }
    Spread(seen, width, rim);
    Spread(open, width, kBelow);
    std::vector<Pixel> pixels(seen.size());
    for (size_t i = 0; i < pixels.size(); ++i) pixels[i] = open[i] ? 0x01010101u * seen[i] : 0;
    rims_.emplace_back(rim, std::make_shared<Picture>(name_, width, height, std::move(pixels)));
    return rims_.back().second;
}

const std::vector<Vector2>& Picture::Outermost() const {
    if (std::exchange(isOutermostKnown_, true)) return outermost_;
    outermost_.resize(kDirections, seen_.Center());
    std::array<float, kDirections> farthest;
    farthest.fill(-1e6f);
    const auto isSeen = [](Pixel pixel) { return pixel >> 24 > 127; };
    const auto seen = static_cast<float>(std::ranges::count_if(pixels_, isSeen));
    for (int y = 0; y < height_; ++y) {
        const auto row = pixels_.begin() + static_cast<ptrdiff_t>(y) * width_, end = row + width_;
        const auto first = std::find_if(row, end, isSeen);
        if (first == end) continue;
        const auto last =
            std::find_if(std::make_reverse_iterator(end), std::make_reverse_iterator(row), isSeen);
        for (const auto at : {first - row, last.base() - row}) {
            const Vector2 place{at, static_cast<float>(y) + 0.5f};
            for (int i = 0; i < kDirections; ++i) {
                const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kDirections;
                const float away = place.x * std::sin(angle) - place.y * std::cos(angle);
                if (away > farthest[i]) farthest[i] = away, outermost_[i] = place;
            }
        }
    }
    float room = 0;  // between them
    for (int i = 0; i < kDirections; ++i) {
        const Vector2 from = outermost_[i], to = outermost_[(i + 1) % kDirections];
        room += (from.x * to.y - to.x * from.y) / 2;
    }
    constexpr float kFull = 0.93f;
    if (seen < kFull * room) outermost_.clear();
    return outermost_;
}

}  // namespace talvenor
