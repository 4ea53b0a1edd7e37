#include "engine/draw/Picture.h"

#include <algorithm>
#include <atomic>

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

}  // namespace talvenor
